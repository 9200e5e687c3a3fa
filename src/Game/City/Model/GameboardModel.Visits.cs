namespace Spirefold;

// Journeys to other cities, the score that is shown, and what the own city did meanwhile.
public sealed partial class GameboardModel
{
    /// <summary>Who was away for less finds the coins in the purse, and no card about them.</summary>
    public static readonly TimeSpan OfflineCollectMinimumDuration = TimeSpan.FromMinutes(5);

    /// <summary>A glance at another window brings no shower of coins.</summary>
    private static readonly TimeSpan ShortestBreak = TimeSpan.FromSeconds(15);

    private static readonly TimeSpan ScoreFreeze = TimeSpan.FromSeconds(5);
    private static readonly TimeSpan ScoreStep = TimeSpan.FromSeconds(1);

    private DateTimeOffset cityScoreThawTime;
    private bool isCityScoreFrozen;
    private string? oldCityId;

    /// <summary>For developers: a city can be liked again after a minute.</summary>
    public bool ShortLikeCooldown { get; set; }

    /// <summary>The score as it is shown: during a celebration it lags behind the true one.</summary>
    public Observable<int> CityScore { get; } = new();

    /// <summary>The shown score stays for five seconds, so that it changes after the effects of what changed it.</summary>
    public void FreezeCityScore()
    {
        cityScoreThawTime = host.Time.UtcNow + ScoreFreeze;
        if (!isCityScoreFrozen)
        {
            isCityScoreFrozen = true;
            ThawCityScore();
        }
    }

    /// <summary>A celebration's own step towards the true score, which comes a second after the last of them. One that comes after that, or during a visit, adds nothing.</summary>
    public void AddCityScore(int x)
    {
        if (!isCityScoreFrozen || Visiting)
        {
            return;
        }

        CityScore.Value += x;
        var soonest = host.Time.UtcNow + ScoreStep;
        cityScoreThawTime = cityScoreThawTime < soonest ? soonest : cityScoreThawTime;
    }

    /// <summary>Ends the lag, for a screen that tells the score itself.</summary>
    public void ShowTrueCityScore()
    {
        cityScoreThawTime = default;
        ThawCityScore();
    }

    public void Visit(PlayerBlob blob, string cityId, CityData city, VisitModeType mode)
    {
        if (!Visiting)
        {
            oldCityId = CityId.Value;
        }

        VisitMode = mode;
        Init(blob, cityId, city, wasVisiting: false, initialLoad: false);
        host.ResetSimulation();
    }

    public void EndVisit()
    {
        if (Visiting)
        {
            VisitMode = VisitModeType.None;
            Init(host.LocalBlob, oldCityId ?? HomeCityId, wasVisiting: true, initialLoad: false);
            host.ResetSimulation();
        }
    }

    /// <summary>Pays what the own city earned while the game was closed or asleep, and takes in what visitors left.</summary>
    public void BankGoldOffline()
    {
        if (!Visiting && CityId.Value is { Length: > 0 } cityId)
        {
            BankGoldOffline(cityId).LogExceptions();
            ConsumeVisitActions(cityId).LogExceptions();
        }
    }

    private void FollowCityScore(PlayerBlob blob)
    {
        if (Visiting)
        {
            CityScore.Value = BattlePassTaskHelper.CalculateCityScore(protoDB, blob);
        }
        else
        {
            CityScore.Value = cityScoreMonitor.CityScore.Value;
            cityScoreMonitor.CityScore.Changed += OnCityScoreChanged;
        }
    }

    private void OnCityScoreChanged(object? sender, EventArgs? args)
    {
        if (!isCityScoreFrozen)
        {
            CityScore.Value = cityScoreMonitor.CityScore.Value;
        }
    }

    private void ThawCityScore()
    {
        var remaining = cityScoreThawTime - host.Time.UtcNow;
        if (remaining > TimeSpan.Zero)
        {
            host.After(remaining, ThawCityScore);
            return;
        }

        isCityScoreFrozen = false;
        if (!Visiting)
        {
            CityScore.Value = cityScoreMonitor.CityScore.Value;
        }
    }

    private void OnRepChanged(object? sender, EventArgs args)
    {
        if (!Visiting)
        {
            host.TellScoreChangedAsync().LogExceptions();
        }
    }

    private async Task BankGoldOffline(string cityId)
    {
        var city = host.LocalBlob.Cities[cityId];
        var now = host.Time.UtcNow;
        if (!CollectBank.AnythingToCollect(city, now))
        {
            return;
        }

        var away = now - city.LastBankTime.Value;
        if (away <= OfflineCollectMinimumDuration || !features.IsFeatureUnlocked(ProtoFeature.OfflineCollect) || !host.OfferOfflineCoins(cityId))
        {
            await CollectBankAction(cityId, isShown: away > ShortestBreak);
        }
    }

    private async Task CollectBankAction(string cityId, bool isShown)
    {
        // The counters stand still until the coins have flown there.
        FreezeWallet();
        try
        {
            // What the streets have earned comes after it: that ends the time that is paid here.
            var now = host.Time.UtcNow;
            var earned = CollectBank.GetBank(host.LocalBlob.Cities[cityId], now);
            var bank = CommitPausedAsync(new CollectBank(cityId, now));
            host.CollectAccumulatedGold();
            if ((await bank).ResultType == CommitResultType.Success && isShown)
            {
                await host.ShowIncomeAsync(earned);
            }
        }
        finally
        {
            ThawWallet();
        }
    }

    private async Task ConsumeVisitActions(string cityId)
    {
        await host.SynchronizeAsync();
        if (await host.GetVisitLogLengthAsync(cityId) is { } length && host.LocalBlob.Cities.TryGetValue(cityId, out var city))
        {
            await host.CommitAsync(new ConsumeCityVisits(cityId, city.Salt, length, host.Time.UtcNow));
        }
    }
}
