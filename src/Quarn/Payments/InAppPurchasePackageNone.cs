namespace Quarn.Payments.IAP;

/// <summary>A device without a store.</summary>
public sealed class InAppPurchasePackageNone : InAppPurchasePackageBase
{
    public override InAppPurchaserBase InAppPurchaser { get; } = new NoPurchaser();

    private sealed class NoPurchaser : InAppPurchaserBase
    {
        public override bool IsAvailable => false;
    }
}
