/*
 * Turns store reports into TransactionData through the Create methods and takes them to their end
 * through Save. For the Stripe store Save reports the record at once; otherwise a RetryHelper runs
 * TrySave, which asks the purchase service and lets Judge read the answer. In that path a
 * successful Result means that the matter is settled, even by a refusal, and an error Result means
 * that it is still open. Report turns a settled record into the purchaser's event for its state,
 * and GiveUp reports a failure when the retrier ends without a success. Retriers still at work are
 * kept in saveRetriers.
 */
using Quarn.Core.ErrorHandling;
using Quarn.Core.QLogger;
using Quarn.Core.Tasks;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Track;
using static Quarn.Payments.IAP.Transaction;

namespace Quarn.Payments.IAP.Impl;

/// <summary>
/// Makes records of what a store reports, has receipts checked by the purchase service, for hours if need be, and tells the purchaser
/// how it went.
/// </summary>
public abstract class TransactionFactoryBase
{
    private readonly InAppPurchaserBase inAppPurchaser = null!;
    private readonly InAppPurchaseServiceBase service = null!;
    private readonly TrackServiceBase trackService = null!;
    private readonly InAppPurchaseSettings settings = null!;
    private readonly TaskDelayer? taskDelayer;
    /// <summary>
    /// Holds a retrier from just before its start until its callback runs; GetSaveRetryingCount and
    /// Dispose rely on that.
    /// </summary>
    private readonly List<RetryHelper<Result>> saveRetriers = [];

    protected TransactionFactoryBase(
        InAppPurchaserBase inAppPurchaser,
        InAppPurchaseServiceBase service,
        TrackServiceBase trackService,
        InAppPurchaseSettings inAppPurchaseSettings,
        TaskDelayer? taskDelayer)
    {
        var checks = new MultiPreconditions();
        checks.NotNull(inAppPurchaser, nameof(inAppPurchaser));
        checks.NotNull(service, nameof(service));
        checks.NotNull(trackService, nameof(trackService));
        checks.NotNull(inAppPurchaseSettings, nameof(inAppPurchaseSettings));
        // The fields are set together or not at all: one failed check leaves them null. The task
        // delayer is not checked, because it may be null.
        if (checks.IsSuccessful)
        {
            (this.inAppPurchaser, this.service, this.trackService) = (inAppPurchaser, service, trackService);
            (settings, this.taskDelayer) = (inAppPurchaseSettings, taskDelayer);
        }
    }

    /// <summary>Null for no request.</summary>
    public static PassthroughData? CreatePassthroughData(PurchaseRequest? request) => request is null
        ? null
        : new PassthroughData(request.RequestId, request.ProductId, request.StartTime, request.ReadOnlyMetadata, request.PurchasableItem);

    public abstract Transaction Create(TransactionData data, PassthroughData? passthroughData);

    public Transaction Create(TransactionData data, PurchaseRequest? request) => Create(data, CreatePassthroughData(request));

    /// <summary>
    /// Without a purchase there is no receipt to check, so TrySave reports such a record directly.
    /// </summary>
    public virtual TransactionData CreateCancelled(string? productId) => new(productId, TransactionState.Cancelled, null, null);

    public virtual TransactionData CreateUnknown(string? productId) => new(productId, TransactionState.Unknown, null, null);

    /// <summary>
    /// Goes through the longer overload, so an override of that one also serves failures without a
    /// purchase.
    /// </summary>
    public virtual TransactionData CreateFailed(string? productId, TransactionData.FailedData.ErrorType error, string? errorMessage) =>
        CreateFailed(productId, error, errorMessage, null);

    /// <param name="purchase">When the player has paid all the same.</param>
    public virtual TransactionData CreateFailed(
        string? productId, TransactionData.FailedData.ErrorType error, string? errorMessage, TransactionData.PurchaseData? purchase) =>
        new(productId, TransactionState.Failed, new TransactionData.FailedData(error, errorMessage), purchase);

    public virtual TransactionData CreateComplete(string? productId, string? transactionId, string? receiptData, string? date) =>
        new(productId, TransactionState.Completed, null, new TransactionData.PurchaseData(transactionId, receiptData, date));

    /// <summary>
    /// Built on CreateComplete, so an override of that method also shapes pending records; only the
    /// state differs.
    /// </summary>
    public virtual TransactionData CreatePending(string? productId, string? transactionId, string? receiptData, string? date) =>
        CreateComplete(productId, transactionId, receiptData, date) with { State = TransactionState.Pending };

    public virtual TransactionData CreatePendingApproval(string? productId, string? transactionId, string? receiptData, string? date) =>
        CreateComplete(productId, transactionId, receiptData, date) with { State = TransactionState.PendingApproval };

