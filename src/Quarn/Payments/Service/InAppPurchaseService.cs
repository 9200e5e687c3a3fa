/*
 * Sends purchases, failed transactions, product queries and consumption to the purchase service
 * and turns the answers into result objects or enum values. Calls that need the JSON answer go
 * through RequestJson, mostly followed by Forward; calls that need the HTTP status alone go
 * through PostForStatus. Most methods check the sign-in and their arguments first and answer
 * without a request when something is missing. All parts of the class share the client, the
 * settings, the optional server override and the cached device facts. The request header has to be
 * set anew before each request.
 */
using System.Globalization;
using Quarn.Core.ErrorHandling;
using Quarn.Core.Net;
using Quarn.Core.Platform;
using Quarn.Core.QLogger;
using Quarn.Core.Tasks;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Payments.IAP.Impl;

/// <summary>Asks the purchase service over HTTP.</summary>
public sealed partial class InAppPurchaseService : InAppPurchaseServiceBase
{
    /// <summary>
    /// Goes out twice, in the request header and as "sdk_version" among the device facts.
    /// </summary>
    public const string Version = "2.8.2";
    public const string IapUserAgent = "IAP/" + Version;

    private const string ProductsResource = "/v3/products";
    private const string TransactionsResource = "/v3/transactions";
    private const string FailedTransactionResource = "/v3/failed_transactions";
    private const string InitializePurchaseResource = "/v3/transactions/initialize";
    private const string UnconsumedResource = "/v3/transactions/unconsumed";
    /// <summary>
    /// The placeholder takes the transaction id, which Consume escapes first.
    /// </summary>
    private const string ConsumeResource = "/v3/transactions/unconsumed/{0}/consume";
    private const string DefaultCurrency = "USD";
    private const string DefaultLocale = "en_US";
    private const string LocalizedCurrencyArg = "localized_currency";
    private const string LocaleArg = "locale";

    private static readonly IReadOnlyDictionary<string, string> RequestHeader = new Dictionary<string, string> { ["IAP-User-Agent"] = IapUserAgent };

    private readonly ServiceClientBase serviceClient;
    private readonly InAppPurchaseSettings settings;
    /// <summary>
    /// Null in most setups; it is handed to the client with each request all the same.
    /// </summary>
    private readonly ServicesSettings? overrideSettings;

    public InAppPurchaseService(ServiceClientBase serviceClient, InAppPurchaseSettings settings)
    {
        (this.serviceClient, this.settings) = (serviceClient, settings);
        // Both conditions are needed: without an address, the local environment gets no override.
        // The builder starts from the client's settings and replaces the service address in them.
        if (settings.Environment == Environment.Local && !string.IsNullOrEmpty(settings.LocalEnvironmentIp))
        {
            overrideSettings = new ServicesSettings.Builder(serviceClient.Settings) { QuarnServiceUrl = settings.LocalEnvironmentIp }.Build();
        }
    }

    /// <summary>Facts about the device, as the service wants them; asked for once.</summary>
    private Dictionary<string, string?> DeviceDict => field ??= GetDevice();

    /// <summary>
    /// Stands in front of the resource path, as in "iap-staging/v3/products". Environments not
    /// listed, the local one included, use "iap".
    /// </summary>
    private string ServiceName => settings.Environment switch
    {
        Environment.Staging => "iap-staging",
        Environment.Smoke => "iap-smoke",
        Environment.Smoke2 => "iap-smoke-2",
        Environment.Smoke3 => "iap-smoke-3",
        Environment.Smoke4 => "iap-smoke-4",
        _ => "iap",
    };

    private static int ClientId => (int)new DeviceInformation().GetClientId();

