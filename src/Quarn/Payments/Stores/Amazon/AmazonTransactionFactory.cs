/*
 * Builds Amazon transactions in two steps. CreateAmazonComplete packs a successful purchase into
 * transaction data, and Create wraps such data in an AmazonTransaction, which reads the Amazon
 * values back out.
 */
using Quarn.Core.QLogger;
using Quarn.Qdk.Services.Track;

namespace Quarn.Payments.IAP.Impl;

public sealed class AmazonTransactionFactory(
    InAppPurchaserBase inAppPurchaser, InAppPurchaseServiceBase service, TrackServiceBase trackService, InAppPurchaseSettings settings)
    : TransactionFactoryBase(inAppPurchaser, service, trackService, settings, null)
{
    public override Transaction Create(TransactionData data, PassthroughData? passthroughData)
    {
        Log<AmazonTransactionFactory>.Trace("Entered AmazonTransactionFactory.Create()");
        return new AmazonTransaction(data, passthroughData);
    }

    /// <summary>
    /// The Amazon part must be set here: without it AmazonTransaction would report no user and a
    /// false sandbox flag.
    /// </summary>
    public TransactionData CreateAmazonComplete(
        string? productId, string? transactionId, string? receiptData, string? date, string? userId, bool sandbox) =>
        new(productId, Transaction.TransactionState.Completed, null, new TransactionData.PurchaseData(transactionId, receiptData, date)
        {
            Amazon = new TransactionData.PurchaseData.AmazonData(userId, sandbox),
        });
}
