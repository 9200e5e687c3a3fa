/*
 * Fetches names and prices of products from the billing plug-in. FetchProducts sends the ids
 * through NativeFetchProducts, which keeps a completion source in a field; OnGetProductsCallback
 * later completes it with text, and ReadProducts turns that text into products or an error. The
 * field holds only the newest request, and WithTimeout limits the wait for the callback.
 */
using Quarn.Core.EngineUtil;
using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;
using Quarn.Core.Tasks;
using Quarn.Core.Util;

namespace Quarn.Payments.IAP.Impl;

/// <summary>Names and prices.</summary>
public sealed partial class GooglePlayStore
{
    /// <summary>
    /// Prices arrive in millionths of a currency unit: 4990000 divided by this gives 4.99. It is
    /// decimal, so the division brings in no binary rounding.
    /// </summary>
    private const decimal MicroUnits = 1_000_000;

    private TaskCompletionSource<string?>? nativeFetchProductsCompletionSource;

    public override Task<FetchStoreProductsResult> FetchProducts(IEnumerable<string> productIds)
    {
        Log<GooglePlayStore>.Trace("Entered GooglePlayStore.FetchProducts() productIds = {0}", productIds);
        var fetch = NativeFetchProducts([.. productIds])
            .CallbackOrLogErrors(Log<GooglePlayStore>.Instance, nameof(FetchProducts), ended => ReadProducts(ended.Result));
        return WithTimeout(fetch, "GooglePlay FetchProducts timeout occurred, code=google_play_fetch_products_timeout.");
    }

    public override void OnGetProductsCallback(PluginCallbackResult? result)
    {
        Log<GooglePlayStore>.Trace("Entered GooglePlayStore.OnGetProductsCallback() callbackData = {0}", result);
        // An answer is taken only while a request is open. One that comes without an open request
        // is dropped, because SetResult throws on a task that is already completed.
        if (nativeFetchProductsCompletionSource is not { Task.IsCompleted: false } request)
        {
            return;
        }

        try
        {
            // The dictionary is written back to JSON because the request carries text, which
            // ReadProducts parses again and can quote in its error messages.
            if (GetMergedDataErrorDictionary(result) is { } answer)
            {
                request.SetResult(Json.Serialize(answer));
                return;
            }

            // With no dictionary to pass on, the request still completes, so the caller need not
            // wait for the timeout.
            var text = $"Invalid callback response, data={result?.Data} error={result?.Error}";
            Log<GooglePlayStore>.Error("OnGetProductsCallback: {0}.", text);
            request.SetResult(text);
        }
        catch (Exception exception)
        {
            Log<GooglePlayStore>.Error(
                exception, "OnGetProductsCallback exception, plugin_callback_data={0} code={1}", result?.AsJsonString, GetProductsFailureString);
        }
    }

    private Task<string?> NativeFetchProducts(List<string> productIds)
    {
        // Stored before the native call, so that a callback arriving during the call finds its
        // request.
        var request = nativeFetchProductsCompletionSource = new TaskCompletionSource<string?>();
        // With no ids the task completes at once with null, which ReadProducts reports as
        // EmptyResponse.
        if (productIds.Count == 0)
        {
            request.SetResult(null);
        }

        billingService.Call("getItemSkus", Json.Serialize(productIds));
        return request.Task;
    }

    /// <summary>
    /// The checks go from the outside in: no text, text that is no JSON object, status false, then
    /// no product list. Only an answer that passes them all reaches ReadProduct.
    /// </summary>
    private FetchStoreProductsResult ReadProducts(string? text)
    {
        if (text is null)
        {
            return new FetchStoreProductsResult(FetchStoreProductsError.EmptyResponse);
        }

        if (Json.Deserialize(text) is not IDictionary<string, object?> answer)
        {
            return new FetchStoreProductsResult(
                FetchStoreProductsError.CouldNotReachStore,
                $"FetchProducts: bad response={text} code={GetProductsFailureString} category=fetch_products_bad_response");
        }

        if (!answer.GetBool("status"))
        {
            return new FetchStoreProductsResult(
                FetchStoreProductsError.InvalidResponse,
                $"FetchProducts: response has status false, response_string={text} code={GetProductsFailureString} category=fetch_products_response_status_false");
        }

        var products = FetchProductResultToProductsList(answer, "products");
        return products.IsSuccessful
            ? SortProducts(
                products.SuccessValue, ReadProduct, "StoreProduct is not valid. ProductId={0}. Reason: {2}, code={1} category=store_product_not_valid")
            : new FetchStoreProductsResult(
                FetchStoreProductsError.InvalidResponse,
                $"FetchProducts: missing list of products, response_string={answer.GetString("products", "")} code={GetProductsFailureString} category=products_list_missing");
    }

    /// <summary>
    /// A missing price_amount_micros is read as "0". The price text is passed on beside the
    /// computed amount and is not derived from it.
    /// </summary>
    private static StoreProduct ReadProduct(IDictionary<string, object?> product) => new(
        product.GetString("productId"),
        product.GetString("title"),
        product.GetString("description"),
        product.GetString("price"),
        product.GetString("price_currency_code"),
        ReadAmount(product.GetString("price_amount_micros", "0")) / MicroUnits);
}