    /// <summary>Returns at once. The outcome reaches the purchaser.</summary>
    public virtual void Save(TransactionData transactionData, PassthroughData? passthroughData)
    {
        // Purchases of this store are reported just as they came, with no receipt check and no
        // retry.
        if (settings.Store == Store.Stripe)
        {
            Report(transactionData, passthroughData);
            return;
        }

        var retrier = new RetryHelper<Result>(
            () => TrySave(transactionData, passthroughData),
            settings.TransactionMaxRetries,
            settings.TransactionRetryInitialDelay,
            settings.TransactionRetryIntervalMultiplier,
            settings.TransactionMaxRetryDelay,
            Log<TransactionFactoryBase>.Instance,
            settings.ThreadDispatcher,
            taskDelayer);
        // Added before the start, because the callback may run as soon as the task ends. In the
        // other order the removal could come first and the retrier would stay counted.
        saveRetriers.Add(retrier);
        retrier.RunTask().Callback(saved =>
        {
            saveRetriers.Remove(retrier);
            // Result may be read only after a normal end; on a faulted or cancelled task it would
            // throw, so the order of the two tests matters.
            if (!saved.IsCompletedSuccessfully || !saved.Result.IsSuccessful)
            {
                GiveUp(saved, transactionData, passthroughData);
            }
        }).LogIfAnyErrors(Log<TransactionFactoryBase>.Instance, nameof(Save));
    }

    /// <summary>How many receipts the purchase service has not judged yet.</summary>
    public virtual int GetSaveRetryingCount() => saveRetriers.Count;

    public virtual void Dispose() => saveRetriers.ForEach(static retrier => retrier.Stop());

    /// <summary>
    /// One attempt, run anew by the retrier with the same record. Success ends the attempts,
    /// whatever the purchaser was told.
    /// </summary>
    private async Task<Result> TrySave(TransactionData transaction, PassthroughData? request)
    {
        Log<TransactionFactoryBase>.Info("Saving Transaction. transactionData={0}, request={1}", transaction.ForLog, request);
        // Only a pending or completed purchase has a receipt to judge. A cancelled one has no
        // purchase and goes straight to its event; one in PendingApproval has a purchase, but is
        // reported unchecked too.
        if (transaction.Purchase is null || transaction.State is not (TransactionState.Pending or TransactionState.Completed))
        {
            Report(transaction, request);
            return Result.Success();
        }

        var ids = $"request_id={request?.PurchaseRequestId} transaction_id={transaction.Purchase.TransactionId} product_id={transaction.SanitizedProductId}";
        // Counted for each attempt, so one purchase that needs three attempts gives three starts.
        Count(request, "purchase", "validation_started", transaction);
        var validation = service.CreateTransaction(transaction, request);
        // This only waits for the end. How the check ended is read from the validation task
        // itself, so that a fault and a cancellation each get their own branch.
        await validation.Callback(static _ => { });
        try
        {
            // The task wraps its failure in an AggregateException, so the inner one is passed on.
            // Result comes last, since reading it after a fault or cancellation would throw.
            return validation.IsFaulted ? Fault(validation.Exception!.InnerException!)
                : validation.IsCanceled ? Cancel()
                : Judge(validation.Result, transaction, request, ids);
        }
        catch (Exception exception)
        {
            // This also catches what a purchaser event raised within Judge throws. The error
            // returned below leaves the purchase open, so a later attempt can raise the same event
            // again.
            var message = "Error saving transaction, code=saving_transaction_failure " + ids;
            trackService.CountPurchase(new Taxonomy("save_transaction", "failed", transaction.SanitizedProductId, exception.Message), null);
            Log<TransactionFactoryBase>.Error(exception, message);
            inAppPurchaser.OnPurchaseWarningEvent(transaction, request, "Exception during saving transaction.");
            return Result.Error(null, message, e: exception);
        }

        // Not a final outcome: the purchaser gets a warning instead of a failure, and the error
        // result keeps the receipt in the retry loop.
        Result Fault(Exception exception)
        {
            var message = "Exception during validation, code=validating_transaction_exception, " + ids;
            Count(request, "save_transaction", "failed", transaction, exception.Message);
            Log<TransactionFactoryBase>.Warn(exception, message);
            inAppPurchaser.OnPurchaseWarningEvent(transaction, request, "Exception during validation.");
            return Result.Error(null, message, e: exception);
        }

        // Handled like a fault, but logged as information, since a cancelled check says nothing
        // about the receipt.
        Result Cancel()
        {
            var message = "Validate transaction canceled, code=validating_transaction_canceled " + ids;
            Count(request, "save_transaction", "canceled", transaction, "validate_transaction_canceled");
            Log<TransactionFactoryBase>.Info(message);
            inAppPurchaser.OnPurchaseWarningEvent(transaction, request, "Validation canceled.");
            return Result.Error(null, message);
        }
    }