    /// <summary>
    /// A missing request or sign-in is answered by Refuse as a result with an error, so the caller
    /// needn't expect an exception for these.
    /// </summary>
    public override Task<InAppPurchaseServiceResult> InitializePurchase(PurchaseRequest? request, string? locale, string? currency)
    {
        Log<InAppPurchaseService>.Trace("Entered InAppPurchaseService.InitializePurchase()");
        if (request is null)
        {
            return Refuse("Unable to complete Initialize Purchase because PurchaseRequest is null");
        }

        if (!serviceClient.HasUserAuth)
        {
            return Refuse("No session is available to screen the user for risk.");
        }

        var body = new Dictionary<string, object?>
        {
            ["store"] = settings.ActiveStoreName,
            ["product_id"] = request.ProductId,
            ["request_id"] = request.RequestId,
            ["request_date"] = FormatDateTime(request.StartTime),
            ["custom_attributes"] = request.ReadOnlyMetadata,
            ["client_id"] = ClientId,
        };
        // Empty values are left out here, while FetchProducts puts defaults in place of null.
        AddUnlessEmpty(body, LocaleArg, locale);
        AddUnlessEmpty(body, LocalizedCurrencyArg, currency);
        return PostAndForward(InitializePurchaseResource, body, "InitializePurchase");
    }

    public override Task<InAppPurchaseServiceResult> FetchProducts(IEnumerable<string> productIds, string? currency, string? locale)
    {
        Log<InAppPurchaseService>.Trace("Entered InAppPurchaseService.FetchProducts()");
        // The body is built in the callback, after the client is ready. The product ids are copied
        // at that time too, so the caller must not change the sequence in between.
        return serviceClient.WaitForReady().CallbackOrLogErrors(Log<InAppPurchaseService>.Instance, nameof(FetchProducts), _ =>
        {
            // The defaults replace null and nothing else: a null currency becomes "USD", but an
            // empty text is sent as it is.
            var body = new Dictionary<string, object?>
            {
                ["product_ids"] = productIds.ToList(),
                [LocaleArg] = locale ?? DefaultLocale,
                ["currency"] = currency ?? DefaultCurrency,
                ["device"] = DeviceDict,
            };
            if (!string.IsNullOrEmpty(settings.GameSkuLabel))
            {
                body["game_sku"] = settings.GameSku;
            }

            return PostAndForward(ProductsResource, body, nameof(FetchProducts));
        });
    }

    /// <summary>
    /// Gives an enum value for a missing sign-in, unusable data and whatever status comes back. The
    /// sign-in is checked first, so without a user even invalid data reports NoUserAuth.
    /// </summary>
    public override async Task<CreateTransactionResult> CreateTransaction(TransactionData? transactionData, PassthroughData? passthroughData)
    {
        if (!serviceClient.HasUserAuth)
        {
            return CreateTransactionResult.NoUserAuth;
        }

        // The second check reads a member of the data and relies on the first having stopped at
        // null.
        if (!Preconditions.NotNull(transactionData, nameof(transactionData)) || !Preconditions.NotNull(transactionData!.Purchase, "purchase"))
        {
            return CreateTransactionResult.InvalidTransaction;
        }

        Log<InAppPurchaseService>.Info("Calling Create Transaction {0}", TransactionsResource);
        var status = await PostForStatus(TransactionsResource, TransactionToRequestArgs(transactionData, passthroughData), "Create Transaction");
        // A status that the enum doesn't name becomes NetworkFailure: 202 gives Pending, but 404,
        // or 0 for no answer, gives NetworkFailure. A new enum member therefore changes how its
        // status is reported.
        return Enum.IsDefined((CreateTransactionResult)status) ? (CreateTransactionResult)status : CreateTransactionResult.NetworkFailure;
    }

    public override Task<InAppPurchaseServiceResult> FailedTransaction(TransactionData? transactionData, PassthroughData? passthroughData)
    {
        // Both checks run before the outcome is asked for, so the second must cope with null data
        // by itself. A null transaction fails it as well, because null is not equal to Failed.
        var checks = new MultiPreconditions();
        checks.NotNull(transactionData, nameof(transactionData));
        checks.True(transactionData?.State == Transaction.TransactionState.Failed, "state");
        if (!checks.IsSuccessful)
        {
            return Refuse(checks.ErrorMessage);
        }

        // The purchase isn't required here, as it is in CreateTransaction;
        // TransactionToRequestArgs leaves its fields out when there is none.
        return serviceClient.HasUserAuth
            ? PostAndForward(FailedTransactionResource, TransactionToRequestArgs(transactionData!, passthroughData), "Failed")
            : Refuse("No session is available to fail the transaction.");
    }

