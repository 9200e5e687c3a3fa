using System.Globalization;
using Quarn.Core.Util;
using Quarn.Ferrow.PaymentsValidation;
using Quarn.Qdk.Services.Common;

namespace Spirefold;

/// <summary>Tells the game server which payments are real. It reads the ledger itself: a call would wait for the one that asks.</summary>
internal sealed class LocalPaymentsValidation(PurchaseLedger ledger) : PaymentsValidationPackageBase
{
    public override PaymentsValidationServiceBase Service { get; } = new Receipts(ledger);

    public override void Dispose()
    {
    }

    private sealed class Receipts(PurchaseLedger ledger) : PaymentsValidationServiceBase
    {
        /// <summary>One whose goods were granted counts as none.</summary>
        public override Task<ValidationResult> ValidateReceipt(Pid pid, string? transactionId) => Task.FromResult(
            ledger.Find(transactionId) is { IsGranted: false } sold
                ? new ValidationResult(sold.ProductId, sold.TransactionId, "", sold.Player.ToString(CultureInfo.InvariantCulture), sold.Date, "")
                : new ValidationResult(new ErrorInfo<ValidationError>(ValidationError.NotFound)));

        public override Task<HistoryResult> GetTransactionHistory(Pid pid, int maxEntries) => Task.FromResult(
            new HistoryResult([.. ledger.FindAll(pid).Take(maxEntries).Select(static sold => new TransactionEntry
            {
                transation_identifier = sold.TransactionId,
                product_id = sold.ProductId,
                transaction_date = sold.Date,
                status = sold.IsGranted ? "granted" : "paid",
            })]));
    }
}
