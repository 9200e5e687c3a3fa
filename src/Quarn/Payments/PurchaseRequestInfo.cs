/*
 * Carries the id, the metadata and the item of a purchase request into the purchase events; the
 * constructor checks the item with a not-null precondition although its type is nullable, while
 * the id and the metadata may be null.
 */
using Quarn.Core.ErrorHandling;
using Quarn.Core.QLogger;

namespace Quarn.Payments.IAP;

/// <summary>What the game gets back about its request with every purchase event.</summary>
public sealed class PurchaseRequestInfo
{
    public PurchaseRequestInfo(string? requestId, IReadOnlyDictionary<string, object?>? metadata, PurchasableItem? purchasableItem)
    {
        Preconditions.NotNull(purchasableItem, "PurchasableItem is null when constructing PurchaseRequestInfo. RequestId={0}", requestId);
        (RequestId, Metadata, PurchasableItem) = (requestId, metadata, purchasableItem);
    }

    public string? RequestId { get; }

    public IReadOnlyDictionary<string, object?>? Metadata { get; }

    public PurchasableItem? PurchasableItem { get; }

    public override string ToString() =>
        $"RequestId: {RequestId}, Metadata: {PrintUtil.ConvertToString(Metadata)}, PurchasableItem: {PurchasableItem}";
}