    public override Task<InAppPurchaseServiceResult> FetchTransactionHistory(int page, int perPage)
    {
        if (!serviceClient.HasUserAuth)
        {
            return Refuse("No session is available with a user to get transaction history for.");
        }

        // The pattern also fails for a null session, so both cases are refused.
        if (serviceClient.Session is not { HasPlayerId: true })
        {
            return Refuse("User does not have a player ID to get transaction history for.");
        }

        // Pages count from 1. A smaller number is corrected with a warning and the request still
        // goes out.
        if (page < 1)
        {
            Log<InAppPurchaseService>.Warn("Page cannot be less than 1 - changed value to 1.");
            page = 1;
        }

        // Values outside the range become 100, also those below it: both -5 and 250 end as 100,
        // while 0 is sent unchanged.
        if (perPage is < 0 or > 100)
        {
            Log<InAppPurchaseService>.Warn("PerPage cannot be less than 0 or greater than 100 - changed value to 100");
            perPage = 100;
        }

        var path = string.Create(CultureInfo.InvariantCulture, $"{TransactionsResource}?page={page}&per_page={perPage}");
        return Forward(RequestJson(path, WebMethod.Get), nameof(FetchTransactionHistory));
    }

    /// <summary>
    /// The sign-in is checked here; what the answer means is decided in ReadUnconsumed.
    /// </summary>
    public override Task<Result<List<UnconsumedTransaction>, FetchUnconsumedError>> FetchUnconsumed()
    {
        if (!serviceClient.HasUserAuth)
        {
            return Task.FromResult(Result<List<UnconsumedTransaction>, FetchUnconsumedError>.Error(FetchUnconsumedError.NoUserAuth));
        }

        Log<InAppPurchaseService>.Info("Calling Fetch Unconsumed {0}", UnconsumedResource);
        return RequestJson($"{UnconsumedResource}?store={settings.ActiveStoreName}", WebMethod.Get)
            .CallbackOrForwardErrors(ended => ReadUnconsumed(ended.Result));
    }

    public override async Task<ConsumeResult> Consume(string transactionId)
    {
        // It comes from the player's side, and must not lead to another place.
        var segment = Uri.EscapeDataString(transactionId);
        // Escaping turns "a/b" into "a%2Fb", which stays one path segment. Dots are not escaped,
        // so "." and ".." would still move within the path and are refused here, as is an empty
        // id.
        if (!serviceClient.HasUserAuth || segment is "" or "." or "..")
        {
            return ConsumeResult.Failed;
        }

        var path = string.Format(CultureInfo.InvariantCulture, ConsumeResource, segment);
        Log<InAppPurchaseService>.Info("Calling Consume {0}", path);
        var status = await PostForStatus(path, [], nameof(Consume));
        // A status outside the enum counts as Failed: 403 gives Unfulfilled and 422 BadRequest,
        // but 404, or 0 for no answer, gives Failed.
        return Enum.IsDefined((ConsumeResult)status) ? (ConsumeResult)status : ConsumeResult.Failed;
    }

    private static void AddUnlessEmpty(Dictionary<string, object?> body, string key, string? value)
    {
        if (!string.IsNullOrEmpty(value))
        {
            body[key] = value;
        }
    }

    /// <summary>
    /// Logs the reason and returns a finished task with the error; nothing is sent.
    /// </summary>
    private static Task<InAppPurchaseServiceResult> Refuse(string message)
    {
        Log<InAppPurchaseService>.Warn(message);
        return Task.FromResult(new InAppPurchaseServiceResult(new ErrorInfo(null, message)));
    }

