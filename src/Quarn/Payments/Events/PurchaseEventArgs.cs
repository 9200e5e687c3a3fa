namespace Quarn.Payments.IAP;

/// <param name="purchaseRequestInfo">Null when the purchaser knows of no request, as when the data of the program was deleted.</param>
public abstract class PurchaseEventArgs(string? productId, PurchaseRequestInfo? purchaseRequestInfo) : EventArgs
{
    public string? ProductId { get; } = productId;

    public PurchaseRequestInfo? PurchaseRequestInfo { get; } = purchaseRequestInfo;

    public override string ToString() => $"ProductId: {ProductId}, PurchaseRequestInfo: {PurchaseRequestInfo}";
}
