using System.Globalization;
using Quarn.Core.Util;

namespace Quarn.Payments.IAP.Impl;

/// <summary>The purchase service: screens purchases, and checks and records their receipts.</summary>
public abstract class InAppPurchaseServiceBase
{
    /// <summary>As the service writes times.</summary>
    public static string FormatDateTime(DateTime dateTime) =>
        dateTime.ToUniversalTime().ToString("yyyy-MM-dd'T'HH:mm:ss'Z'", CultureInfo.InvariantCulture);

    /// <summary>Asks whether the player may buy this.</summary>
    public abstract Task<InAppPurchaseServiceResult> InitializePurchase(PurchaseRequest? request, string? locale, string? currency);

    public abstract Task<InAppPurchaseServiceResult> FetchProducts(IEnumerable<string> productIds, string? currency, string? locale);

    /// <summary>Has a receipt checked. The same one may be sent again.</summary>
    public abstract Task<CreateTransactionResult> CreateTransaction(TransactionData? transactionData, PassthroughData? passthroughData);

    public abstract Task<InAppPurchaseServiceResult> FailedTransaction(TransactionData? transactionData, PassthroughData? passthroughData);

    public abstract Task<InAppPurchaseServiceResult> FetchTransactionHistory(int page, int perPage);

    /// <summary>What was paid and never granted.</summary>
    public abstract Task<Result<List<UnconsumedTransaction>, FetchUnconsumedError>> FetchUnconsumed();

    public abstract Task<ConsumeResult> Consume(string transactionId);

    public abstract Task<Result> SubscriptionReclaim(string? receipt);

    public abstract Task<Result> SubscriptionReclaim(List<Dictionary<string, object?>> receiptsData);

    public abstract Task<SubscriptionIntroductoryPricingEligibilityResult> GetSubscriptionIntroductoryPricingStatus();

    public abstract Task<Result<IReadOnlyDictionary<string, SubscriptionInfo>, ErrorInfo>> GetUserSubscriptionsInformation(bool active);

    public abstract Task<Result<MakeWebPurchaseResult, ErrorInfo>> MakeWebPurchase(
        string id, string? email, string requestId, string productId, bool isUsingSavedCard, bool shouldSaveCard, IDictionary<string, object?>? metadata);

    public abstract Task<Result<WebConfigResult, ErrorInfo>> GetWebConfig();

    /// <summary>The cards that are left; null when it failed.</summary>
    public abstract Task<IReadOnlyList<WebStoreCardInfo>?> DeleteSavedCard(IReadOnlyList<string> cardsToDelete);
}
