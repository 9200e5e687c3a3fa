using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Ferrow.PaymentsValidation;

/// <summary>Asks the purchase service about purchases for real money. Only trusted game logic may.</summary>
public abstract class PaymentsValidationServiceBase
{
    public enum ValidationError
    {
        NotFound = -100,
        NoProductId = -101,
    }

    public abstract Task<ValidationResult> ValidateReceipt(Pid pid, string? transactionId);

    public abstract Task<HistoryResult> GetTransactionHistory(Pid pid, int maxEntries);

    public sealed class ValidationResult : Result<ValidationError>
    {
        public ValidationResult(
            string productID, string transactionID, string gameID, string playerID, string transactionDate, string customAttributes)
        {
            this.productID = productID;
            this.transactionID = transactionID;
            this.gameID = gameID;
            this.playerID = playerID;
            this.transactionDate = transactionDate;
            this.customAttributes = customAttributes;
        }

        public ValidationResult(string productID)
            : this(productID, "", "", "", "", "")
        {
        }

        public ValidationResult(ErrorInfo<ValidationError> errorInfo)
            : base(errorInfo)
        {
        }

        public string? productID { get; }
        public string? transactionID { get; }
        public string? gameID { get; }
        public string? playerID { get; }
        public string? transactionDate { get; }
        public string? customAttributes { get; }
    }

    /// <summary>A line of the history; what the service does not tell is empty.</summary>
    public sealed record TransactionEntry
    {
        public string transation_identifier { get; init; } = "";
        public string product_id { get; init; } = "";
        public string transaction_date { get; init; } = "";
        public string status { get; init; } = "";

        /// <summary>With its currency.</summary>
        public string amount { get; init; } = "";
    }

    public sealed class HistoryResult : Result<ValidationError>
    {
        public HistoryResult(List<TransactionEntry> transactions) => this.transactions = transactions;

        public HistoryResult(ErrorInfo<ValidationError> errorInfo)
            : base(errorInfo)
        {
        }

        public List<TransactionEntry> transactions { get; } = [];
    }
}
