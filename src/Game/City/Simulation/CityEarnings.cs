using CollectReason = TransactionSystem.CollectCityCurrency.CollectReason;

namespace Spirefold;

/// <summary>
/// What the streets have earned since it was last banked. Coins count in the purse at once; project points wait at the building that earned
/// them until the player takes them.
/// </summary>
internal sealed class CityEarnings(IProtoDatabase protoDB, ICityHost host, GameboardModel board)
{
    private const float DefaultFrequency = 5;

    private readonly Dictionary<CollectReason, Dictionary<string, int>> purse = [];
    private readonly Dictionary<int, Dictionary<string, int>> buildings = [];
    private float time;
    private int suspensions;

    public bool AreSuspended => suspensions > 0;

    private float Frequency => protoDB.GetSetting(Settings.CollectCityCurrencyFrequency) is var setting && (float)setting > 0 ? setting : DefaultFrequency;

    public void Add(CollectReason reason, string currencyId, int amount, bool isShown = true)
    {
        Add(purse, reason, currencyId, amount);
        if (isShown)
        {
            board.AddCurrency(currencyId, amount);
        }
    }

    /// <param name="tile">Of the building where they wait.</param>
    public void AddAt(int tile, string currencyId, int amount) => Add(buildings, tile, currencyId, amount);

    public void Update(float dt)
    {
        time += dt;
        if (time > Frequency)
        {
            Collect();
        }
    }

    /// <summary>
    /// Commits all of it. What the streets bring during a suspension is lost: the player is just being paid for the same time. What he has
    /// tapped, and what waits at buildings, comes after it.
    /// </summary>
    public void Collect()
    {
        if (AreSuspended)
        {
            purse.GetValueOrDefault(CollectReason.NORMAL)?.Clear();
            return;
        }

        if (buildings.Count == 0 && purse.Values.All(static amounts => amounts.Count == 0))
        {
            return;
        }

        time %= Frequency;
        var now = host.Time.UtcNow;
        foreach (var (reason, amounts) in purse)
        {
            if (amounts.Count > 0)
            {
                Commit(new CollectCityCurrency(board.CityId.Value, reason, Pairs(amounts), now));
                amounts.Clear();
            }
        }

        if (buildings.Count > 0)
        {
            var payloads = buildings.Select(static b => new ModifyTapToCollectBankAction { Coord = new(b.Key), Payload = Pairs(b.Value) });
            Commit(new BankTapToCollectCurrency(board.CityId.Value, BankTapToCollectCurrency.CollectReason.NORMAL, [.. payloads], now));
            buildings.Clear();
        }
    }

    public void Suspend() => suspensions++;

    public void Resume() => suspensions--;

    public void Reset()
    {
        purse.Clear();
        buildings.Clear();
    }

    private static void Add<TKey>(Dictionary<TKey, Dictionary<string, int>> amounts, TKey key, string currencyId, int amount)
        where TKey : notnull
    {
        if (!amounts.TryGetValue(key, out var known))
        {
            amounts[key] = known = [];
        }

        known[currencyId] = known.GetValueOrDefault(currencyId) + amount;
    }

    private static CurrencyPair[] Pairs(Dictionary<string, int> amounts) => [.. amounts.Select(static a => new CurrencyPair { Id = a.Key, Amount = a.Value })];

    private void Commit(Transaction transaction) => board.CommitPausedAsync(transaction).LogExceptions();
}
