using Quarn.Core.Util;

namespace Quarn.Payments.IAP;

public enum FetchProductsError
{
    NotInitialized = -1000,
    FetchingProductsAlreadyInProgress = -2000,
    FetchCatalogFailed = -2100,
    FetchStoreProductsFailed = -2200,
}

public sealed class FetchProductsResult : Result<FetchProductsError>
{
    public FetchProductsResult(IReadOnlyList<PurchasableItem> purchasableItems, IReadOnlyList<string>? invalidProductIds = null) =>
        (PurchasableItems, InvalidProductIds) = (purchasableItems, invalidProductIds ?? []);

    public FetchProductsResult(FetchProductsError error, string? message, ErrorInfo? innerError = null, Exception? exception = null)
        : base(new ErrorInfo<FetchProductsError>(error, message, innerError, exception))
    {
    }

    public IReadOnlyList<PurchasableItem> PurchasableItems { get; } = [];

    public IReadOnlyList<string> InvalidProductIds { get; } = [];
}
