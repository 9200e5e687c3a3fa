/*
 * Holds a player's currencies by id and creates each one from its game data record when it is
 * first requested. Every CurrencyData is given the same EmitEventHandler, which passes its events
 * on to Changed. Deserialize and CopyFrom drop the current set, refill it through Load and only
 * then call TellLoaded. Serialize, Deserialize and ComputeChecksum work on the same four fields,
 * so a new field has to go into all three.
 */
using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;

namespace Spirefold;

/// <summary>The player's money. A currency appears when it is first asked for, with its starting amount.</summary>
public sealed class PlayerBlobWalletData(PlayerBlob player)
{
    public const string CurrencyDataFieldId = "Id";
    public const string CurrencyDataFieldFree = "Free";
    public const string CurrencyDataFieldPaid = "Paid";
    public const string CurrencyDataFieldAdjustedMaxAmount = "Max";

    private Dictionary<string, CurrencyData> currencies = [];

    /// <summary>Every event of every currency. Whoever is told can ask for any of them.</summary>
    public event Action<CurrencyDataEvent>? Changed;

    public bool HasCurrency(string currencyId) => currencies.ContainsKey(currencyId);

    public CurrencyData GetCurrency(string currencyId)
    {
        if (!currencies.TryGetValue(currencyId, out var currency))
        {
            var record = player.ProtoDB.GetDataByTypeAndId<ProtoCurrency>(currencyId)
                ?? throw new KeyNotFoundException($"There is no currency {currencyId}.");
            // Stored before the starting data is set, so that a listener asking for this currency
            // during that call would get this object and not start a second one.
            currencies[currencyId] = currency = new CurrencyData(player, EmitEventHandler, record);
            currency.SetStartingData();
        }

        return currency;
    }

    /// <summary>
    /// A live view of the dictionary, not a copy: adding a currency through GetCurrency during a
    /// loop over it makes the enumeration throw.
    /// </summary>
    public IEnumerable<CurrencyData> GetAllCurrencies() => currencies.Values;

    /// <summary>Gives the player every currency of the game data. Returns whether one was new.</summary>
    public bool EnsureAllCurrencies()
    {
        // GetCurrency only adds, so a higher count means something was new: 5 before and 6 after
        // gives true.
        var before = currencies.Count;
        foreach (var id in player.ProtoDB.GetDataByType<ProtoCurrency>().Keys)
        {
            GetCurrency(id);
        }

        return currencies.Count > before;
    }

    public int ComputeChecksum(string fieldName, OperationLog? operationLog)
    {
        var checksum = 0;
        foreach (var currency in currencies.Values)
        {
            var entry = ChecksumHelper.GetChecksum(currency.CurrencyId, CurrencyDataFieldId, operationLog)
                ^ ChecksumHelper.GetChecksum(currency.GetFreeAmount(), CurrencyDataFieldFree, operationLog)
                ^ ChecksumHelper.GetChecksum(currency.GetPaidAmount(), CurrencyDataFieldPaid, operationLog)
                ^ ChecksumHelper.GetChecksum(currency.GetAdjustedMaxAmount(), CurrencyDataFieldAdjustedMaxAmount, operationLog);
            operationLog?.AppendLineFormat(LogLevel.Info, "Checksum: {0}: CurrencyData = {1}", currency.CurrencyId, entry);
            // XOR does not depend on order, so the order in which the currencies were added has no
            // effect on the result.
            checksum ^= entry;
        }

        operationLog?.AppendLineFormat(LogLevel.Info, "Checksum: {0}: WalletData = {1}", fieldName, checksum);
        return checksum;
    }

    public void Serialize(JsonTextWriter json)
    {
        json.Key("Wallet").BeginArray();
        foreach (var currency in currencies.Values)
        {
            json.BeginObject();
            json.Key(CurrencyDataFieldId).Value(currency.CurrencyId);
            json.Key(CurrencyDataFieldFree).Value(currency.GetFreeAmount());
            json.Key(CurrencyDataFieldPaid).Value(currency.GetPaidAmount());
            json.Key(CurrencyDataFieldAdjustedMaxAmount).Value(currency.GetAdjustedMaxAmount());
            json.EndObject();
        }

        json.EndArray();
    }

    /// <summary>A currency that the game data no longer knows is logged and dropped.</summary>
    public void Deserialize(IReadOnlyDictionary<string, object?> json)
    {
        currencies = [];
        // A missing Wallet key or a value that is not a list leaves the wallet empty, and list
        // entries that are not objects are skipped.
        foreach (var entry in (json.GetValueOrDefault("Wallet") as List<object?> ?? []).OfType<Dictionary<string, object?>>())
        {
            var id = (string)entry[CurrencyDataFieldId]!;
            if (player.ProtoDB.GetDataByTypeAndId<ProtoCurrency>(id) is { } record)
            {
                /// <summary>
                /// An amount that cannot be extracted counts as 0. A second entry for the same
                /// currency makes the Add in Load throw.
                /// </summary>
                Load(
                    record,
                    PlayerBlob.ExtractInt(entry, CurrencyDataFieldFree) ?? 0,
                    PlayerBlob.ExtractInt(entry, CurrencyDataFieldPaid) ?? 0,
                    PlayerBlob.ExtractInt(entry, CurrencyDataFieldAdjustedMaxAmount) ?? 0);
            }
            else
            {
                Log<PlayerBlobWalletData>.Error("Failed to Deserialize currencyId {0} in wallet", id);
            }
        }

        // Comes after the loop, so that listeners see the whole wallet and not a half-filled one.
        TellLoaded();
    }

    /// <summary>
    /// The source has to be another wallet, because this one is emptied before the source is read.
    /// The currency records are taken over as they are, without a lookup in this player's game
    /// data.
    /// </summary>
    public void CopyFrom(PlayerBlobWalletData wallet)
    {
        currencies = [];
        foreach (var currency in wallet.GetAllCurrencies().ToList())
        {
            Load(currency.Currency, currency.GetFreeAmount(), currency.GetPaidAmount(), currency.GetAdjustedMaxAmount());
        }

        TellLoaded();
    }

    private void Load(ProtoCurrency record, int free, int paid, int adjustedMax)
    {
        // SetStartingData is not called here, since the loaded amounts take its place.
        var currency = new CurrencyData(player, EmitEventHandler, record);
        currency.SetData(free, paid, adjustedMax);
        currencies.Add(record.id, currency);
    }

    // A listener may ask for a currency that is new, which adds it.
    private void TellLoaded()
    {
        // The array keeps the loop valid when that happens. A currency added meanwhile is not told
        // in this round.
        foreach (var currency in currencies.Values.ToArray())
        {
            currency.TellLoaded();
        }
    }

    private void EmitEventHandler(CurrencyDataEvent currencyEvent) => Changed?.Raise(currencyEvent);
}