    private Result<List<UnconsumedTransaction>, FetchUnconsumedError> ReadUnconsumed(ServiceClientResult<Dictionary<string, object?>> result)
    {
        // Comes before the general error check, so that a 403 is reported as an unsupported store
        // and not as a failed request.
        if (result.Response?.Status == (int)FetchUnconsumedError.UnsupportedStore)
        {
            return Failed(FetchUnconsumedError.UnsupportedStore, "FetchUnconsumed Unsupported Store - " + settings.ActiveStoreName);
        }

        if (!result.IsSuccessful)
        {
            return Failed(FetchUnconsumedError.RequestFailed, "FetchUnconsumed Task Unsuccessful", result.ErrorInfo);
        }

        if (result.ResponseValue is not { } body)
        {
            return Failed(FetchUnconsumedError.EmptyResponse, "FetchUnconsumed Empty Response");
        }

        // A body without a list of transactions gets the same code as no body at all; the messages
        // differ.
        if (body.GetObject("transactions") is not IList<object?> transactions)
        {
            return Failed(FetchUnconsumedError.EmptyResponse, "FetchUnconsumed Response missing transactions");
        }

        // One bad entry doesn't spoil the list. The first OfType drops entries that are no
        // objects, the second the nulls for incomplete ones: of a plain text, an object without a
        // product id and a complete object, the last remains.
        return Result<List<UnconsumedTransaction>, FetchUnconsumedError>.Success(
            [.. transactions.OfType<IDictionary<string, object?>>().Select(ReadUnconsumed).OfType<UnconsumedTransaction>()]);

        static Result<List<UnconsumedTransaction>, FetchUnconsumedError> Failed(FetchUnconsumedError error, string message, ErrorInfo? inner = null) =>
            Result<List<UnconsumedTransaction>, FetchUnconsumedError>.Error(error, message, inner);
    }

    /// <summary>Null, and a log line, for one that lacks something.</summary>
    private static UnconsumedTransaction? ReadUnconsumed(IDictionary<string, object?> transaction)
    {
        // The values are taken by position below, so the order of these keys must match the
        // indexes there.
        string[] keys = ["transaction_id", "transaction_date", "purchase_request_id", "purchase_request_date", "product_id"];
        // A missing key is read as an empty text, so the one check below finds missing and empty
        // values alike.
        var values = Array.ConvertAll(keys, key => transaction.GetString(key, "")!);
        if (values.Contains(""))
        {
            Log<InAppPurchaseService>.Warn(
                "FetchUnconsumed - a transaction is missing keys or values in list of unconsumed transactions. unconsumed_transaction={0}",
                PrintUtil.ConvertToString(transaction));
            return null;
        }

        // The request date is converted to a time while the transaction date stays text. The
        // custom attributes are not among the required keys.
        return new UnconsumedTransaction(
            values[0], values[1], values[2], SubscriptionInfo.ToDate(values[3]), values[4], transaction.GetDictionaryOrDefault("custom_attributes").AsReadOnly());
    }

    /// <summary>
    /// Called through DeviceDict, which keeps the result. Game version and store name therefore
    /// stay as they were at first use, even if the settings change later.
    /// </summary>
    private Dictionary<string, string?> GetDevice()
    {
        var device = new DeviceInformation();
        // Amazon devices are reported as "android"; other platforms go by their own names.
        return new Dictionary<string, string?>
        {
            ["device_id"] = device.DeviceUniqueIdentifier,
            ["os"] = device.Platform == Platform.Amazon ? "android" : device.Platform.ToString(),
            ["os_version"] = device.OperatingSystem,
            ["form_factor"] = device.FormFactor.ToString(),
            ["manufacturer"] = device.Manufacturer.ToLowerInvariant(),
            ["model"] = device.DeviceModel,
            ["game_version"] = settings.GameVersion,
            ["sdk_version"] = Version,
            ["store"] = settings.ActiveStoreName,
        };
    }

