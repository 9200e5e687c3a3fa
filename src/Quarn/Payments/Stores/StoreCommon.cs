/*
 * Holds the bookkeeping between a store's requests and the plug-in answers that come later.
 * GetCallbacksInString registers the handlers and gives their ids, and UnregisterCallbacks takes
 * them back. A derived store creates a waiting task per product or finish id; its handlers merge
 * data and error into one dictionary, save a transaction and end the task. The two task tables are
 * the shared state: an entry lives from CreateOrGet until an answer or an exception removes it. A
 * task's result says that the store answered, while the purchase's outcome goes through the
 * transaction factory.
 */
using System.Globalization;
using Quarn.Core.EngineUtil;
using Quarn.Core.ErrorHandling;
using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;
using Quarn.Core.Tasks;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Track;
using static Quarn.Payments.IAP.Transaction;

namespace Quarn.Payments.IAP.Impl;

/// <summary>What stores with a native plug-in have in common: they ask, and the answers come later through <see cref="PluginCallbackBridge"/>.</summary>
public abstract class StoreCommon : StoreBase
{
    private const string LogCode = "logCode";

    /// <summary>
    /// Keyed by product id. Nothing here locks the two tables, so they must not be used from
    /// several threads at once.
    /// </summary>
    private readonly Dictionary<string, TaskCompletionSource<Result>> currentPurchasesTaskDict = [];
    /// <summary>
    /// Keyed by the id given to CreateOrGetFinishTaskForId; CheckAndSetFinishTaskResult must get
    /// the same id to end the wait.
    /// </summary>
    private readonly Dictionary<string, TaskCompletionSource<Result>> currentFinishTaskDict = [];
    /// <summary>
    /// The registered ids joined by '|'. Empty means that nothing is registered.
    /// </summary>
    private string pluginBridgeCallbacks = "";

    protected StoreCommon(
        InAppPurchaserBase inAppPurchaser, InAppPurchaseSettings settings, IPassthroughDataRepository passthroughDataRepository, TrackServiceBase trackService)
    {
        Preconditions.NotNull(passthroughDataRepository, nameof(passthroughDataRepository));
        Preconditions.NotNull(trackService, nameof(trackService));
        (InAppPurchaser, PurchaseSettings) = (inAppPurchaser, settings);
        (PassthroughDataRepository, TrackService) = (passthroughDataRepository, trackService);
    }

    /// <summary>
    /// Goes with IsPurchaseInflight and PruneNonInflightPassthroughData: a store that can list its
    /// open purchases has to override all three to agree.
    /// </summary>
    public override bool CanAccessInflightPurchases => false;

    /// <summary>Begins every failure code of the store.</summary>
    public abstract string StorePrefix { get; }

    /// <summary>As statistics name it.</summary>
    protected abstract string StoreName { get; }

    protected InAppPurchaserBase InAppPurchaser { get; }

    protected InAppPurchaseSettings PurchaseSettings { get; }

    protected TrackServiceBase TrackService { get; }

    protected IPassthroughDataRepository PassthroughDataRepository { get; }

    /// <summary>
    /// The failure codes are put together from the derived store's prefix: "simulation_" gives
    /// "simulation_get_products_failure".
    /// </summary>
    protected string GetProductsFailureString => StorePrefix + "get_products_failure";

    protected string PurchaseFailureString => StorePrefix + "purchase_failure";

    protected string GetInflightPurchasesFailureString => StorePrefix + "get_inflight_purchases_failure";

    protected string PurchaseRequestIsNullString => StorePrefix + "purchase_request_is_null";

    public override bool IsPurchaseInflight(string? productId) => false;

    /// <summary>
    /// Does nothing, because without a list of open purchases there is no telling which requests
    /// are stale.
    /// </summary>
    public override void PruneNonInflightPassthroughData()
    {
    }

    public override void SubscriptionManualReclaim()
    {
    }

