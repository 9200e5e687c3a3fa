namespace Quarn.Payments.IAP;

/// <summary>Purchaser and settings belong to the container.</summary>
public sealed class InAppPurchaseContainerPackage(InAppPurchaserBase inAppPurchaser, InAppPurchaseSettings settings) : InAppPurchasePackageBase
{
    public override InAppPurchaserBase InAppPurchaser { get; protected set; } = inAppPurchaser;

    public override InAppPurchaseSettings Settings { get; protected set; } = settings;
}
