using Spirefold.Engine;

namespace Spirefold;

/// <summary>What stored homes would earn on the free lots of the city. They send people to all that stands around them, so that even a cottage pays.</summary>
/// <param name="Building">The kind that earns most.</param>
/// <param name="Number">So many of them find a lot.</param>
/// <param name="Gain">Coins an hour, of all of them.</param>
internal sealed record StorageOutlook(ProtoBuilding Building, int Number, int Gain)
{
    // Of the city's income. For less it is a chore.
    private const float LeastShare = 0.01f;

    // Each is a look at all roads. Who has more homes reads it again after these.
    private const int MostLots = 12;

    // The work of the whole city is counted for each. Larger homes and many of them earn most.
    private const int MostKinds = 4;

    // Nobody counts single coins.
    private const int Digits = 2;

    private static readonly TextName PlaceAll = new("Dialogs", "StepHouses");
    private static readonly TextName PlaceOne = new("Dialogs", "StepHouse");

    private static readonly PerHost<((int Score, int Stored, int Free, int Land) For, StorageOutlook? Found)> newest = new();

    public string Words => GameHelper.T2(Number > 1 ? PlaceAll : PlaceOne, "names", GameHelper.NameOf(Building.Name, Number), "num", GameHelper.FormatNumber(Gain));

    private static GameboardModel Board => GameboardModel.Instance;

    private static PlayerBlob Blob => LocalPlayerInfo.Instance.Blob;

    // What it depends on changes with one of these.
    private static (int Score, int Stored, int Free, int Land) Now =>
        (Blob.CityScore.Value, Blob.BuildingStorage.GetEntryCount(), Board.Empty.Count, Blob.Cities.Values.Sum(static c => c.UnlockedSubdivisions.Count));

    /// <summary>Null when none is worth the way to the storage. Whose purse is full doesn't ask for coins.</summary>
    public static StorageOutlook? Find()
    {
        if (Board.GetWalletCurrency(PlayerBlob.CurrencyCoinId) is var coins && coins.GetAmount() >= coins.GetMaxAmount())
        {
            return null;
        }

        if (newest.Value is not { For.Score: > 0 } known || known.For != Now)
        {
            newest.Value = known = (Now, Search());
        }

        return known.Found;
    }

    /// <summary>Offers the first of them a lot; after that come the others.</summary>
    public void Place() => MergeController.ShowStored(Building.id);

    private static StorageOutlook? Search()
    {
        var lots = Blob.BuildingStorage.GetEntryCount() > 0 ? Board.FindFreeLots().Take(MostLots).ToArray() : [];
        if (lots.Length == 0)
        {
            return null;
        }

        var now = CityEconomy.Instance.Rates.GetValueOrDefault(PlayerBlob.CurrencyCoinId);
        return Blob.BuildingStorage.GetEntryGroups()
            .Select(g => (Building: ProtoBuilding.Find(ModelRoot.Instance.ProtoDB, g.BuildingId), Number: Math.Min(lots.Length, g.Entries.Count)))
            .Where(static k => k.Building?.ZoneData?.Type == ZoneType.HOME && Footprint.Of(k.Building, rotation: 0).IsSingleTile)
            .OrderByDescending(static k => (long)k.Building!.CityScore * k.Number)
            .Take(MostKinds)
            .Select(k => new StorageOutlook(k.Building!, k.Number, Round(MergeOutlook.FindIncome(lots.Take(k.Number).Select(lot => KeyValuePair.Create(lot.index, new TileData(k.Building!.id, 0)))) - now)))
            .Where(k => k.Gain > 0 && k.Gain >= LeastShare * now)
            .MaxBy(static k => k.Gain);
    }

    private static int Round(float coins)
    {
        var unit = MathF.Pow(10, MathF.Max(0, MathF.Floor(MathF.Log10(MathF.Max(1, coins))) + 1 - Digits));
        return (int)(MathF.Floor(coins / unit) * unit);
    }
}
