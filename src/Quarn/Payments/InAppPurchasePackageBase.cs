namespace Quarn.Payments.IAP;

/// <summary>Purchases for real money, as the rest of the program reaches them.</summary>
public abstract class InAppPurchasePackageBase : IDisposable
{
    public abstract InAppPurchaserBase InAppPurchaser { get; protected set; }

    public abstract InAppPurchaseSettings Settings { get; protected set; }

    public virtual void Dispose()
    {
    }
}
