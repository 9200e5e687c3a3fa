namespace Quarn.Payments.IAP;

/// <summary>Buys for real money, where the device has a store.</summary>
public abstract class InAppPurchaserBase
{
    /// <summary>False where nothing can be bought.</summary>
    public abstract bool IsAvailable { get; }
}