    /// <summary>Counts and logs; what the answer means is left to <see cref="HandlePurchase"/>.</summary>
    public override void OnPurchaseCallback(PluginCallbackResult? result)
    {
        // A missing result is not counted, unlike one that is there but cannot be read.
        if (!Preconditions.NotNull(result, nameof(result)))
        {
            return;
        }

        var text = ForLog(result);
        Log<StoreCommon>.Trace("Entered {0}.OnPurchaseCallback() callbackData = {1}", GetType().Name, text);
        CountPurchaseCallback("", "start", null, InAppPurchaser.SessionId);
        // Created outside the try so that whatever HandlePurchase filled in before an exception is
        // still there for the catch block and for Count.
        var purchase = new PurchaseAnswer();
        try
        {
            if (GetMergedDataErrorDictionary(result) is { } answer)
            {
                HandlePurchase(answer, text, purchase);
            }
            else
            {
                Log<StoreCommon>.Error(
                    "Purchase callback response is null. response_string={0} code={1} category=purchase_callback_invalid_response_data",
                    text,
                    PurchaseFailureString);
            }
        }
        catch (Exception exception)
        {
            // The waiting task is found by product id, so an override of HandlePurchase has to set
            // ProductId before anything that may throw.
            EndPurchaseTask(purchase.ProductId, exception, $"Exception in {GetType().Name}.OnPurchaseCallback: ");
        }

        // Reached after an unreadable answer or an exception as well, then with the fields that
        // are known.
        Count(purchase);
    }

    public override void OnNativeLogCallback(PluginCallbackResult? result)
    {
        if (GetMergedDataErrorDictionary(result) is not { } answer)
        {
            Log<StoreCommon>.Warn("OnNativeLogCallback:: invalid callbackResult={0}", ForLog(result));
            return;
        }

        // Code 0 is treated as missing. Past this check, code holds the value that was read.
        if (answer.GetInt(LogCode) is not (not 0 and var code))
        {
            Log<StoreCommon>.Warn("OnNativeLogCallback:: callbackResult={0} does not contain required key {1}", ForLog(result), LogCode);
            return;
        }

        var level = answer.GetInt("logLevel");
        // The number is cast straight to LogLevel below, so the plug-in's levels must be numbered
        // as that enum is. 4 still passes; 5 and -1 are dropped.
        if (level is < 0 or > 4)
        {
            Log<StoreCommon>.Warn("OnNativeLogCallback:: invalid log level {0}", level);
            return;
        }

        Log<StoreCommon>.LogLevel(
            (LogLevel)level,
            "OnNativeLogCallback:: {0}: {1}",
            [answer.GetString("logTag", "UndefinedTag"), GetNativeLogCodeMessage(code, answer.GetString("logMessage"))]);
    }

    /// <summary>Of the native code; empty unless the store knows it.</summary>
    public virtual string GetMessageForNativeLogCode(int code) => "";

    /// <summary>
    /// The parts are simply joined, so without a store message the text begins with a space: code 7
    /// and "busy" give " ResponseCode=7 NativeMessage=busy".
    /// </summary>
    public string GetNativeLogCodeMessage(int code, string? nativeMessage) =>
        GetMessageForNativeLogCode(code)
        + string.Create(CultureInfo.InvariantCulture, $" ResponseCode={code}")
        + (string.IsNullOrEmpty(nativeMessage) ? "" : $" NativeMessage={nativeMessage}");

    /// <summary>
    /// The ids under which the plug-in sends its answers, one for each kind: initialization, products, purchase, restoring, finishing, log.
    /// </summary>
    public string GetCallbacksInString()
    {
        // Registers on the first call only; later calls return the same ids, so the handlers are
        // not registered twice.
        if (pluginBridgeCallbacks.Length == 0)
        {
            // The order is a contract with whoever splits the string, as the ids carry no names. A
            // new handler changes the position of those after it.
            Action<PluginCallbackResult>[] handlers =
            [
                OnInitializationCallback, OnGetProductsCallback, OnPurchaseCallback, OnRestorePurchaseCallback, OnFinishPurchaseCallback, OnNativeLogCallback,
            ];
            // The handlers stay registered after a callback because each kind of answer can come
            // many times. An id must not contain '|', or UnregisterCallbacks would split it.
            pluginBridgeCallbacks = string.Join(
                '|', handlers.Select(static handler => PluginCallbackBridge.RegisterPluginCallback(handler, keepRegisteredOnCallback: true)));
            Log<StoreCommon>.Trace("pluginBridgeCallbacks = {0}", pluginBridgeCallbacks);
        }

        return pluginBridgeCallbacks;
    }

    public void UnregisterCallbacks()
    {
        // Before any registration the string is empty and yields no ids, so calling this early or
        // twice does no harm.
        foreach (var id in pluginBridgeCallbacks.Split('|', StringSplitOptions.RemoveEmptyEntries))
        {
            PluginCallbackBridge.UnregisterCallback(id);
        }

        // Lets a later GetCallbacksInString register afresh instead of returning dead ids.
        pluginBridgeCallbacks = "";
    }

