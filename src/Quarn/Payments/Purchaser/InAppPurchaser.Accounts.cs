/*
 * Answers the game's questions about the player's account and passes changes of currency or locale
 * on to the catalog. A history request goes to inAppPurchaseService, and ReadHistory and
 * ReadTransaction turn the raw answer into a sorted list. Introductory pricing is fetched with
 * retries and ends up in a property instead of a return value. UpdateWebCurrency and
 * UpdateWebLocale share UpdateWeb, which checks first, then sets the property and fetches the
 * products again.
 */
using System.Globalization;
using Quarn.Core.ErrorHandling;
using Quarn.Core.QLogger;
using Quarn.Core.Tasks;
using Quarn.Core.Util;

namespace Quarn.Payments.IAP.Impl;

/// <summary>What the player bought before, subscriptions, and how the purchaser is doing.</summary>
public sealed partial class InAppPurchaser
{
    /// <summary>
    /// ended.Result throws when the service's task faulted or was cancelled, so ReadHistory runs
    /// only on an answer that arrived.
    /// </summary>
    public override Task<FetchTransactionHistoryResult> FetchTransactionHistory(TransactionHistoryRequest transactionHistoryRequest)
    {
        Log<InAppPurchaser>.Trace("Entered InAppPurchaser.FetchTransactionHistory() transactionHistoryRequest = {0}", transactionHistoryRequest);
        return inAppPurchaseService.FetchTransactionHistory(transactionHistoryRequest.Page, transactionHistoryRequest.PerPage)
            .CallbackOrLogErrors(Log<InAppPurchaser>.Instance, nameof(FetchTransactionHistory), static ended => ReadHistory(ended.Result));
    }

    /// <summary>
    /// The caller cannot wait for this: the answer shows in
    /// SubscriptionIntroductoryPricingEligibility, which keeps its former value when the fetch
    /// fails.
    /// </summary>
    public override async void GetSubscriptionIntroductoryPricingEligibility()
    {
        const string Name = "GetSubscriptionIntroductoryPricingStatus::";
        var fetch = new RetryHelper<SubscriptionIntroductoryPricingEligibilityResult>(
            inAppPurchaseService.GetSubscriptionIntroductoryPricingStatus,
            settings.SubscriptionIntroPricingEligibilityMaxRetry,
            settings.SubscriptionIntroPricingEligibilityInitialDelay,
            settings.SubscriptionIntroPricingEligibilityIntervalMultiplier,
            settings.SubscriptionIntroPricingEligibilityMaxRetryDelay,
            threadDispatcher: settings.ThreadDispatcher).RunTask();
        await fetch.Callback(static _ => { });
        // The state is tested before Result is read, because Result would throw after a fault or a
        // cancellation.
        if (!fetch.IsCompletedSuccessfully)
        {
            Log<InAppPurchaser>.Info($"{Name} Either Faulted or cancelled");
        }
        else if (fetch.Result.IsSuccessful)
        {
            var response = fetch.Result.Response!;
            // The doubled braces come out of the interpolation as {0} and {1}, left for the logger
            // to fill.
            Log<InAppPurchaser>.Info(
                $"{Name} Result is successful. Response dictionary = {{0}}, count = {{1}}", PrintUtil.ConvertToString(response), response.Count);
            SubscriptionIntroductoryPricingEligibility = response.AsReadOnly();
        }
        else
        {
            Log<InAppPurchaser>.Info($"{Name} Result is not successful. Message = {{0}}.", fetch.Result.ErrorInfo.Message);
        }
    }

    public override Task<Result<IReadOnlyDictionary<string, SubscriptionInfo>, ErrorInfo>> GetUserSubscriptionsInformation(bool active)
    {
        Log<InAppPurchaser>.Trace("GetUserSubscriptionsInformation:: Entered with active = {0}", active);
        return inAppPurchaseService.GetUserSubscriptionsInformation(active);
    }

