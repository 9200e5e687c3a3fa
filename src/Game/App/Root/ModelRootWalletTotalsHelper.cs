using Changes = Spirefold.ObservableDictionary<string, int>.ModifiedEventArgs;

namespace Spirefold;

/// <summary>
/// What the counters of the player's currencies show. While rewards fly to a counter it is held below the wallet, and grows with each one
/// that lands; otherwise it follows the wallet.
/// </summary>
/// <remarks>For screens of their own. The HUD needs none: it shows <see cref="GameboardModel.GetWalletCurrency(string)"/>.</remarks>
public sealed class ModelRootWalletTotalsHelper
{
    private readonly Dictionary<string, int> held = [];
    private readonly PlayerBlob blob;
    private readonly IProtoDatabase protoDB;

    public ModelRootWalletTotalsHelper(ModelRoot modelRoot)
    {
        (blob, protoDB) = (modelRoot.LocalPlayerInfo.Blob, modelRoot.ProtoDB);
        blob.Wallet.Changed += OnWalletChanged;
    }

    /// <summary>The key is the currency.</summary>
    public event EventHandler<Changes>? CollectionModified;

    public int GetCount(string resourceName) => held.TryGetValue(resourceName, out var total) ? total : GetWalletAmount(resourceName);

    /// <summary>Holds the counter, that much beside what it shows now. One flight at a time: a second one joins the first.</summary>
    public void StartTemporaryInventory(string resourceName, int delta)
    {
        if (held.ContainsKey(resourceName))
        {
            return;
        }

        var total = held[resourceName] = GetCount(resourceName) + delta;
        if (delta != 0)
        {
            Announce(resourceName, total);
        }
    }

    /// <param name="dooberParams">Rewards that are about to fly. Without <see cref="DooberParams.TempInventoryInfo"/> nothing happens, here and below.</param>
    /// <param name="alreadyGranted">They are in the wallet: the counter goes back by them first.</param>
    public void StartTemporaryInventory(DooberParams dooberParams, bool alreadyGranted)
    {
        if (dooberParams.TempInventoryInfo is var (currency, amount))
        {
            StartTemporaryInventory(currency, alreadyGranted ? -amount : 0);
        }
    }

    /// <summary>The counter follows the wallet again.</summary>
    public void EndTemporaryInventory(string resourceName)
    {
        if (held.Remove(resourceName, out var total) && GetWalletAmount(resourceName) is var amount && amount != total)
        {
            Announce(resourceName, amount);
        }
    }

    public void EndTemporaryInventory(DooberParams dooberParams)
    {
        if (dooberParams.TempInventoryInfo is var (currency, _))
        {
            EndTemporaryInventory(currency);
        }
    }

    /// <summary>One icon has landed, with its share. What is left by dividing comes at the end.</summary>
    public void Add(DooberParams dooberParams)
    {
        if (dooberParams is { TempInventoryInfo: var (currency, amount), DooberSpawn.NumDoobersToSpawn: > 0 and var icons })
        {
            Add(currency, amount / icons);
        }
    }

    /// <summary>Something has landed. Only a held counter takes note.</summary>
    public void Add(string key, int value)
    {
        if (value == 0 || !held.TryGetValue(key, out var total))
        {
            return;
        }

        if (protoDB.GetDataByTypeAndId<ProtoInventoryItem>(key) is { } item)
        {
            value = Math.Min(value, item.MaxInventoryCount - total);
        }

        held[key] = total + value;
        CollectionModified?.Invoke(this, new Changes(DictionaryModification.Set, key, total, total + value));
    }

    private int GetWalletAmount(string currencyId) => blob.Wallet.HasCurrency(currencyId) ? blob.Wallet.GetCurrency(currencyId).GetAmount() : 0;

    private void OnWalletChanged(CurrencyDataEvent change)
    {
        if (!held.ContainsKey(change.Currency.id))
        {
            Announce(change.Currency.id, change.AmountAfter);
        }
    }

    private void Announce(string currencyId, int total) => CollectionModified?.Invoke(this, new Changes(DictionaryModification.Set, currencyId, total));
}