    /// <summary>Saves what the store says about a purchase.</summary>
    /// <param name="text">The answer for the log.</param>
    /// <param name="purchase">To be filled as far as it is known, whatever happens.</param>
    protected virtual void HandlePurchase(IDictionary<string, object?> answer, string? text, PurchaseAnswer purchase)
    {
    }

    /// <summary>
    /// A completed purchase is counted twice, once under the store's name and once under
    /// "complete"; any other only under the store's name.
    /// </summary>
    protected void Count(PurchaseAnswer purchase)
    {
        CountPurchaseCallback(GetSanitizedProductId(purchase.ProductId), StoreName, purchase.Genus, purchase.Request?.PurchaseRequestId);
        if (purchase.Transaction?.State == TransactionState.Completed)
        {
            CountPurchaseCallback(GetSanitizedProductId(purchase.ProductId), "complete", InAppPurchaser.SessionId, purchase.Request?.PurchaseRequestId);
        }
    }

    /// <summary>Ends when the store answers, and at the latest when its time is up.</summary>
    protected async void LimitInitialization(TaskCompletionSource<Result> initialization, string error, string warning)
    {
        // Puts the limit on a second task. The source itself is still open when time runs out and
        // has to be ended below, or whoever awaits it would wait on.
        var inTime = initialization.Task.Timeout(PurchaseSettings.StoreInitTimeout, PurchaseSettings.ThreadDispatcher);
        await inTime.Callback(static _ => { });
        if (inTime.IsCanceled)
        {
            EndInitialization(initialization, Result.Error(error, ""));
            Log<StoreCommon>.Warn(warning);
        }
    }

    /// <summary>
    /// TrySetResult keeps the first result, so a store's answer that comes after the timeout, or
    /// the other way round, is ignored without an exception.
    /// </summary>
    protected virtual void EndInitialization(TaskCompletionSource<Result> initialization, Result result) => initialization.TrySetResult(result);

    protected void CountPurchaseCallback(string? @class, string family, string? genus, string? attribute) =>
        TrackService.CountPurchase(new Taxonomy("purchase", "purchase_callback", @class, family, genus), attribute);

    /// <summary>The object in the answer's data, with the members of the one in its error. Null when there is no object in the data.</summary>
    protected static IDictionary<string, object?>? GetMergedDataErrorDictionary(PluginCallbackResult? result)
    {
        // Data decides: if it is not a JSON object the result is null, whatever the error part
        // holds.
        if (!Preconditions.NotNull(result, nameof(result)) || Json.Deserialize(result!.Data) is not IDictionary<string, object?> answer)
        {
            return null;
        }

        // An error part that is missing or not an object adds nothing.
        foreach (var (key, value) in Json.Deserialize(result.Error) as IDictionary<string, object?> ?? new Dictionary<string, object?>())
        {
            // On equal keys the value from the data stays: data {code: 1} and error {code: 2,
            // text: "x"} give {code: 1, text: "x"}.
            if (!answer.TryAdd(key, value))
            {
                Log<StoreCommon>.Error("GetMergedDataErrorDictionary founds equal key: " + key);
            }
        }

        return answer;
    }

    protected static string GetMergedDataErrorDictionaryAsString(PluginCallbackResult? result) => Json.Serialize(GetMergedDataErrorDictionary(result));

    /// <summary>What the plug-in sent, without what proves a payment.</summary>
    protected static string? ForLog(PluginCallbackResult? result) => result?.AsJsonString is { } text ? JsonSecrets.Mask(text) : null;

    /// <summary>True when it is new. Purchases of one product share the task.</summary>
    protected bool CreateOrGetPurchaseTaskForProductId(string productId, out TaskCompletionSource<Result> source) =>
        CreateOrGet(currentPurchasesTaskDict, productId, out source);

    /// <summary>
    /// A dictionary throws on a null key, so null is answered before the lookup.
    /// </summary>
    protected TaskCompletionSource<Result>? GetPurchaseCompletionSourceForProductId(string? productId) =>
        productId is null ? null : currentPurchasesTaskDict.GetValueOrDefault(productId);

    /// <summary>
    /// Does not tell a new task from a waiting one: a second call with the same id joins the first
    /// wait.
    /// </summary>
    protected TaskCompletionSource<Result> CreateOrGetFinishTaskForId(string id)
    {
        CreateOrGet(currentFinishTaskDict, id, out var source);
        return source;
    }

