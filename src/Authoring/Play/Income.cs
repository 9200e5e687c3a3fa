namespace Spirefold.Authoring.Play;

/// <summary>What cars and citizens bring while the player looks on: the economy's own rates, and the luck of tapping a car now and then.</summary>
internal sealed class Income(PracticeDevice device, GameboardModel board, CityEconomy economy)
{
    private static readonly TimeSpan BetweenTaps = TimeSpan.FromSeconds(15);
    private static readonly TimeSpan BetweenBankings = TimeSpan.FromSeconds(30);

    /// <summary>A tapped car gives its coins once, five or twenty times.</summary>
    private static readonly int[] Luck = [1, 5, 20];

    private readonly Random random = new(7);
    private readonly Dictionary<string, float> fractions = [];
    private TimeSpan sinceTap;
    private TimeSpan sinceBanking;

    public void Earn(TimeSpan time)
    {
        sinceBanking += time;
        if (sinceBanking >= BetweenBankings)
        {
            Bank(CollectCityCurrency.CollectReason.NORMAL, economy.Rates.Select(r => (r.Key, r.Value * (float)sinceBanking.TotalHours)));
            sinceBanking = TimeSpan.Zero;
        }

        sinceTap += time;
        if (sinceTap >= BetweenTaps && board.AreCarTapsEnabled())
        {
            sinceTap -= BetweenTaps;
            var visits = board.OutingTargets.Where(i => board.Get(i)!.Offset == TileReference.O).Sum(economy.GetVisitsPerHour);
            var load = economy.Rates.GetValueOrDefault(Currencies.Coin) / Math.Max(1, visits);
            Bank(CollectCityCurrency.CollectReason.CAR_TAP, [(Currencies.Coin, load * Luck[random.Next(Luck.Length)])]);
        }
    }

    // Only whole ones can be banked; the rest waits for the next time.
    private void Bank(CollectCityCurrency.CollectReason reason, IEnumerable<(string Id, float Amount)> amounts)
    {
        var pairs = new List<CurrencyPair>();
        foreach (var (id, amount) in amounts)
        {
            var sum = fractions.GetValueOrDefault(id) + amount;
            fractions[id] = sum - MathF.Floor(sum);
            if (sum >= 1)
            {
                pairs.Add(new CurrencyPair { Id = id, Amount = (int)sum });
            }
        }

        if (pairs.Count > 0)
        {
            device.Do(new CollectCityCurrency(Land.HomeCity, reason, pairs, device.Now));
        }
    }
}
