namespace Quarn.Payments.IAP;

/// <summary>The purchase service has the receipt, and has not decided yet.</summary>
public sealed class PurchasePendingEventArgs(
    string? productId,
    PurchaseRequestInfo? purchaseRequestInfo,
    string? transactionId,
    string? receiptData,
    string? date,
    string? signature,
    bool willComplete)
    : PurchaseCompleteEventArgs(productId, purchaseRequestInfo, transactionId, receiptData, date, signature)
{
    public bool WillComplete { get; } = willComplete;
}
