namespace Spirefold;

/// <summary>Says that a payment has arrived, and what it brought.</summary>
public sealed class PurchaseSuccessfulController(InAppPurchaseManager.PaymentSuccessful success) : ClosedScreenController
{
    public InAppPurchaseManager.PaymentSuccessful Success { get; } = success;
}