    /// <summary>An error has the receipt sent again.</summary>
    private Result Judge(CreateTransactionResult answer, TransactionData transaction, PassthroughData? request, string ids)
    {
        // Purchase can't be null here, because TrySave has already reported records without one.
        var transactionId = transaction.Purchase!.TransactionId;
        switch (answer)
        {
            case CreateTransactionResult.Successful:
                // The value is the time since the request started, in place of the default 1, and
                // null when no request is known.
                Count(request, "purchase", "validation_success", transaction, transactionId, request?.MillsecondsSinceStartTime);
                Log<TransactionFactoryBase>.Info(
                    "Receipt validated transactionId={0}, RequestId={1}", transactionId, request?.PurchaseRequestId ?? "");
                // The state has to become Completed first: a record still Pending matches no case
                // in Report, and the purchaser would never hear of the success.
                Report(transaction.ToCompleted(), request);
                return Result.Success();
            case CreateTransactionResult.Pending:
                // Raised at each attempt that gets this answer, so the purchaser may hear it
                // several times before the outcome.
                inAppPurchaser.OnPurchasePendingEvent(transaction, request, willComplete: true);
                return Result.Error(null, "Validate Transaction Pending.");
            case CreateTransactionResult.InvalidTransaction:
                Count(request, "purchase", "validation_failed", transaction);
                Log<TransactionFactoryBase>.Info(
                    "Receipt validation failed. (this is likely a hacking attempt) transactionId={0}.", transactionId);
                const string Refusal = "Server receipt validation failed";
                // The failed record keeps the purchase, so the purchaser can still see which
                // transaction was refused.
                Report(
                    CreateFailed(transaction.ProductId, TransactionData.FailedData.ErrorType.ReceiptValidationError, Refusal, transaction.Purchase),
                    request);
                // Success although the purchase failed: the refusal is final, and an error would
                // send the same receipt again.
                return Result.Success();
            case CreateTransactionResult.NetworkFailure:
                var message = "Validate transaction failed, code=validating_transaction_failed, " + ids;
                // The service gave no verdict, so this is a warning and the receipt stays open.
                inAppPurchaser.OnPurchaseWarningEvent(transaction, request, "Validation failed.");
                Log<TransactionFactoryBase>.Warn(message);
                return Result.Error(null, message);
            default:
                // An answer not known here raises no event of its own; the purchaser hears of it
                // only if a later attempt settles it or GiveUp reports the failure.
                return Result.Error(null, "Unhandled Create Transaction Request.");
        }
    }

    /// <summary>
    /// Runs when the retrier ends without a success. The receipt was never judged, so the purchase
    /// goes along in the failed record.
    /// </summary>
    private void GiveUp(Task<Result> saved, TransactionData transaction, PassthroughData? request)
    {
        // The text goes both to the log and into the error message, so it is built from ForLog,
        // which hides the receipt. The fault and cancel tests come first because Result would
        // throw in those cases.
        var message = saved.IsFaulted ? $"Validate Transaction Retry Task has faulted. transactionData={transaction.ForLog}"
            : saved.IsCanceled ? $"Validate Transaction Retry Task was canceled. transactionData={transaction.ForLog}"
            : $"Validate Transaction Retry Task was unsuccessful. errorInfo={saved.Result.ErrorInfo}, transactionData={transaction.ForLog}";
        Log<TransactionFactoryBase>.Info(message);
        Report(
            CreateFailed(transaction.ProductId, TransactionData.FailedData.ErrorType.FinishRetryExceeded, message, transaction.Purchase), request);
    }

    private void Report(TransactionData? transaction, PassthroughData? request)
    {
        // Pending and null have no case and raise nothing; Judge raises the pending event itself.
        // An Unknown state is only logged, so the purchaser gets no event for it.
        switch (transaction?.State)
        {
            case TransactionState.Completed:
                inAppPurchaser.OnPurchaseCompletedEvent(transaction, request);
                break;
            case TransactionState.Cancelled:
                inAppPurchaser.OnPurchaseCancelledEvent(transaction, request);
                break;
            case TransactionState.Failed:
                inAppPurchaser.OnPurchaseFailedEvent(transaction, request);
                break;
            case TransactionState.PendingApproval:
                inAppPurchaser.OnPurchasePendingApprovalEvent(transaction, request);
                break;
            case TransactionState.Unknown:
                Log<TransactionFactoryBase>.Error("PostSave - Unknown TransactionState:{0}", transaction.ForLog);
                break;
        }
    }

    /// <summary>
    /// A missing request is counted under an empty request id rather than skipped.
    /// </summary>
    private void Count(PassthroughData? request, string kingdom, string phylum, TransactionData transaction, string? family = null, long? value = 1) =>
        trackService.CountPurchase(new Taxonomy(kingdom, phylum, transaction.SanitizedProductId, family), request?.PurchaseRequestId ?? "", value);
}
