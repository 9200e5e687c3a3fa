namespace Quarn.Payments.IAP.Impl;

public enum StoreInitError
{
    /// <summary>The store has answered: on this device nothing can be bought for now. Waiting does not help.</summary>
    NotSupported = -2,
}
