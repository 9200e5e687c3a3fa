namespace Quarn.Payments.IAP;

public sealed class PurchaseCanceledEventArgs(string? productId, PurchaseRequestInfo? purchaseRequestInfo)
    : PurchaseEventArgs(productId, purchaseRequestInfo);
