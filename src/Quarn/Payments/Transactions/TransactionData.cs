using System.Globalization;
using Quarn.Core.Util;

namespace Quarn.Payments.IAP.Impl;

/// <summary>What the platform's store reported about one purchase. Its text holds the receipt: log <see cref="ForLog"/>.</summary>
public sealed record TransactionData(
    string? ProductId, Transaction.TransactionState State, TransactionData.FailedData? Failed, TransactionData.PurchaseData? Purchase)
{
    private const string Hidden = "***";

    /// <summary>The product id as statistics name it.</summary>
    public string? SanitizedProductId => Transaction.GetSanitizedProductId(ProductId);

    /// <summary>The same without what proves the payment.</summary>
    public TransactionData ForLog => Purchase is null ? this : this with
    {
        Purchase = Purchase with
        {
            ReceiptData = Hidden,
            GooglePlay = Purchase.GooglePlay is null ? null : Purchase.GooglePlay with { Signature = Hidden, PurchaseToken = Hidden },
        },
    };

    /// <summary>The purchase service has accepted the receipt.</summary>
    public TransactionData ToCompleted() =>
        State == Transaction.TransactionState.Completed || Purchase is null ? this : this with { State = Transaction.TransactionState.Completed };

    public override string ToString() =>
        $"SanitizedProductId: {SanitizedProductId}, ProductId: {ProductId}, State: {State}, Failed: {Failed}, Complete: {Purchase}, SanitizedProductId: {SanitizedProductId}";

    public sealed record FailedData(FailedData.ErrorType Error, string? ErrorMessage)
    {
        public enum ErrorType
        {
            NotInitialized = -1000,
            RiskScreenFailed = -3000,
            PrePurchaseAuthFailed = -3001,
            PurchaseAlreadyInProgress = -3100,
            ReceiptValidationError = -4000,
            PurchaseError = -5000,
            FinishRetryExceeded = -6000,
            StripeAuthenticationError = -7001,
            StripeKeyNotFound = -7002,
            InvalidWebRequest = -7003,
            InvalidWebResponse = -7004,
            StripeJsError = -7005,
            StripePurchaseFailed = -7006,
        }

        /// <summary>The game's name of the same code; one that neither knows throws.</summary>
        public PurchaseFailedEventArgs.ErrorType EventArgErrorType() => Enum.IsDefined(Error)
            ? (PurchaseFailedEventArgs.ErrorType)Error
            : throw new ArgumentOutOfRangeException(nameof(Error), Error, null);

        public override string ToString() => $"Error: {Error}, ErrorMessage: {ErrorMessage}";
    }

    /// <param name="TransactionId">The store's own.</param>
    /// <param name="Date">As the store's adapter writes it.</param>
    public sealed record PurchaseData(string? TransactionId, string? ReceiptData, string? Date)
    {
        public AmazonData? Amazon { get; init; }

        public GooglePlayData? GooglePlay { get; init; }

        public SimulatorData? Simulator { get; init; }

        public override string ToString() =>
            $"TransactionId: {TransactionId}, ReceiptData: {ReceiptData}, Date: {Date}, Amazon: {Amazon}, GooglePlay: {GooglePlay}, Simulator: {Simulator}";

        public sealed record AmazonData(string? UserId, bool Sandbox)
        {
            public override string ToString() => $"UserId: {UserId}, Sandbox: {Sandbox}";
        }

        /// <param name="PurchaseTime">Milliseconds since 1970.</param>
        public sealed record GooglePlayData(string? Signature, string? PackageName, long PurchaseTime, string? PurchaseToken)
        {
            public override string ToString() => string.Create(
                CultureInfo.InvariantCulture,
                $"Signature: {Signature}, PackageName: {PackageName}, PurchaseTime: {PurchaseTime}, PurchaseToken: {PurchaseToken}");
        }

        /// <param name="DelayedUntil">The service holds the purchase back until then, in UTC.</param>
        public sealed record SimulatorData(DateTime DelayedUntil)
        {
            public override string ToString() => "DelayedUntil: " + InAppPurchaseServiceBase.FormatDateTime(DelayedUntil);
        }
    }
}
