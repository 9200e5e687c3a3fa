using Quarn.Core.Util;

namespace Quarn.Payments.IAP.Impl;

public enum FetchStoreProductsError
{
    EmptyResponse = -2210,
    InvalidResponse = -2220,
    CouldNotReachStore = -2230,
    InvalidRequest = -2240,
}

public sealed class FetchStoreProductsResult : Result<FetchStoreProductsError>
{
    public FetchStoreProductsResult(IReadOnlyCollection<StoreProduct> storeProducts, IReadOnlyCollection<StoreProduct> invalidStoreProducts) =>
        (StoreProducts, InvalidStoreProducts) = (storeProducts, invalidStoreProducts);

    public FetchStoreProductsResult(
        FetchStoreProductsError error, string? message = null, ErrorInfo? innerError = null, Exception? exception = null)
        : base(new ErrorInfo<FetchStoreProductsError>(error, message, innerError, exception))
    {
    }

    public IReadOnlyCollection<StoreProduct> StoreProducts { get; } = [];

    public IReadOnlyCollection<StoreProduct> InvalidStoreProducts { get; } = [];

    public override string ToString()
    {
        var rest = PeekSuccessful()
            ? $"StoreProducts = [ {string.Join(", ", StoreProducts)} ], InvalidStoreProducts = [ {string.Join(", ", InvalidStoreProducts)} ]"
            : $"ErrorInfo = {error}";
        return $"FetchStoreProductsResult: [ IsSuccessful = {PeekSuccessful()}, {rest} ]";
    }
}
