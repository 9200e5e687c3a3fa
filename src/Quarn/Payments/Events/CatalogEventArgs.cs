namespace Quarn.Payments.IAP;

public sealed class CatalogEventArgs(IReadOnlyList<PurchasableItem> oldPurchasableItems, IReadOnlyList<PurchasableItem> newPurchasableItems)
    : EventArgs
{
    public IReadOnlyList<PurchasableItem> OldPurchasableItems { get; } = oldPurchasableItems;

    public IReadOnlyList<PurchasableItem> NewPurchasableItems { get; } = newPurchasableItems;
}
