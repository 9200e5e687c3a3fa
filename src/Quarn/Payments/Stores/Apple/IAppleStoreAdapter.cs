namespace Quarn.Payments.IAP.Impl;

/// <summary>The way to the Apple store. Answers come through the callbacks.</summary>
public interface IAppleStoreAdapter
{
    void Initialize(string callbackObjectName, string callbacks);

    void PostInitialize();

    /// <param name="productIds">Joined by commas.</param>
    void GetProducts(string productIds);

    void Purchase(string? productId, string? userHash);

    void RefreshReceipt(bool isUserInitiated);

    void FinishPurchase(string? transactionIdentifier);

    /// <summary>JSON text; null where there is no such store.</summary>
    string? GetInflightPurchases();
}
