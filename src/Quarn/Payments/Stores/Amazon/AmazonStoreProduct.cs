namespace Quarn.Payments.IAP.Impl;

/// <summary>This store tells no currency.</summary>
public sealed class AmazonStoreProduct(string? productId, string? name, string? description, string? displayPrice, string? currency, decimal priceAmount)
    : StoreProduct(productId, name, description, displayPrice, currency, priceAmount);
