/*
 * Builds Google Play transactions and the data behind a completed one. CreateGooglePlayComplete
 * packs the receipt and the Google values into a TransactionData, and Create wraps such data in a
 * GooglePlayTransaction, which exposes those values.
 */
using Quarn.Core.QLogger;
using Quarn.Qdk.Services.Track;

namespace Quarn.Payments.IAP.Impl;

public sealed class GooglePlayTransactionFactory(
    InAppPurchaserBase inAppPurchaser, InAppPurchaseServiceBase service, TrackServiceBase trackService, InAppPurchaseSettings settings)
    : TransactionFactoryBase(inAppPurchaser, service, trackService, settings, null)
{
    public override Transaction Create(TransactionData data, PassthroughData? passthroughData)
    {
        Log<GooglePlayTransactionFactory>.Trace("Entered GooglePlayTransactionFactory.Create()");
        return new GooglePlayTransaction(data, passthroughData);
    }

    /// <summary>
    /// The Google values go into the separate GooglePlay part. GooglePlayStore.FinishPurchase
    /// refuses data without that part, as it takes the purchase token from there.
    /// </summary>
    public TransactionData CreateGooglePlayComplete(
        string? productId,
        string? transactionId,
        string? receiptData,
        string? date,
        string? signature,
        string? packageName,
        long purchaseTime,
        string? purchaseToken) =>
        new(productId, Transaction.TransactionState.Completed, null, new TransactionData.PurchaseData(transactionId, receiptData, date)
        {
            GooglePlay = new TransactionData.PurchaseData.GooglePlayData(signature, packageName, purchaseTime, purchaseToken),
        });
}
