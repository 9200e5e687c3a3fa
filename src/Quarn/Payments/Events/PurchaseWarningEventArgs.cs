namespace Quarn.Payments.IAP;

/// <summary>The receipt could not be checked yet. The purchaser goes on trying.</summary>
public sealed class PurchaseWarningEventArgs(string? productId, PurchaseRequestInfo? purchaseRequestInfo)
    : PurchaseEventArgs(productId, purchaseRequestInfo);
