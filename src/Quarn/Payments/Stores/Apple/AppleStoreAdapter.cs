/*
 * Implements the Apple adapter with methods that do nothing, so no callback follows a call. A
 * product fetch through it ends by its timeout, and the list of unfinished purchases is null.
 */
namespace Quarn.Payments.IAP.Impl;

/// <summary>Everywhere but on Apple's devices there is nothing behind it.</summary>
public sealed class AppleStoreAdapter : IAppleStoreAdapter
{
    public void Initialize(string callbackObjectName, string callbacks)
    {
    }

    public void PostInitialize()
    {
    }

    public void GetProducts(string productIds)
    {
    }

    public void Purchase(string? productId, string? userHash)
    {
    }

    public void RefreshReceipt(bool isUserInitiated)
    {
    }

    public void FinishPurchase(string? transactionIdentifier)
    {
    }

    public string? GetInflightPurchases() => null;
}
