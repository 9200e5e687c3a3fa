namespace Quarn.Payments.IAP;

/// <summary>Somebody else, such as a parent, must agree first.</summary>
public sealed class PurchasePendingApprovalEventArgs(
    string? productId, PurchaseRequestInfo? purchaseRequestInfo, string? transactionId, string? receiptData, string? date, string? signature)
    : PurchaseCompleteEventArgs(productId, purchaseRequestInfo, transactionId, receiptData, date, signature);
