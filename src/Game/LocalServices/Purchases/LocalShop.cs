using Quarn.Core.JsonUtil;
using Quarn.Core.Util;
using Quarn.Payments.IAP.Impl;

namespace Spirefold;

/// <summary>What the purchase service sells, and how it knows a payment.</summary>
/// <param name="catalog">A catalog as the game brings it. The service signs it anew.</param>
/// <param name="key">The key that it shares with the game.</param>
/// <param name="findSale">Asks the platform's store about a receipt; null when it has not sold that. Nobody else can know.</param>
public sealed class LocalShop(string catalog, string key, Func<StoreReceipt, StoreSale?> findSale)
{
    private readonly IList<object?> entries = (Json.Deserialize(catalog) as IDictionary<string, object?>)?.GetObject("catalog") as IList<object?> ?? [];

    public IEnumerable<CatalogProduct> Products => entries.OfType<IDictionary<string, object?>>().Select(CatalogProduct.FromDictionary);

    public StoreSale? FindSale(StoreReceipt receipt) => findSale(receipt);

    public string GetSignedCatalog() => Json.Serialize(new Dictionary<string, object?>
    {
        ["catalog"] = entries,
        ["digest"] = CatalogService.ComputeDigest(Json.Serialize(entries), key),
        ["generatedTimestamp"] = TimeUtil.CurrentTimestamp(),
    });
}