    /// <summary>
    /// Builds the body for created and for failed transactions alike. Purchase, failure and request
    /// are optional parts, and the keys of a missing part are left out.
    /// </summary>
    private Dictionary<string, object?> TransactionToRequestArgs(TransactionData transaction, PassthroughData? request)
    {
        var body = new Dictionary<string, object?>
        {
            ["game_sku"] = settings.GameSku,
            ["product_id"] = transaction.ProductId,
            ["device"] = DeviceDict,
            ["client_id"] = ClientId,
        };
        if (transaction.Purchase is { } purchase)
        {
            body["transaction_identifier"] = purchase.TransactionId;
            body["receipt_data"] = purchase.ReceiptData;
            body["transaction_date"] = purchase.Date;
        }

        if (transaction.Failed is { } failed)
        {
            body["error_code"] = failed.Error.ToString();
            body["error_message"] = failed.ErrorMessage;
        }

        // Without a kept request the transaction still goes out, but lacks the request id,
        // metadata and price. The price also needs the request's item.
        if (request is not null)
        {
            body["request_id"] = request.PurchaseRequestId;
            body["metadata"] = request.Metadata;
            if (request.PurchasableItem is { } item)
            {
                body["game_sku_id"] = item.GameSkuId;
                body["localized_amount"] = item.PriceAmount;
                body[LocalizedCurrencyArg] = item.Currency;
            }
        }

        AddStoreData(body, transaction.Purchase);
        return body;
    }

    /// <summary>
    /// The fields of one store at most are added: the first block that is present decides. A null
    /// purchase adds nothing.
    /// </summary>
    private static void AddStoreData(Dictionary<string, object?> body, TransactionData.PurchaseData? purchase)
    {
        if (purchase?.GooglePlay is { } googlePlay)
        {
            body["receipt_signature"] = googlePlay.Signature;
        }
        else if (purchase?.Amazon is { } amazon)
        {
            body["receipt_user_id"] = amazon.UserId;
            body["sandbox"] = amazon.Sandbox;
        }
        else if (purchase?.Simulator is { } simulator)
        {
            body["delayed_until"] = FormatDateTime(simulator.DelayedUntil);
        }
    }

    private Task<InAppPurchaseServiceResult> PostAndForward(string path, Dictionary<string, object?> body, string label) =>
        Forward(RequestJson(path, WebMethod.Post, body), label);

    /// <summary>
    /// Turns the client's answer into the result type of this service. An error from the service is
    /// logged as a warning and put into the result, so callers have to look at the result and not
    /// just at the task.
    /// </summary>
    private static Task<InAppPurchaseServiceResult> Forward(Task<ServiceClientResult<Dictionary<string, object?>>> request, string label) =>
        request.CallbackDisposeRequestOnSuccess().CallbackOrLogErrors(Log<InAppPurchaseService>.Instance, label, static ended =>
        {
            if (ended.Result.IsSuccessful)
            {
                return new InAppPurchaseServiceResult(ended.Result.ResponseValue);
            }

            Log<InAppPurchaseService>.Warn("Encountered a ServiceClient error: {0}", ended.Result.ErrorInfo);
            return new InAppPurchaseServiceResult(ended.Result.ErrorInfo);
        });

    // The service client takes the header for its next request only, so both go out in one step.
    private Task<ServiceClientResult<Dictionary<string, object?>>> RequestJson(string path, WebMethod method, IDictionary<string, object?>? body = null)
    {
        serviceClient.SetAdditionnalHeaders(RequestHeader);
        return serviceClient.RequestJson(ServiceName + path, method, body, null, overrideSettings);
    }

    /// <summary>The HTTP status alone; 0 when no answer came.</summary>
    private async Task<int> PostForStatus(string path, Dictionary<string, object?> body, string label)
    {
        // Header and request belong together as in RequestJson, which isn't used here because the
        // answer is asked for as text.
        serviceClient.SetAdditionnalHeaders(RequestHeader);
        var request = serviceClient.RequestString(ServiceName + path, WebMethod.Post, body, null, overrideSettings);
        await request.Callback(static _ => { });
        // An answer with an error status also completes the task, so a 422 arrives here and is
        // returned as 422. The request is disposed, as the body isn't needed.
        if (request.IsCompletedSuccessfully)
        {
            request.Result.DropErrors().Request?.Dispose();
            return request.Result.Response?.Status ?? 0;
        }

        // A canceled task has no exception and is not logged. It returns 0 like a faulted one, and
        // since neither CreateTransactionResult nor ConsumeResult names 0, the callers turn it
        // into their failure value.
        if (request.Exception is { } exception)
        {
            Log<InAppPurchaseService>.Info("{0} Exception Handled. Exception={1}", label, exception.InnerException);
        }

        return 0;
    }
}
