namespace Quarn.Payments.IAP;

/// <summary>Purchases for real money, as the rest of the program reaches them.</summary>
public abstract class InAppPurchasePackageBase
{
    public abstract InAppPurchaserBase InAppPurchaser { get; }
}
