namespace Quarn.Payments.IAP.Impl;

/// <summary>How a file names the fields of a <see cref="PassthroughData"/>.</summary>
public record struct PassthroughDataKeySchema(
    string PurchaseRequestIdKey, string ProductIdKey, string StartTimeKey, string MetadataKey, string PurchasableItemKey);