    protected TaskCompletionSource<Result>? GetFinishCompletionSourceForId(string? id) =>
        id is null ? null : currentFinishTaskDict.GetValueOrDefault(id);

    /// <summary>Ends the task that waits for the purchase, unless the store has more to say. True when there was one.</summary>
    protected bool CheckAndCompletePurchaseTask(TransactionData? transactionData)
    {
        // Pending ends the wait too, since the store has answered even if the payment is still
        // open. Null data or any other state leaves the task waiting.
        if (transactionData?.State is not (TransactionState.Failed or TransactionState.Pending or TransactionState.Cancelled or TransactionState.Completed))
        {
            return false;
        }

        if (string.IsNullOrEmpty(transactionData.ProductId))
        {
            Log<StoreCommon>.Warn("CheckAndCompletePurchaseTask: productId is null or empty");
            return false;
        }

        // Removed before it is completed, because code awaiting the task may run inside
        // TrySetResult and start the next purchase of this product, which then needs a new entry.
        if (!currentPurchasesTaskDict.Remove(transactionData.ProductId, out var source))
        {
            return false;
        }

        // Success for failed and cancelled purchases as well; those outcomes are in the
        // transaction.
        source.TrySetResult(Result.Success());
        return true;
    }

    /// <summary>
    /// True means that the id was usable, not that somebody was waiting: an unknown id is logged
    /// and still gives true.
    /// </summary>
    protected bool CheckAndSetFinishTaskResult(string? id, Result result)
    {
        if (string.IsNullOrEmpty(id))
        {
            Log<StoreCommon>.Warn("CheckAndSetFinishTaskResult: productId is null or empty !");
            return false;
        }

        if (currentFinishTaskDict.Remove(id, out var source))
        {
            source.TrySetResult(result);
        }
        else
        {
            Log<StoreCommon>.Warn("CheckAndSetFinishTaskResult: completion source was null");
        }

        return true;
    }

    /// <summary>What the store was asked could not be done. Who waits for the product's purchase waits no longer.</summary>
    protected void EndPurchaseTask(string? productId, Exception exception, string message)
    {
        // Null becomes an empty key, which the dictionary accepts. When no entry is found, source
        // is null and the exception is only logged.
        currentPurchasesTaskDict.Remove(productId ?? "", out var source);
        FinalizeTaskWithException(source, exception, message + exception.Message);
    }

    /// <summary>The purchase could not even begin. The purchaser hears of it as of any other failure.</summary>
    protected void FailPurchase(PurchaseRequest request, Exception exception, string message)
    {
        // Two parties are told: the waiting task gets an error result, and the saved failed
        // transaction, together with its request, reaches the purchaser.
        EndPurchaseTask(request.ProductId, exception, message);
        TransactionFactory.Save(
            TransactionFactory.CreateFailed(request.ProductId, TransactionData.FailedData.ErrorType.PurchaseError, exception.Message),
            TransactionFactoryBase.CreatePassthroughData(request));
    }

    protected static void FinalizeTaskWithException(TaskCompletionSource<Result>? source, Exception exception, string? message)
    {
        // The exception is put into an error result and not set on the task, so awaiting it does
        // not throw and callers must look at the Result.
        source?.TrySetResult(Result.Error(new ErrorInfo(null, exception.Message, null, exception)));
        if (!string.IsNullOrEmpty(message))
        {
            Log<StoreCommon>.Error(message);
        }
    }

    /// <summary>The request that a transaction belongs to. The newest open one of the product becomes the transaction's own.</summary>
    protected PassthroughData? FindPassthroughData(string? transactionId, string? productId)
    {
        // A link made earlier wins, so a transaction reported again gets the same request as
        // before.
        if (PassthroughDataRepository.FindByTransactionId(transactionId) is { } known)
        {
            return known;
        }

        // Open means not yet linked to a transaction. With requests for one product at 10:00 and
        // 10:05, the one from 10:05 is taken; with none, the result is null.
        var open = PassthroughDataRepository.SelectMany((data, transaction) => transaction is null && data.ProductId == productId)
            .MaxBy(static data => data.StartTime);
        // Linking takes the request out of the open ones, so another transaction of the product
        // cannot claim it. Without a transaction id it stays open, and if linking fails it is
        // still returned.
        if (open is not null && !string.IsNullOrEmpty(transactionId) && !PassthroughDataRepository.Associate(open.PurchaseRequestId!, transactionId))
        {
            Log<StoreCommon>.Warn(
                "Unable to Associate Transaction with PassthroughData stored in the Repository. purchaseRequestId={0}, transactionId={1}",
                open.PurchaseRequestId,
                transactionId);
        }

        return open;
    }

