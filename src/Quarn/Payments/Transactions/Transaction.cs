/*
 * Joins one record of what the store reported with the request behind it, and offers both as flat
 * properties. State, ids, receipt and error are read from Data at each access, request values from
 * PassthoughData; a missing purchase or request gives an empty string, null or an empty dictionary
 * instead of an exception. Both halves are fixed at construction, so a new state needs a new
 * object, and only RetryCount can be set later.
 */
using Quarn.Core.QLogger;
using Quarn.Payments.IAP.Impl;

namespace Quarn.Payments.IAP;

/// <summary>A purchase in the platform's store, with the request that it belongs to.</summary>
public class Transaction(TransactionData data, PassthroughData? passthroughData) : IEquatable<Transaction>
{
    private const int MaxSanitizedLength = 45;

    public enum TransactionState
    {
        Unknown = 0,
        Failed = 1,
        Pending = 2,
        PendingApproval = 3,
        Cancelled = 4,
        Completed = 5,
    }

    /// <summary>
    /// Error casts the store's code to this enum, so these numbers must stay equal to those of
    /// TransactionData.FailedData.ErrorType. -5000 comes out as PurchaseError, while -7001 has no
    /// member here and gives null.
    /// </summary>
    public enum TransactionError
    {
        NotInitialized = -1000,
        RiskScreenFailed = -3000,
        PurchaseAlreadyInProgress = -3100,
        ReceiptValidationError = -4000,
        PurchaseError = -5000,
        FinishRetryExceeded = -6000,
    }

    public TransactionData Data { get; } = data;

    /// <summary>Null when no request is known.</summary>
    public PassthroughData? PassthoughData { get; } = passthroughData;

    public int RetryCount { get; set; }

    public string RequestId => PassthoughData?.PurchaseRequestId ?? "";

    public PurchasableItem? PurchasableItem => PassthoughData?.PurchasableItem;

    public string? ProductId => Data.ProductId;

    public string? SanitizedProductId => Data.SanitizedProductId;

    public string TransactionId => Data.Purchase?.TransactionId ?? "";

    public string ReceiptData => Data.Purchase?.ReceiptData ?? "";

    public string Date => Data.Purchase?.Date ?? "";

    public TransactionState State => Data.State;

    /// <summary>A copy.</summary>
    public Dictionary<string, object?> Metadata => PassthoughData is null ? [] : new(PassthoughData.Metadata);

    /// <summary>Null also for errors of web stores.</summary>
    public TransactionError? Error => Data.Failed?.Error switch
    {
        TransactionData.FailedData.ErrorType.PrePurchaseAuthFailed => TransactionError.RiskScreenFailed,
        { } error when Enum.IsDefined((TransactionError)error) => (TransactionError)error,
        _ => null,
    };

    public string ErrorMessage => Data.Failed?.ErrorMessage ?? "";

    public string RecoveryMessage => "";

    /// <summary>The parts of the id between dots in reverse order, and not too long.</summary>
    public static string? GetSanitizedProductId(string? productId)
    {
        if (productId is null)
        {
            return null;
        }

        // The id com.example.gems becomes gems.example.com.
        var reversed = string.Join('.', productId.Split('.').Reverse());
        // The cut takes the end of the reversed text: of 50 characters the first 45 stay, so the
        // last parts of the id survive and its beginning is lost.
        return reversed.Length > MaxSanitizedLength ? reversed[..MaxSanitizedLength] : reversed;
    }

    /// <summary>Changes nothing: the request is given at the beginning.</summary>
    public void SetPurchaseRequest(PurchaseRequest request)
    {
        Log<Transaction>.Trace("Entered Transaction.SetPurchaseRequest() request = {0}", request);
        Log<Transaction>.Warn("Transaction is no longer Mutable. SetPurchaseRequest is no Obsolete.");
    }

    /// <summary>
    /// The store's transaction id alone decides, so two records of one purchase in different states
    /// are equal. GetHashCode has to use the same value.
    /// </summary>
    public bool Equals(Transaction? other) => other is not null && TransactionId == other.TransactionId;

    public override bool Equals(object? obj) => Equals(obj as Transaction);

    public override int GetHashCode() => TransactionId.GetHashCode();

    public override string ToString() =>
        $"[RequestId={RequestId}, PurchasableItem={PurchasableItem}, ProductId={ProductId}, TransactionId={TransactionId}, State={State}]";
}
