using System.Globalization;
using Quarn.Core.ErrorHandling;
using Quarn.Core.Net;
using Quarn.Core.Tasks;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Ferrow.PaymentsValidation;

/// <summary>Asks over HTTP.</summary>
public sealed class PaymentsValidationService : PaymentsValidationServiceBase
{
    private const int MaxEntriesPerPage = 100;

    private readonly ServiceClientBase serviceClient = null!;
    private readonly ServicesSettings settings = null!;

    public PaymentsValidationService(ServiceClientBase serviceClient, ServicesSettings settings)
    {
        var checks = new MultiPreconditions();
        checks.NotNull(serviceClient, nameof(serviceClient));
        checks.NotNull(settings, nameof(settings));
        if (checks.IsSuccessful)
        {
            (this.serviceClient, this.settings) = (serviceClient, settings);
        }
    }

    public override Task<ValidationResult> ValidateReceipt(Pid pid, string? transactionId)
    {
        // It comes from the player's side, and must not lead to another place.
        var segment = Uri.EscapeDataString(transactionId ?? "");
        if (segment is "" or "." or "..")
        {
            return Task.FromResult(new ValidationResult(new ErrorInfo<ValidationError>(ValidationError.NotFound)));
        }

        return serviceClient.RequestJson("/iap/v3/transactions/" + segment, WebMethod.Get).CallbackOrForwardErrors(static ended =>
        {
            if (!ended.Result.IsSuccessful)
            {
                return new ValidationResult(new ErrorInfo<ValidationError>(ValidationError.NotFound));
            }

            var receipt = ended.Result.ResponseValue;
            return receipt.ContainsKey("product_id")
                ? new ValidationResult(
                    Read("product_id"), Read("transaction_id"), Read("game_id"), Read("player_id"), Read("transaction_date"), Read("custom_attributes"))
                : new ValidationResult(new ErrorInfo<ValidationError>(ValidationError.NoProductId));

            string Read(string key) => receipt.GetString(key, "")!;
        });
    }

    public override Task<HistoryResult> GetTransactionHistory(Pid pid, int maxEntries)
    {
        var path = string.Create(
            CultureInfo.InvariantCulture,
            $"/iap/admin/apps/{settings.QuarnAppId}/transactions?qid={pid}&per_page={Math.Min(maxEntries, MaxEntriesPerPage)}");
        return serviceClient.RequestJson(path, WebMethod.Get).CallbackOrForwardErrors(static ended => ended.Result.IsSuccessful
            ? new HistoryResult([.. (ended.Result.ResponseValue.GetObject("transaction_history") as IList<object?> ?? []).Select(
                static entry => ReadEntry((IDictionary<string, object?>)entry!))])
            : new HistoryResult(new ErrorInfo<ValidationError>(ValidationError.NotFound)));
    }

    private static TransactionEntry ReadEntry(IDictionary<string, object?> entry) => new()
    {
        transation_identifier = entry.GetOrDefault("transaction_identifier", "")!,
        transaction_date = entry.GetOrDefault("transaction_date", "")!,
        status = entry.GetOrDefault("status", "")!,
        product_id = entry.GetOrDefault("product_id", "")!,
        amount = ReadAmount(entry.GetDictionaryOrDefault("amount")),
    };

    private static string ReadAmount(IDictionary<string, object?> price) =>
        price.GetDictionaryOrDefault("amount").GetObject("value") is (long or double) and var value
        && price.GetDictionaryOrDefault("currency").GetObject("currencyCode") is string currency
            ? string.Create(CultureInfo.InvariantCulture, $"{ConvertInvariant.ToSingle(value)} {currency}")
            : "";
}
