/*
 * Adds the Google Play details of a purchase to a transaction, read once at construction; without
 * GooglePlay data the texts are null and the time is 0.
 */
namespace Quarn.Payments.IAP.Impl;

public sealed class GooglePlayTransaction(TransactionData data, PassthroughData? passthroughData) : Transaction(data, passthroughData)
{
    public string? Signature { get; } = data.Purchase?.GooglePlay?.Signature;

    public string? PackageName { get; } = data.Purchase?.GooglePlay?.PackageName;

    /// <summary>Milliseconds since 1970.</summary>
    public long PurchaseTime { get; } = data.Purchase?.GooglePlay?.PurchaseTime ?? 0;

    public string? PurchaseToken { get; } = data.Purchase?.GooglePlay?.PurchaseToken;
}
