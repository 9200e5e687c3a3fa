using Quarn.Core.Util;

namespace Quarn.Payments.IAP.Impl;

/// <summary>A product as the maker's catalog describes it.</summary>
public sealed class CatalogProduct
{
    public string? ProductCode { get; init; }

    public string? Id => ProductCode;

    public string? Name { get; init; }

    public decimal UsdAmount { get; init; }

    public int GameSkuId { get; init; }

    /// <summary>What the platform's store calls it.</summary>
    public string? ProductId { get; init; }

    public string? Category { get; init; }

    public string? ImageUrl { get; init; }

    public int Priority { get; init; }

    public List<string>? Tags { get; init; }

    public Dictionary<string, object?> Metadata { get; init; } = [];

    public Dictionary<string, long> Adjustments { get; init; } = [];

    public bool Subscription { get; init; }

    public BillingPeriod? BillingPeriod { get; init; }

    public bool IsValid => ProductCode is not null && ProductId is not null;

    public static CatalogProduct FromDictionary(IDictionary<string, object?> dictionary) => new()
    {
        ProductCode = ReadProductCode(dictionary),
        Name = dictionary.GetString("name"),
        UsdAmount = dictionary.GetDecimal("usd_amount"),
        GameSkuId = dictionary.GetInt("game_sku_id"),
        ProductId = dictionary.GetString("product_id"),
        Category = dictionary.GetString("category"),
        ImageUrl = dictionary.GetString("icon_url"),
        Priority = dictionary.GetInt("priority"),
        Tags = dictionary.GetList<string>("tags"),
        Metadata = new(dictionary.GetDictionaryOrDefault("metadata")),
        Adjustments = ReadAdjustments(dictionary),
        Subscription = dictionary.GetBool("subscription"),
        BillingPeriod = BillingPeriod.FromDictionary(dictionary.GetDictionary("billing_period")),
    };

    public Dictionary<string, object?> AsDictionary()
    {
        var dictionary = new Dictionary<string, object?>
        {
            ["name"] = Name,
            ["usd_amount"] = (double)UsdAmount,
            ["game_sku_id"] = GameSkuId,
            ["product_id"] = ProductId,
            ["category"] = Category,
            ["icon_url"] = ImageUrl,
            ["priority"] = Priority,
            ["product_code"] = ProductCode,
            ["subscription"] = Subscription,
        };
        if (Tags is not null)
        {
            dictionary["tags"] = Tags;
        }

        dictionary["metadata"] = new Dictionary<string, object?>(Metadata);
        dictionary["adjustments"] = new Dictionary<string, long>(Adjustments);
        if (BillingPeriod is not null)
        {
            dictionary["billing_period"] = BillingPeriod.AsDictionary();
        }

        return dictionary;
    }

    /// <summary>Older catalogs call it "id".</summary>
    internal static string? ReadProductCode(IDictionary<string, object?> dictionary) =>
        (dictionary.GetObject("product_code") ?? dictionary.GetObject("id")) as string;

    internal static Dictionary<string, long> ReadAdjustments(IDictionary<string, object?> dictionary)
    {
        var adjustments = new Dictionary<string, long>();
        dictionary.GetDictionaryOrDefault("adjustments").SafeForEach<long>(adjustments.Add);
        return adjustments;
    }
}
