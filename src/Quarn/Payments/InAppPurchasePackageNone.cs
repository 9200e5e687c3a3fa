using Quarn.Core.Util;
using Quarn.Payments.IAP.Impl;

namespace Quarn.Payments.IAP;

/// <summary>A device without a store: there is nothing to buy, and who tries all the same hears that at once.</summary>
public sealed class InAppPurchasePackageNone : InAppPurchasePackageBase
{
    public override InAppPurchaserBase InAppPurchaser { get; protected set; } = new NoPurchaser();

    public override InAppPurchaseSettings Settings { get; protected set; } = new InAppPurchaseSettings.Builder().Build();

    private sealed class NoPurchaser : InAppPurchaserBase
    {
        private const string Reason = "This device has no store.";

        public override event EventHandler<PurchaseWarningEventArgs>? PurchaseWarningOccurred { add { } remove { } }

        public override event EventHandler<PurchaseCompleteEventArgs>? PurchaseCompleted { add { } remove { } }

        public override event EventHandler<PurchaseFailedEventArgs>? PurchaseFailed;

        public override event EventHandler<PurchaseCanceledEventArgs>? PurchaseCancelled { add { } remove { } }

        public override event EventHandler<PurchasePendingEventArgs>? PurchasePending { add { } remove { } }

        public override event EventHandler<PurchaseRestoredEventArgs>? PurchaseRestored { add { } remove { } }

        public override event EventHandler<PurchasePendingApprovalEventArgs>? PurchasePendingApprovalOccurred { add { } remove { } }

        public override IReadOnlyList<PurchasableItem> PurchasableItems { get; protected set; } = [];

        public override IReadOnlyDictionary<string, PurchasableItem> PurchasableItemsByProductCode { get; protected set; } =
            new Dictionary<string, PurchasableItem>();

        public override IReadOnlyDictionary<string, PurchasableItem> PurchasableItemsByProductId { get; protected set; } =
            new Dictionary<string, PurchasableItem>();

        public override IReadOnlyDictionary<string, object?>? SubscriptionIntroductoryPricingEligibility { get; protected set; }

        public override string SessionId { get; protected set; } = "";

        public override void Dispose()
        {
        }

        public override void OnResume()
        {
        }

        public override Task<FetchProductsResult> FetchProducts() => Task.FromResult(new FetchProductsResult(PurchasableItems));

        public override Task Purchase(PurchaseRequest purchaseRequest)
        {
            var info = new PurchaseRequestInfo(purchaseRequest.RequestId, purchaseRequest.ReadOnlyMetadata, purchaseRequest.PurchasableItem);
            PurchaseFailed?.Invoke(
                this, new PurchaseFailedEventArgs(purchaseRequest.ProductId, info, PurchaseFailedEventArgs.ErrorType.NotInitialized, Reason));
            return Task.CompletedTask;
        }

        public override Task<FetchTransactionHistoryResult> FetchTransactionHistory(TransactionHistoryRequest transactionHistoryRequest) =>
            Task.FromResult(new FetchTransactionHistoryResult([]));

        public override void FinishTransaction(string transactionId)
        {
        }

        public override Task<FetchProductsResult> UpdateWebCurrency(string currency) => FetchProducts();

        public override Task<FetchProductsResult> UpdateWebLocale(string locale) => FetchProducts();

        public override DiagnosticInfo GetDiagnosticInfo() => new("none", IsActiveStoreMobile: false, IsStoreInitialized: false, 0, 0);

        public override void GetSubscriptionIntroductoryPricingEligibility()
        {
        }

        public override Task<Result<IReadOnlyDictionary<string, SubscriptionInfo>, ErrorInfo>> GetUserSubscriptionsInformation(bool active) =>
            Task.FromResult(Result<IReadOnlyDictionary<string, SubscriptionInfo>, ErrorInfo>.Success(new Dictionary<string, SubscriptionInfo>()));

        public override void SubscriptionManualReclaim()
        {
        }

        public override void OnPurchaseWarningEvent(TransactionData? transactionData, PassthroughData? passthroughData, string message)
        {
        }

        public override void OnPurchaseCompletedEvent(TransactionData? transactionData, PassthroughData? passthroughData)
        {
        }

        public override void OnPurchaseCancelledEvent(TransactionData? transactionData, PassthroughData? passthroughData)
        {
        }

        public override void OnPurchaseFailedEvent(TransactionData? transactionData, PassthroughData? passthroughData)
        {
        }

        public override void OnPurchasePendingApprovalEvent(TransactionData? transactionData, PassthroughData? passthroughData)
        {
        }

        public override void OnPurchasePendingEvent(TransactionData? transactionData, PassthroughData? passthroughData, bool willComplete)
        {
        }

        public override void OnPurchaseRestoredEvent(bool status)
        {
        }
    }
}
