namespace Quarn.Payments.IAP.Impl;

/// <summary>How a store names the fields of a product.</summary>
public record struct StoreProductKeySchema(
    string ProductIdKey, string NameKey, string DescriptionKey, string DisplayPriceKey, string CurrencyKey, string PriceAmountKey);
