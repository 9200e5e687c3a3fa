using System.Text;
using Quarn.Core.JsonUtil;
using Quarn.Payments.IAP.Impl;
using Spirefold.Engine;

namespace Spirefold.Authoring;

/// <summary>What costs real money where there is an app store, and how much.</summary>
internal static class Products
{
    /// <summary>To be set with every change below: a device takes the newer one of two catalogs.</summary>
    private static readonly DateTimeOffset Changed = new(2026, 12, 24, 0, 0, 0, TimeSpan.Zero);

    /// <summary>In dollars, by product code. The app stores know the other currencies.</summary>
    private static readonly Dictionary<string, decimal> Prices = new()
    {
        ["cash_00099"] = 0.99m,
        ["cash_00499"] = 4.99m,
        ["cash_00999"] = 9.99m,
        ["cash_01999"] = 19.99m,
        ["cash_04999"] = 49.99m,
        ["cash_09999"] = 99.99m,
        ["battle_pass_00499"] = 4.99m,
    };

    /// <summary>What the game sells before it has heard of a newer catalog, for each app store.</summary>
    public static IEnumerable<TextAsset> Catalogs
    {
        get
        {
            var catalog = Encoding.UTF8.GetBytes(WriteCatalog());
            return ((string[])["GOOGLE_PLAY", "AMAZON", "SIMULATOR"]).Select(store => new TextAsset("IAP/" + store, catalog));
        }
    }

    private static string WriteCatalog()
    {
        // As a device reads it: the signature is over the text that it writes again.
        var products = Json.Deserialize(Json.Serialize(Store.All.OfType<ProtoStoreEntry>()
            .Where(static entry => entry.CostCase == ProtoStoreEntry.CostOneofCase.InAppPurchase)
            .Select(Describe)));
        return Json.Serialize(new Dictionary<string, object?>
        {
            ["catalog"] = products,
            ["digest"] = CatalogService.ComputeDigest(Json.Serialize(products), QuarnConstants.IapClientKey),
            ["generatedTimestamp"] = Changed.ToUnixTimeSeconds(),
        });
    }

    private static Dictionary<string, object?> Describe(ProtoStoreEntry entry, int order) => new()
    {
        ["product_code"] = entry.CostIapProductCode,
        ["product_id"] = InAppPurchaseManager.GetFullProductId(entry),
        ["name"] = entry.CostIapProductCode,
        ["usd_amount"] = Prices[entry.CostIapProductCode!],
        ["category"] = entry.Section.ToString(),
        ["priority"] = order,
    };
}
