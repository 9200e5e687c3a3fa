using Quarn.Core.QLogger;
using Quarn.Payments.IAP;

namespace Quarn.Metrics.UserAcquisition;

/// <summary>A purchase in the store's words, and in the tracker's.</summary>
internal static class PurchaseReport
{
    /// <summary>Stands for a currency that the store doesn't tell.</summary>
    private const string NoCurrency = "XXX";

    public static void Send(UATrackerBase tracker, PurchaseCompleteEventArgs purchase)
    {
        if (purchase.PurchaseRequestInfo?.PurchasableItem is not { } item)
        {
            Log<UATracker>.Error("BrevickPayments - Unable to track purchase with UA due to missing information about the item purchased.");
            return;
        }

        var (currency, price) = ToKnown(item.Currency, (double)item.PriceAmount, (double)(item.CatalogInfo?.UsdAmount ?? 0));
        tracker.TrackPurchase(currency, price, new TransactionInfo(purchase.TransactionId, purchase.ReceiptData, purchase.GooglePlay?.Signature ?? "", purchase.ProductId));
    }

    /// <summary>In dollars where the currency is unknown.</summary>
    public static (string? Currency, double Price) ToKnown(string? currency, double price, double dollars) =>
        string.Equals(currency, NoCurrency, StringComparison.OrdinalIgnoreCase) ? ("USD", dollars) : (currency, price);
}
