namespace TransactionSystem;

/// <summary>
/// What a failed transaction is undone from. Copying a saved game shares its records, so their contents are kept apart. They return into
/// the same objects: whoever listens to a city goes on hearing. Made once, and filled for every transaction.
/// </summary>
public sealed class PlayerBlobBackup(IProtoDatabase protodb)
{
    private readonly PlayerBlob copy = new(protodb, null);
    private readonly Records<CityData> cities = new(static (to, from) => to.CopyFrom(from));
    private readonly Records<CitizenData> citizens = new(static (to, from) => to.CopyFrom(from));
    private readonly Records<CitizenActionData> citizenActions = new(static (to, from) => to.CopyFrom(from));
    private readonly Records<BattlePassTaskData> dailyTasks = new(static (to, from) => to.CopyFrom(from));
    private readonly Records<BattlePassTaskData> seasonTasks = new(static (to, from) => to.CopyFrom(from));
    private readonly Records<PurchaseIntent> purchaseIntents = new(static (to, from) => to.CopyFrom(from));
    private readonly Records<Dictionary<string, Observable<int>>> minigames = new(CopyMinigame);

    public void Take(PlayerBlob blob)
    {
        copy.CopyFrom(blob);
        cities.Take(blob.Cities.Values);
        citizens.Take(blob.Citizens);
        citizenActions.Take(blob.CitizenActions);
        dailyTasks.Take(blob.BattlePassSeasonData.DailyTasks);
        seasonTasks.Take(blob.BattlePassSeasonData.SeasonTasks);
        purchaseIntents.Take(blob.PurchaseIntents);
        minigames.Take(blob.Minigames.Values);
    }

    /// <summary>Completely, also when a listener fails.</summary>
    public void Restore(PlayerBlob blob)
    {
        using var listeners = Listeners.Outlast();
        cities.Restore();
        citizens.Restore();
        citizenActions.Restore();
        dailyTasks.Restore();
        seasonTasks.Restore();
        purchaseIntents.Restore();
        minigames.Restore();
        blob.CopyFrom(copy);
    }

    private static void CopyMinigame(Dictionary<string, Observable<int>> to, Dictionary<string, Observable<int>> from)
    {
        foreach (var (currency, amount) in from)
        {
            if (to.TryGetValue(currency, out var known))
            {
                known.Value = amount.Value;
            }
            else
            {
                to[currency] = new Observable<int>(amount.Value);
            }
        }

        foreach (var currency in to.Keys.Where(c => !from.ContainsKey(c)).ToList())
        {
            to.Remove(currency);
        }
    }

    private sealed class Records<T>(Action<T, T> copyTo)
        where T : new()
    {
        private readonly List<T> records = [];
        private readonly List<T> contents = [];

        public void Take(IEnumerable<T> current)
        {
            records.Clear();
            foreach (var record in current)
            {
                if (records.Count == contents.Count)
                {
                    contents.Add(new T());
                }

                copyTo(contents[records.Count], record);
                records.Add(record);
            }
        }

        public void Restore()
        {
            for (var i = 0; i < records.Count; i++)
            {
                copyTo(records[i], contents[i]);
            }
        }
    }
}
