using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Payments.IAP.Impl;

namespace Quarn.Payments.IAP;

/// <summary>
/// Buys for real money. <see cref="Purchase"/> only begins: the outcome is an event, which may come after a restart. What was bought
/// stays with the store, and comes again at every start, until the game has granted it and calls <see cref="FinishTransaction"/>.
/// </summary>
public abstract class InAppPurchaserBase : IDisposable
{
    public abstract event EventHandler<PurchaseWarningEventArgs>? PurchaseWarningOccurred;

    /// <summary>May come more than once for a transaction.</summary>
    public abstract event EventHandler<PurchaseCompleteEventArgs>? PurchaseCompleted;

    public abstract event EventHandler<PurchaseFailedEventArgs>? PurchaseFailed;

    public abstract event EventHandler<PurchaseCanceledEventArgs>? PurchaseCancelled;

    public abstract event EventHandler<PurchasePendingEventArgs>? PurchasePending;

    public abstract event EventHandler<PurchaseRestoredEventArgs>? PurchaseRestored;

    public abstract event EventHandler<PurchasePendingApprovalEventArgs>? PurchasePendingApprovalOccurred;

    public event EventHandler<CatalogEventArgs>? CatalogUpdated;

    /// <summary>What can be bought on this device; empty where nothing can.</summary>
    public abstract IReadOnlyList<PurchasableItem> PurchasableItems { get; protected set; }

    public IReadOnlyDictionary<string, PurchasableItem> PurchasableItemsById => PurchasableItemsByProductCode;

    public abstract IReadOnlyDictionary<string, PurchasableItem> PurchasableItemsByProductCode { get; protected set; }

    /// <summary>By the store's own id.</summary>
    public abstract IReadOnlyDictionary<string, PurchasableItem> PurchasableItemsByProductId { get; protected set; }

    /// <summary>Null until the service has told.</summary>
    public abstract IReadOnlyDictionary<string, object?>? SubscriptionIntroductoryPricingEligibility { get; protected set; }

    public abstract string SessionId { get; protected set; }

    public virtual DateTime CatalogTimestamp { get; protected set; }

    public string? WebCurrency { get; set; }

    public string? WebLocale { get; set; }

    public abstract void Dispose();

    /// <summary>The player is back at the game: the store may have news.</summary>
    public abstract void OnResume();

    public abstract Task<FetchProductsResult> FetchProducts();

    /// <summary>The task tells only when the store has answered, not what.</summary>
    public abstract Task Purchase(PurchaseRequest purchaseRequest);

    public abstract Task<FetchTransactionHistoryResult> FetchTransactionHistory(TransactionHistoryRequest transactionHistoryRequest);

    /// <summary>The goods are granted for good: from now on the store may sell the product again.</summary>
    public abstract void FinishTransaction(string transactionId);

    public abstract Task<FetchProductsResult> UpdateWebCurrency(string currency);

    public abstract Task<FetchProductsResult> UpdateWebLocale(string locale);

    public abstract DiagnosticInfo GetDiagnosticInfo();

    public abstract void GetSubscriptionIntroductoryPricingEligibility();

    public abstract Task<Result<IReadOnlyDictionary<string, SubscriptionInfo>, ErrorInfo>> GetUserSubscriptionsInformation(bool active);

    public abstract void SubscriptionManualReclaim();

    /// <summary>From here on: what stores and <see cref="TransactionFactoryBase"/> report.</summary>
    public abstract void OnPurchaseWarningEvent(TransactionData? transactionData, PassthroughData? passthroughData, string message);

    public abstract void OnPurchaseCompletedEvent(TransactionData? transactionData, PassthroughData? passthroughData);

    public abstract void OnPurchaseCancelledEvent(TransactionData? transactionData, PassthroughData? passthroughData);

    public abstract void OnPurchaseFailedEvent(TransactionData? transactionData, PassthroughData? passthroughData);

    public abstract void OnPurchasePendingApprovalEvent(TransactionData? transactionData, PassthroughData? passthroughData);

    public abstract void OnPurchasePendingEvent(TransactionData? transactionData, PassthroughData? passthroughData, bool willComplete);

    public abstract void OnPurchaseRestoredEvent(bool status);

    protected void RaiseCatalogUpdated(CatalogEventArgs eventArgs)
    {
        try
        {
            CatalogUpdated?.Invoke(this, eventArgs);
        }
        catch (Exception exception)
        {
            Log<InAppPurchaserBase>.Error(exception, "Exception in catalog updated event listener.");
        }
    }
}
