using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Ferrow.PaymentsValidation;

/// <summary>Asks the purchase service about a purchase for real money.</summary>
public abstract class PaymentsValidationServiceBase
{
    public enum ValidationError
    {
        NotFound = -100,
        NoProductId = -101,
    }

    public abstract Task<ValidationResult> ValidateReceipt(Pid pid, string? transactionId);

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
}
