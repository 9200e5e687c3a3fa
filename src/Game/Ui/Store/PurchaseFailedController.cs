namespace Spirefold;

/// <summary>Says that a payment didn't go through, and why.</summary>
public sealed class PurchaseFailedController(InAppPurchaseManager.PurchaseFailed failed) : ClosedScreenController
{
    public InAppPurchaseManager.PurchaseFailed Failure { get; } = failed;
}
