using Quarn.Core.JsonUtil;
using Quarn.Core.Net;
using Quarn.Core.Util;
using Quarn.Payments.IAP;
using Quarn.Payments.IAP.Impl;

namespace Quarn.Tests.Payments;

public sealed class CatalogTests
{
    private const string Key = "5ec4e7";

    private const string Products =
        """[{"id":"gems","product_id":"shop.gems","usd_amount":4.99,"tags":["new"],"adjustments":{"a":5,"b":"x"},"billing_period":{"unit_of_time":"month","duration":1}},"broken",{"name":"no id"}]""";

    private readonly CatalogService service = new(new WebClientNoOp(), "https://host/catalog", TimeSpan.Zero, Key, new InAppPurchaseSettings.Builder().Build());

    [Fact]
    public void OnlyWhatTheMakerSignedIsForSale()
    {
        var digest = CatalogService.ComputeDigest(Json.Serialize(Json.Deserialize(Products)), Key).ToLowerInvariant();
        var catalog = $$"""{"catalog":{{Products}},"digest":"{{digest}}","generatedTimestamp":1900000000}""";

        var read = service.ParseProducts(catalog, null);
        Assert.Equal("gems", Assert.Single(read.CatalogProducts).ProductCode);
        Assert.Equal(new DateTime(2030, 3, 17, 17, 46, 40, DateTimeKind.Utc), read.CatalogTimestamp);

        (string Text, FetchCatalogProductsError Error)[] refused =
        [
            (catalog.Replace("4.99", "0.99"), FetchCatalogProductsError.InvalidDigest),
            (catalog.Replace("digest", "d"), FetchCatalogProductsError.InvalidDigest),
            ("", FetchCatalogProductsError.EmptyResponse),
            ("{}", FetchCatalogProductsError.EmptyResponse),
            ("[]", FetchCatalogProductsError.InvalidResponse),
            ($$"""{"catalog":[],"digest":"{{CatalogService.ComputeDigest("[]", Key)}}"}""", FetchCatalogProductsError.NoProducts),
        ];
        Assert.All(refused, r => Assert.Equal(r.Error, service.ParseProducts(r.Text, null).ErrorValue));
    }

    [Fact]
    public void TheLastPricesAreThereAtTheNextStart()
    {
        var product = CatalogProduct.FromDictionary((IDictionary<string, object?>)((IList<object?>)Json.Deserialize(Products)!)[0]!);
        Assert.Equal(("$4.99", "USD", 1), (new PurchasableItem(product, null).DisplayPrice, new PurchasableItem(product, null).Currency, product.Adjustments.Count));

        var item = new PurchasableItem(product, new StoreProduct("shop.gems", "Edelsteine", "Viele", "4,49 €", "EUR", 4.49m));
        var disk = new FileSystemInMemory();
        var cache = new FileCatalogSerializer("/data/IAP/cachedCatalog.json", disk);
        Assert.Equal(CatalogSerializerError.NoCacheFound, cache.Load().ErrorValue);
        Assert.True(cache.Save(new CachedCatalog([item], DateTime.UnixEpoch.AddSeconds(7.5))).IsSuccessful);

        var loaded = cache.Load().SuccessValue;
        Assert.Equal((item, DateTime.UnixEpoch.AddSeconds(7)), (Assert.Single(loaded.Items), loaded.CatalogTimestamp));
        Assert.Equal((item.StoreInfo, item.BillingPeriod), (loaded.Items[0]!.StoreInfo, loaded.Items[0]!.BillingPeriod));

        disk.File.WriteAllText("/data/IAP/cachedCatalog.json", "{");
        Assert.Equal(CatalogSerializerError.Unknown, cache.Load().ErrorValue);
    }
}
