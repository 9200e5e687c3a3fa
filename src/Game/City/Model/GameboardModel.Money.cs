namespace Spirefold;

// What the shown player has and earns.
public sealed partial class GameboardModel
{
    private static readonly string[] ReportedCurrencies =
    [
        PlayerBlob.CurrencyCoinId,
        PlayerBlob.Inventory_EP_TravelTrade_ID,
        PlayerBlob.Inventory_EP_RestRec_ID,
        PlayerBlob.Inventory_EP_CultureEd_ID,
        PlayerBlob.Inventory_EP_HealthSafety_ID,
        PlayerBlob.Inventory_EP_IndustryTech_ID,
    ];

    private readonly WalletMirror wallet;
    private readonly Dictionary<string, Observable<int>> averageCurrencyPerHour = [];
    private int incomeHolds;
    private bool isIncomeHeldBack;

    /// <summary>Any load or change of an amount that is shown.</summary>
    public event Action<CurrencyDataEvent>? WalletCurrencyChanged
    {
        add => wallet.Changed += value;
        remove => wallet.Changed -= value;
    }

    /// <summary>What waits to be tapped: amounts by currency, by tile.</summary>
    public ObservableDictionary<int, ObservableDictionary<string, int>> TapToCollectData => wallet.TapToCollect;

    public CurrencyData GetWalletCurrency(string currencyId) => wallet.Get(
        protoDB.GetDataByTypeAndId<ProtoCurrency>(currencyId) ?? throw new KeyNotFoundException($"There is no currency {currencyId}."));

    public CurrencyData GetWalletCurrency(ProtoCurrency currency) => wallet.Get(currency);

    /// <summary>Shows earnings at once; the saved game has them when the simulation banks them.</summary>
    public void AddCurrency(string id, int delta) => wallet.Add(id, delta);

    /// <summary>
    /// The way for all that the player does. First the city banks what it has earned, since a price may need it. The transaction gets its time
    /// after that, since one that is older than the last is refused.
    /// </summary>
    public Task<CommitResult> BankThenCommitAsync(Func<DateTimeOffset, Transaction> act)
    {
        host.CollectAccumulatedGold();
        return CommitPausedAsync(act(host.Time.UtcNow));
    }

    /// <summary>Until it is undone, earnings wait to be shown. Pauses add up.</summary>
    public void PauseGoldAccumulation() => wallet.Pause();

    public void UnpauseGoldAccumulation() => wallet.Unpause();

    /// <summary>Until the thaw, what is shown stays as it is. Freezes add up.</summary>
    public void FreezeWallet() => wallet.Freeze();

    public void ThawWallet() => wallet.Thaw();

    public ObservableDictionary<string, int> GetTapToCollectObservable(int index) => wallet.GetTapToCollect(index);

    /// <summary>The city's hourly income of a currency.</summary>
    public Observable<int> GetAverageCurrencyPerHourObservable(string currencyId) => averageCurrencyPerHour.GetOrAdd(currencyId);

    /// <summary>Until it is undone, the saved game keeps the income that the player left the city with. Holds add up.</summary>
    public void HoldIncome() => incomeHolds++;

    public void ReleaseIncome()
    {
        incomeHolds--;
        if (incomeHolds == 0 && isIncomeHeldBack)
        {
            SaveIncome();
        }
    }

    /// <summary>What is earned meanwhile is shown when the commit is over, however it ended.</summary>
    internal async Task<CommitResult> CommitPausedAsync(Transaction transaction)
    {
        PauseGoldAccumulation();
        try
        {
            return await host.CommitAsync(transaction);
        }
        finally
        {
            UnpauseGoldAccumulation();
        }
    }

    private void MirrorIncome(CityData city)
    {
        foreach (var currencyId in city.AverageCurrencyPerHour.Keys.Union(averageCurrencyPerHour.Keys).ToArray())
        {
            GetAverageCurrencyPerHourObservable(currencyId).Value = city.AverageCurrencyPerHour.GetValueOrDefault(currencyId);
        }
    }

    private void FollowMoney(PlayerBlob blob, CityData city)
    {
        blob.Wallet.Changed += OnPlayerWalletChanged;
        city.AverageCurrencyPerHour.CollectionModified += OnAverageCurrencyPerHourChanged;
        city.TapToCollectModified += wallet.OnTapToCollectModified;
    }

    private void OnPlayerWalletChanged(CurrencyDataEvent change) => wallet.OnWalletChanged(change);

    private void OnAverageCurrencyPerHourChanged(object? sender, ObservableDictionary<string, int>.ModifiedEventArgs args)
    {
        if (args.Key is { } currencyId)
        {
            GetAverageCurrencyPerHourObservable(currencyId).Value = City.Value!.AverageCurrencyPerHour.GetValueOrDefault(currencyId);
        }
    }

    private void ReportIncome()
    {
        SaveIncome();
        OnEconomyCalculated?.Invoke();
    }

    /// <summary>
    /// The saved game keeps the income, by which the hours away are paid. After an update that may be another one than the city has now:
    /// the counters show what it earns from here on.
    /// </summary>
    private void SaveIncome()
    {
        isIncomeHeldBack = incomeHolds > 0;
        if (Visiting)
        {
            return;
        }

        var income = ReportedCurrencies.Select(c => new CurrencyPair { Id = c, Amount = (int)MathF.Ceiling(economy.Rates.GetValueOrDefault(c)) }).ToArray();
        if (!isIncomeHeldBack)
        {
            host.CommitAsync(new SetCityCurrencyPerHour(CityId.Value, income, host.Time.UtcNow)).LogExceptions();
            return;
        }

        foreach (var pair in income)
        {
            GetAverageCurrencyPerHourObservable(pair.Id!).Value = pair.Amount;
        }
    }
}
