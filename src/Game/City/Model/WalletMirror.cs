namespace Spirefold;

/// <summary>
/// The money that is shown. It runs ahead of the saved game by what cars earn between two transactions, can hold such earnings back while
/// they are being banked, and can stand still until rewards have landed.
/// </summary>
internal sealed class WalletMirror(IProtoDatabase protoDB)
{
    private readonly Dictionary<ProtoCurrency, CurrencyData> currencies = [];
    private readonly Dictionary<string, int> heldBack = [];
    private int pauses;
    private int freezes;
    private Dictionary<ProtoCurrency, (int Free, int Paid, int Max)>? frozenWallet;
    private Dictionary<int, Dictionary<string, int>>? frozenTapToCollect;
    private PlayerBlob? blob;

    public event Action<CurrencyDataEvent>? Changed;

    /// <summary>What waits to be tapped: amounts by currency, by tile.</summary>
    public ObservableDictionary<int, ObservableDictionary<string, int>> TapToCollect { get; } = [];

    /// <summary>Shows that player's money from now on.</summary>
    public void Load(PlayerBlob newBlob)
    {
        blob = newBlob;
        foreach (var source in newBlob.Wallet.GetAllCurrencies())
        {
            var shown = Find(source.Currency);
            shown.Player = newBlob;
            shown.LoadData(source.GetFreeAmount(), source.GetPaidAmount(), source.GetAdjustedMaxAmount());
        }
    }

    public void LoadTapToCollect(CityData city)
    {
        foreach (var bank in TapToCollect.Values)
        {
            bank.Clear();
        }

        TapToCollect.Clear();
        foreach (var (index, bank) in city.TapToCollect)
        {
            GetTapToCollect(index).ReplaceWith(bank.Payload);
        }
    }

    /// <summary>Made when it is first asked for, and kept for good.</summary>
    public CurrencyData Get(ProtoCurrency currency)
    {
        if (!currencies.ContainsKey(currency))
        {
            var source = blob?.Wallet.HasCurrency(currency.id) == true ? blob.Wallet.GetCurrency(currency.id) : null;
            Find(currency).LoadData(source?.GetFreeAmount() ?? 0, source?.GetPaidAmount() ?? 0, source?.GetAdjustedMaxAmount() ?? 0);
        }

        return currencies[currency];
    }

    public ObservableDictionary<string, int> GetTapToCollect(int index)
    {
        if (!TapToCollect.TryGetValue(index, out var bank))
        {
            TapToCollect.Add(index, bank = []);
        }

        return bank;
    }

    /// <summary>Shows earnings that the saved game will have once they are banked.</summary>
    public void Add(string currencyId, int delta)
    {
        if (pauses > 0)
        {
            heldBack[currencyId] = heldBack.GetValueOrDefault(currencyId) + delta;
        }
        else if (protoDB.GetDataByTypeAndId<ProtoCurrency>(currencyId) is { } currency)
        {
            Get(currency).IncrementFreeAmount(delta, changeFields: null, ignoreMax: false);
        }
    }

    public void Pause() => pauses++;

    public void Unpause()
    {
        if (--pauses > 0)
        {
            return;
        }

        var amounts = heldBack.ToArray();
        heldBack.Clear();
        pauses = 0;
        foreach (var (currencyId, amount) in amounts)
        {
            Add(currencyId, amount);
        }
    }

    public void DropHeldBack() => heldBack.Clear();

    public void Freeze()
    {
        frozenWallet ??= [];
        frozenTapToCollect ??= [];
        freezes++;
    }

    /// <summary>The last one shows what changed meanwhile.</summary>
    public void Thaw()
    {
        if (--freezes > 0)
        {
            return;
        }

        freezes = 0;
        var (money, banks) = (frozenWallet ?? [], frozenTapToCollect ?? []);
        (frozenWallet, frozenTapToCollect) = (null, null);
        foreach (var (currency, amounts) in money)
        {
            Find(currency).LoadData(amounts.Free, amounts.Paid, amounts.Max);
        }

        foreach (var (index, bank) in banks)
        {
            GetTapToCollect(index).ReplaceWith(bank);
            if (bank.Count == 0)
            {
                TapToCollect.Remove(index);
            }
        }
    }

    public void OnWalletChanged(CurrencyDataEvent change)
    {
        if (frozenWallet is not null)
        {
            frozenWallet[change.Currency] = (change.FreeAmountAfter, change.PaidAmountAfter, change.MaxAmountAfter);
        }
        else
        {
            Find(change.Currency).LoadDataFromEvent(change, bubbleEvent: true);
        }
    }

    public void OnTapToCollectModified(
        Dictionary<int, TapToCollectData> banks, CityData.TapToCollectModification modification, int index, string? itemId, int amount)
    {
        switch (modification)
        {
            case CityData.TapToCollectModification.SET when frozenTapToCollect is not null:
                frozenTapToCollect.TryAdd(index, new(GetTapToCollect(index)));
                frozenTapToCollect[index][itemId!] = amount;
                break;
            case CityData.TapToCollectModification.SET:
                GetTapToCollect(index)[itemId!] = amount;
                break;
            case CityData.TapToCollectModification.REMOVED when frozenTapToCollect is not null:
                frozenTapToCollect[index] = [];
                break;
            case CityData.TapToCollectModification.REMOVED:
                TapToCollect.Remove(index);
                break;
            case CityData.TapToCollectModification.REFRESH:
                Refresh(banks);
                break;
        }
    }

    private void Refresh(Dictionary<int, TapToCollectData> banks)
    {
        var gone = TapToCollect.Keys.Where(i => !banks.ContainsKey(i)).ToArray();
        if (frozenTapToCollect is not null)
        {
            frozenTapToCollect.Clear();
            foreach (var index in gone)
            {
                frozenTapToCollect[index] = [];
            }

            foreach (var (index, bank) in banks)
            {
                frozenTapToCollect[index] = new(bank.Payload);
            }

            return;
        }

        foreach (var index in gone)
        {
            TapToCollect.Remove(index);
        }

        foreach (var (index, bank) in banks)
        {
            foreach (var (currencyId, amount) in bank.Payload)
            {
                GetTapToCollect(index)[currencyId] = amount;
            }
        }
    }

    private CurrencyData Find(ProtoCurrency currency)
    {
        if (!currencies.TryGetValue(currency, out var shown))
        {
            currencies.Add(currency, shown = new CurrencyData(blob, e => Changed?.Invoke(e), currency));
        }

        return shown;
    }
}