    public override void SubscriptionManualReclaim() => Store.SubscriptionManualReclaim();

    /// <summary>
    /// The assignment goes along as a delegate, so a refused currency leaves WebCurrency as it was.
    /// </summary>
    public override Task<FetchProductsResult> UpdateWebCurrency(string currency) => UpdateWeb(
        currency,
        "Unable to update the Web Store's Currency. code=iap_update_web_currency_null_or_empty",
        "Unable to update the Locale for Mobile Stores. code=iap_update_web_currency_unsupported",
        () => WebCurrency = currency);

    public override Task<FetchProductsResult> UpdateWebLocale(string locale)
    {
        const string Refusal = "Unable to update the Web Store's Locale. code=iap_update_web_locale_null_or_empty";
        return UpdateWeb(locale, Refusal, Refusal, () => WebLocale = locale);
    }

    public override DiagnosticInfo GetDiagnosticInfo() => new(
        settings.ActiveStoreName,
        settings.IsActiveStoreMobile,
        IsStoreInitialized,
        Store.TransactionFactory.GetSaveRetryingCount(),
        transactionsPendingCompletion.Count);

    /// <summary>
    /// Needs both a success and a list under transaction_history. Entries that are not dictionaries
    /// are dropped without a log line, and the rest come newest first. A success without the list
    /// gets the error text written here if it has no ErrorInfo.
    /// </summary>
    private static FetchTransactionHistoryResult ReadHistory(InAppPurchaseServiceResult result)
    {
        if (result.IsSuccessful && result.Response!.GetObject("transaction_history") is IList<object?> history)
        {
            return new FetchTransactionHistoryResult(
                [.. history.OfType<IDictionary<string, object?>>().Select(ReadTransaction).OrderByDescending(static t => t.TransactionDate)]);
        }

        Log<InAppPurchaser>.Warn("Failed to retrieve transaction history");
        return new FetchTransactionHistoryResult(result.ErrorInfo ?? new ErrorInfo(null, "History list could not be found in response"));
    }

    private static TransactionHistory ReadTransaction(IDictionary<string, object?> transaction)
    {
        var text = transaction.GetString("occurred_at");
        // A missing text fails the parse too. The invariant culture reads 03/04 as the fourth of
        // March whatever the device's language, and a text without an offset counts as local time.
        if (!DateTimeOffset.TryParse(text, CultureInfo.InvariantCulture, out var date))
        {
            Log<InAppPurchaser>.Warn("Transaction date {0} is not in an acceptable format", text);
            // One unreadable date does not cost the player the history: the entry gets the present
            // time and so sorts among the newest.
            date = new DateTimeOffset(TimeUtil.CurrentDateTime()).ToLocalTime();
        }

        return new TransactionHistory
        {
            TransactionId = transaction.GetString("transaction_identifier"),
            os = transaction.GetString("os"),
            ProductId = transaction.GetString("product_id"),
            TransactionDateTimeOffset = date,
        };
    }

    private Task<FetchProductsResult> UpdateWeb(string value, string emptyMessage, string mobileMessage, Action update)
    {
        var checks = new MultiPreconditions();
        checks.NotNullOrEmpty(value, emptyMessage);
        checks.False(settings.IsActiveStoreMobile, mobileMessage);
        // Both checks have run by now; on a refusal nothing is set and nothing is fetched.
        if (!checks.IsSuccessful)
        {
            return Task.FromResult(new FetchProductsResult(FetchProductsError.FetchCatalogFailed, checks.ErrorMessage));
        }

        // Comes before FetchProducts so that a fetch begun here finds the new value.
        update();
        Log<InAppPurchaser>.Info("IAP SDK - Locale or Currency has changed. Refreshing the catalog.");
        return FetchProducts().LogIfAnyErrors(Log<InAppPurchaser>.Instance, "OnLocaleOrCurrencyChanged");
    }
}
