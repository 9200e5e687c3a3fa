using Quarn.Core.Net;

namespace Quarn.Payments.IAP.Impl;

/// <summary>Knows what the maker sells.</summary>
public abstract class CatalogServiceBase
{
    public abstract Task<FetchCatalogProductsResult> FetchProducts();

    /// <param name="strResponse">A catalog, which must be signed.</param>
    /// <param name="result">Where it came from, for messages; null when it came with the program.</param>
    public abstract FetchCatalogProductsResult ParseProducts(string? strResponse, WebResult? result);
}
