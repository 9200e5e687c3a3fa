/*
 * Fetches product details in batches and merges the answers into one result. FetchProducts takes
 * the lock and has NativeFetchProducts send the batches; OnGetProductsCallback then stores one
 * answer text per batch and ends the request when the last slot is filled. After that ReadProducts
 * parses the stored texts, still under the lock, because the next request replaces the shared
 * array, counter and completion source.
 */
using Quarn.Core.EngineUtil;
using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;
using Quarn.Core.Tasks;
using Quarn.Core.Util;

namespace Quarn.Payments.IAP.Impl;

/// <summary>Names and prices. The plug-in takes a limited number of ids at a time, and answers each batch by itself.</summary>
public sealed partial class AmazonStore
{
    private const int MaxSkuRequest = 100;

    // The answers of a request gather in fields: one request at a time.
    private readonly TaskLock fetchProductsLock = new();
    private TaskCompletionSource<Result>? nativeFetchProductsCompletionSource;
    /// <summary>
    /// One slot for each batch sent, so its length is the number of answers to expect. While it is
    /// empty, an answer counts as unexpected.
    /// </summary>
    private string[] productsResponse = [];
    private int batchesProcessed;

    public override Task<FetchStoreProductsResult> FetchProducts(IEnumerable<string> productIds)
    {
        Log<AmazonStore>.Trace("Entered AmazonStore.FetchProducts() productIds = {0}", productIds);
        List<string> ids = [.. productIds];
        // Keeps hold of this call's own request, because the field may belong to another call by
        // the time the timeout strikes.
        TaskCompletionSource<Result>? request = null;
        var isLate = false;
        var fetch = fetchProductsLock.Lock(() =>
        {
            // A call whose time ran out while it waited for the lock sends nothing when its turn
            // comes.
            var batches = isLate ? Task.FromResult(Result.Success()) : NativeFetchProducts(ids);
            request = nativeFetchProductsCompletionSource;
            return batches.CallbackOrLogErrors(Log<AmazonStore>.Instance, nameof(FetchProducts), _ => ReadProducts());
        });
        return WithTimeout(fetch, "Amazon FetchProducts timeout occurred, code=amazon_fetch_products_timeout.", () =>
        {
            // Or the next request would wait for ever.
            isLate = true;
            // Still null if the lock was not reached yet. An answer may also have ended the
            // request already, hence the Try.
            request?.TrySetResult(Result.Success());
        });
    }

    public override void OnGetProductsCallback(PluginCallbackResult? result)
    {
        Log<AmazonStore>.Trace("Entered AmazonStore.OnGetProductsCallback() callbackData = {0}", result);
        if (batchesProcessed >= productsResponse.Length)
        {
            Log<AmazonStore>.Error(
                "We got an unexpected batch in OnGetProductsCallback. Too many batches. code={0} response_string={1}", GetProductsFailureString, result);
            return;
        }

        // The request has ended, for instance by its timeout, so the answer is dropped.
        if (nativeFetchProductsCompletionSource is not { Task.IsCompleted: false } request)
        {
            return;
        }

        // Slots fill in the order of arrival, which need not be the order of sending. That does no
        // harm, as each text is parsed by itself.
        productsResponse[batchesProcessed++] = GetMergedDataErrorDictionaryAsString(result);
        if (batchesProcessed == productsResponse.Length)
        {
            request.SetResult(Result.Success());
        }
    }

    private Task<Result> NativeFetchProducts(List<string> productIds)
    {
        // 250 ids make batches of 100, 100 and 50, and so three slots. Slots, counter and
        // completion source must be in place before the first call, since the callback works on
        // them.
        string[][] batches = [.. productIds.Chunk(MaxSkuRequest)];
        (productsResponse, batchesProcessed) = (new string[batches.Length], 0);
        var request = nativeFetchProductsCompletionSource = new TaskCompletionSource<Result>();
        // Without a batch no answer would come to end the request. ReadProducts then finds no
        // slots and reports EmptyResponse.
        if (batches.Length == 0)
        {
            request.SetResult(Result.Success());
        }

        foreach (var batch in batches)
        {
            BillingService.Call("getItemSkus", Json.Serialize(batch));
        }

        return request.Task;
    }

    private FetchStoreProductsResult ReadProducts()
    {
        if (productsResponse.Length == 0)
        {
            return new FetchStoreProductsResult(FetchStoreProductsError.EmptyResponse);
        }

        var products = new List<object?>();
        foreach (var text in productsResponse)
        {
            // One bad batch fails the whole fetch; products of earlier batches are not returned.
            if (Json.Deserialize(text) is not IDictionary<string, object?> answer || !answer.GetBool("status"))
            {
                return new FetchStoreProductsResult(FetchStoreProductsError.InvalidResponse, "product response: " + text);
            }

            var batch = FetchProductResultToProductsList(answer, "products");
            if (!batch.IsSuccessful || batch.SuccessValue.Count == 0)
            {
                return new FetchStoreProductsResult(FetchStoreProductsError.InvalidResponse, "products was missing from: " + text);
            }

            products.AddRange(batch.SuccessValue);
        }

        return SortProducts(
            products, ReadProduct, "StoreProducts is not valid. ProductId={0}, code={1} category=store_product_not_valid", areUnique: true);
    }

    /// <summary>
    /// The price is passed on as display text only: the currency is null and the amount 0.
    /// </summary>
    private static StoreProduct ReadProduct(IDictionary<string, object?> product) => new AmazonStoreProduct(
        product.GetString("product_id"), product.GetString("title"), product.GetString("description"), product.GetString("price"), null, 0);
}
