namespace Quarn.Payments.IAP;

/// <summary>A purchase was paid and its receipt is good. Its text holds the receipt: never log it.</summary>
public class PurchaseCompleteEventArgs(
    string? productId, PurchaseRequestInfo? purchaseRequestInfo, string? transactionId, string? receiptData, string? date, string? signature)
    : PurchaseEventArgs(productId, purchaseRequestInfo)
{
    public string? TransactionId { get; } = transactionId;

    public string? ReceiptData { get; } = receiptData;

    public string? Date { get; } = date;

    /// <summary>Null from other stores.</summary>
    public GooglePlayData? GooglePlay { get; } = string.IsNullOrEmpty(signature) ? null : new GooglePlayData(signature);

    public override string ToString() =>
        $"{base.ToString()}, TransactionId: {TransactionId}, ReceiptData: {ReceiptData}, Date: {Date}, GooglePlay: {GooglePlay}";

    public sealed record GooglePlayData(string Signature);
}