    /// <summary>
    /// A null dictionary, a missing key and a value that is not a list all give the error. The
    /// entries are copied to a new list and not checked; SortProducts does that.
    /// </summary>
    protected static Result<List<object?>, ErrorInfo> FetchProductResultToProductsList(IDictionary<string, object?>? dictionary, string key) =>
        dictionary?.GetObject(key) is IList<object?> products
            ? Result<List<object?>, ErrorInfo>.Success([.. products])
            : Result<List<object?>, ErrorInfo>.Error(new ErrorInfo(null, "Unable to parse FetchProduct result to List of Products"));

    /// <summary>Tells good products from others, which are logged.</summary>
    /// <param name="invalidProduct">The log's text. It may name id, failure code and reason, in this order.</param>
    protected FetchStoreProductsResult SortProducts(
        IEnumerable<object?> products, Func<IDictionary<string, object?>, StoreProduct> read, string invalidProduct, bool areUnique = false)
    {
        var (valid, invalid) = (new List<StoreProduct>(), new List<StoreProduct>());
        foreach (var entry in products)
        {
            // Such an entry lands in neither list, so valid and invalid together can be fewer than
            // the entries received.
            if (entry is not IDictionary<string, object?> dictionary)
            {
                Log<StoreCommon>.Error(
                    "Product's object cannot be cast to Dictionary<string,object>. Object={0}, code={1} category=product_not_dictionary",
                    entry,
                    GetProductsFailureString);
                continue;
            }

            var product = read(dictionary);
            if (!product.IsValid)
            {
                Log<StoreCommon>.Warn(invalidProduct, product.ProductId, GetProductsFailureString, product.GetErrorReasonString());
            }

            // With areUnique, a valid product equal to an earlier valid one goes to the invalid
            // list without a log line: two equal entries give one valid and one invalid.
            var isGood = product.IsValid && !(areUnique && valid.Contains(product));
            (isGood ? valid : invalid).Add(product);
        }

        return new FetchStoreProductsResult(valid, invalid);
    }

    /// <summary>Canceled, and a log line, when the store does not answer in time.</summary>
    protected Task<FetchStoreProductsResult> WithTimeout(Task<FetchStoreProductsResult> fetch, string warning, Action? onTimeout = null) =>
        fetch.Timeout(PurchaseSettings.StoreFetchProductsTimeout, PurchaseSettings.ThreadDispatcher).Callback(inTime =>
        {
            if (inTime.IsCanceled)
            {
                Log<StoreCommon>.Warn(warning);
                onTimeout?.Invoke();
            }

            // Hands back the ended task itself, so its cancellation or fault reaches the caller
            // once the nested task is unwrapped.
            return inTime;
        }).SynchronousUnwrap();

    /// <summary>0, and a log line, for what is no number.</summary>
    protected static decimal ReadAmount(string? text)
    {
        // Parsed without regard to the device's culture, so the same text gives the same amount
        // everywhere.
        if (!StringUtil.TryParseInvariant(text, out decimal amount))
        {
            Log<StoreCommon>.Error("Could not convert {0} to decimal", text);
        }

        return amount;
    }

    private static bool CreateOrGet(Dictionary<string, TaskCompletionSource<Result>> tasks, string id, out TaskCompletionSource<Result> source)
    {
        // False tells the caller that a wait for this id is under way, and source is then the task
        // already being waited for.
        if (tasks.TryGetValue(id, out var pending))
        {
            source = pending;
            return false;
        }

        tasks[id] = source = new TaskCompletionSource<Result>();
        return true;
    }

    /// <summary>What is known about a purchase so far.</summary>
    protected sealed class PurchaseAnswer
    {
        /// <summary>
        /// Also the key by which OnPurchaseCallback finds the waiting task after an exception.
        /// </summary>
        public string? ProductId { get; set; }

        /// <summary>The store's own word, for statistics.</summary>
        public string? Genus { get; set; }

        public PassthroughData? Request { get; set; }

        /// <summary>
        /// Null until a transaction has been made; Count then leaves out the "complete" entry.
        /// </summary>
        public TransactionData? Transaction { get; set; }
    }
}
