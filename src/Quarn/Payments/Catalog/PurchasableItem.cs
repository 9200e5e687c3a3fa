using System.Globalization;
using Quarn.Core.ErrorHandling;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Payments.IAP.Impl;

namespace Quarn.Payments.IAP;

/// <summary>What can be bought for real money: the catalog's product, with name and price as the player's store writes them.</summary>
public sealed class PurchasableItem : IEquatable<PurchasableItem>
{
    private static readonly CultureInfo DollarCulture = CultureInfo.GetCultureInfo("en-US");

    public PurchasableItem()
    {
    }

    public PurchasableItem(string? productId) => ProductId = productId;

    /// <param name="catalogProduct">Gives the price in dollars, unless the store knows better.</param>
    /// <param name="storeProduct">Null as long as the store has not told.</param>
    public PurchasableItem(CatalogProduct catalogProduct, StoreProduct? storeProduct)
    {
        (CatalogInfo, StoreInfo) = (catalogProduct, storeProduct);
        ProductCode = catalogProduct.ProductCode;
        GameSkuId = catalogProduct.GameSkuId;
        Category = catalogProduct.Category;
        Priority = catalogProduct.Priority;
        Tags = catalogProduct.Tags;
        Metadata = catalogProduct.Metadata;
        Adjustments = catalogProduct.Adjustments;
        Subscription = catalogProduct.Subscription;
        BillingPeriod = catalogProduct.BillingPeriod;
        (Name, ProductId) = (catalogProduct.Name, catalogProduct.ProductId);
        (PriceAmount, Currency) = (catalogProduct.UsdAmount, "USD");
        DisplayPrice = catalogProduct.UsdAmount.ToString("C", DollarCulture);
        if (storeProduct is not null)
        {
            (Name, Description, ProductId) = (storeProduct.Name, storeProduct.Description, storeProduct.ProductId);
            (DisplayPrice, PriceAmount, Currency) = (storeProduct.DisplayPrice, storeProduct.PriceAmount, storeProduct.Currency);
        }
    }

    public string? ProductCode { get; set; }

    public string? Id => ProductCode;

    /// <summary>What the platform's store calls it.</summary>
    public string? ProductId { get; set; }

    public int GameSkuId { get; set; }

    public string? Name { get; set; }

    public string? Description { get; set; }

    /// <summary>Ready to show.</summary>
    public string? DisplayPrice { get; set; }

    public decimal PriceAmount { get; set; }

    public string? Currency { get; set; }

    public string? Category { get; private init; }

    public int Priority { get; private init; }

    public bool Subscription { get; set; }

    public Dictionary<string, long> Adjustments { get; set; } = [];

    public Dictionary<string, object?>? Metadata { get; set; }

    public List<string>? Tags { get; set; }

    public BillingPeriod? BillingPeriod { get; set; }

    public CatalogProduct? CatalogInfo { get; set; }

    public StoreProduct? StoreInfo { get; set; }

    /// <summary>Null, and a log line, without product code or id.</summary>
    public static PurchasableItem? FromDictionary(IDictionary<string, object?>? dictionary)
    {
        if (!Preconditions.NotNull(dictionary, nameof(dictionary)))
        {
            return null;
        }

        var itemMap = dictionary!;
        var item = new PurchasableItem
        {
            ProductCode = CatalogProduct.ReadProductCode(itemMap),
            ProductId = itemMap.GetString("product_id"),
            GameSkuId = itemMap.GetInt("game_sku_id"),
            Name = itemMap.GetString("name"),
            Description = itemMap.GetString("description"),
            DisplayPrice = itemMap.GetString("display_price"),
            PriceAmount = ReadPrice(itemMap.GetString("price_amount", "0")),
            Currency = itemMap.GetString("currency"),
            Category = itemMap.GetString("category"),
            Priority = itemMap.GetInt("priority"),
            Subscription = itemMap.GetBool("subscription"),
            Adjustments = CatalogProduct.ReadAdjustments(itemMap),
            Metadata = itemMap.GetDictionary("metadata") is { } metadata ? new(metadata) : null,
            Tags = itemMap.GetList<string>("tags"),
            BillingPeriod = BillingPeriod.FromDictionary(itemMap.GetDictionary("billing_period")),
            CatalogInfo = itemMap.GetDictionary("catalog_info") is { } catalogInfo ? CatalogProduct.FromDictionary(catalogInfo) : null,
            StoreInfo = itemMap.GetDictionary("store_info") is { } storeInfo ? StoreProduct.FromDictionary(storeInfo) : null,
        };
        if (item.Validate())
        {
            return item;
        }

        Log<PurchasableItem>.Warn("PurchasableItem is not valid. PurchasableItem={0}", item);
        return null;
    }

    public Dictionary<string, object?> ToDictionary()
    {
        var dictionary = new Dictionary<string, object?>
        {
            ["product_code"] = ProductCode,
            ["product_id"] = ProductId,
            ["game_sku_id"] = GameSkuId,
            ["name"] = Name,
            ["description"] = Description,
            ["display_price"] = DisplayPrice,
            ["price_amount"] = PriceAmount,
            ["currency"] = Currency,
            ["category"] = Category,
            ["priority"] = Priority,
            ["subscription"] = Subscription,
            ["adjustments"] = Adjustments,
            ["metadata"] = Metadata,
            ["tags"] = Tags,
        };
        if (BillingPeriod is not null)
        {
            dictionary["billing_period"] = BillingPeriod.AsDictionary();
        }

        if (CatalogInfo is not null)
        {
            dictionary["catalog_info"] = CatalogInfo.AsDictionary();
        }

        if (StoreInfo is not null)
        {
            dictionary["store_info"] = StoreInfo.ToDictionary();
        }

        return dictionary;
    }

    public bool Validate() => ProductCode is not null && ProductId is not null;

    /// <summary>Two that a player can't tell apart are equal, wherever their fields come from.</summary>
    public bool Equals(PurchasableItem? other) =>
        other is not null
        && (ProductCode, GameSkuId, Name, DisplayPrice, PriceAmount) == (other.ProductCode, other.GameSkuId, other.Name, other.DisplayPrice, other.PriceAmount)
        && (Currency, ProductId, Priority, Subscription) == (other.Currency, other.ProductId, other.Priority, other.Subscription)
        && AreEqual(Tags, other.Tags)
        && AreEqual(Metadata, other.Metadata)
        && Adjustments.SequenceEqual(other.Adjustments)
        && BillingPeriod == other.BillingPeriod;

    public override bool Equals(object? obj) => Equals(obj as PurchasableItem);

    public override int GetHashCode() => ProductId?.GetHashCode() ?? 0;

    public override string ToString() => string.Create(
        CultureInfo.InvariantCulture, $"[ProductCode={ProductCode}, ProductId={ProductId}, Name={Name}, DisplayPrice={DisplayPrice}]");

    private static bool AreEqual<T>(IEnumerable<T>? left, IEnumerable<T>? right) =>
        left is null || right is null ? left == right : left.SequenceEqual(right);

    private static decimal ReadPrice(string? text)
    {
        if (!StringUtil.TryParseInvariant(text, out decimal price))
        {
            Log<PurchasableItem>.Error("Could not convert {0} to decimal", text);
        }

        return price;
    }
}
