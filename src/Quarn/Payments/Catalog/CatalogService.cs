using System.Text;
using Quarn.Core.ErrorHandling;
using Quarn.Core.JsonUtil;
using Quarn.Core.Net;
using Quarn.Core.QLogger;
using Quarn.Core.Tasks;
using Quarn.Core.Util;

namespace Quarn.Payments.IAP.Impl;

/// <summary>Downloads the maker's catalog, and believes it only when it is signed with the shared key.</summary>
public sealed class CatalogService(
    WebClientBase webClient, string url, TimeSpan timeout, string? sharedKey, InAppPurchaseSettings inAppPurchaseSettings) : CatalogServiceBase
{
    /// <summary>As the publisher signs the list of products.</summary>
    public static string ComputeDigest(string catalog, string key) =>
        Convert.ToHexString(CryptoUtil.ComputeHMACSHA256Hash(Encoding.UTF8.GetBytes(key), Encoding.UTF8.GetBytes(catalog)));

    public override Task<FetchCatalogProductsResult> FetchProducts()
    {
        Log<CatalogService>.Trace("Entered CatalogService.FetchProducts()");
        var download = new RetryHelper<WebResult>(
            Download,
            inAppPurchaseSettings.CatalogMaxRetries,
            inAppPurchaseSettings.CatalogRetryInitialDelay,
            inAppPurchaseSettings.CatalogRetryIntervalMultiplier,
            inAppPurchaseSettings.CatalogMaxRetryDelay,
            threadDispatcher: inAppPurchaseSettings.ThreadDispatcher);
        return download.RunTask().CallbackOrLogErrors(Log<CatalogService>.Instance, nameof(FetchProducts), ended => Read(ended.Result));
    }

    public override FetchCatalogProductsResult ParseProducts(string? strResponse, WebResult? result)
    {
        if (string.IsNullOrEmpty(strResponse))
        {
            return new FetchCatalogProductsResult(
                FetchCatalogProductsError.EmptyResponse,
                $"Catalog response is empty. Check S3 content at: {url}. Result={result?.ToString() ?? strResponse}, code=s3_catalog_failure, category=s3_response_null_or_empty");
        }

        if (Json.Deserialize(strResponse) is not IDictionary<string, object?> catalog)
        {
            return new FetchCatalogProductsResult(
                FetchCatalogProductsError.InvalidResponse,
                $"Could not parse the catalog response. strResponse={strResponse}, code=s3_catalog_failure, category=s3_catalog_invalid");
        }

        if (catalog.GetObject("catalog") is not IList<object?> entries)
        {
            return new FetchCatalogProductsResult(
                FetchCatalogProductsError.EmptyResponse,
                $"Catalog cannot be null.  strResponse={strResponse} url={url} code=s3_catalog_failure category=s3_catalog_empty");
        }

        var data = Json.Serialize(entries);
        return Verify(data, catalog.GetString("digest")) is { } refusal
            ? new FetchCatalogProductsResult(FetchCatalogProductsError.InvalidDigest, refusal)
            : ReadProducts(entries, data, ReadTimestamp(catalog));
    }

    private static DateTime ReadTimestamp(IDictionary<string, object?> catalog) =>
        catalog.GetNullableLong("generatedTimestamp") is { } seconds ? TimeUtil.TimestampToDateTime(seconds) : TimeUtil.CurrentDateTime();

    private static FetchCatalogProductsResult ReadProducts(IList<object?> entries, string data, DateTime timestamp)
    {
        var products = new List<CatalogProduct>();
        var invalidProducts = new List<object?>();
        var invalidEntries = new List<object?>();
        foreach (var entry in entries)
        {
            if (entry is not IDictionary<string, object?> dictionary)
            {
                invalidEntries.Add(entry);
            }
            else if (CatalogProduct.FromDictionary(dictionary) is { IsValid: true } product)
            {
                products.Add(product);
            }
            else
            {
                invalidProducts.Add(entry);
            }
        }

        if (invalidProducts.Count + invalidEntries.Count > 0)
        {
            Log<CatalogService>.WarnParams(
                "ParseProducts: {0} valid catalog products. {1} invalid JSON string products. {2} invalid catalog products. invalid_json_products={3} invalid_products={4} catalog_string={5}",
                [products.Count, invalidEntries.Count, invalidProducts.Count, Json.Serialize(invalidEntries), Json.Serialize(invalidProducts), data]);
        }

        return products.Count > 0
            ? new FetchCatalogProductsResult(products, timestamp)
            : new FetchCatalogProductsResult(FetchCatalogProductsError.NoProducts);
    }

    private Task<WebResult> Download()
    {
        var request = webClient.CreateRequest(WebMethod.Get, url, null)!;
        request.TimeoutTimeSpan = timeout;
        return request.Send();
    }

    private FetchCatalogProductsResult Read(WebResult result) => result.IsSuccessful
        ? ParseProducts(result.Response?.Text, result)
        : new FetchCatalogProductsResult(
            FetchCatalogProductsError.RequestFailed,
            $"Web request Error downloading the catalog at: {url}. Result={result}, code=s3_catalog_failure, category=s3_request_failed",
            result.ErrorInfo);

    /// <summary>Null when the digest is right.</summary>
    private string? Verify(string data, string? digest)
    {
        var checks = new MultiPreconditions();
        checks.NotNullOrEmpty(data, nameof(data));
        checks.NotNull(digest, nameof(digest));
        checks.NotNull(sharedKey, "key");

        // With no key anybody could sign. Only the services inside of the program do without one.
        checks.True(!string.IsNullOrEmpty(sharedKey) || !ServiceAddress.IsConfigured, "key");
        if (!checks.IsSuccessful)
        {
            return checks.ErrorMessage;
        }

        var computed = ComputeDigest(data, sharedKey!);
        return computed.Equals(digest, StringComparison.OrdinalIgnoreCase)
            ? null
            : $"Invalid catalog digest. code=s3_catalog_failure category=s3_catalog_invalid_digest digest={digest} computed_digest={computed} Data={data}";
    }
}
