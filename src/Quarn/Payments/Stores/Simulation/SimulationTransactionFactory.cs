/*
 * Builds what the simulated store hands on: Create wraps transaction data and its request in a
 * SimulationTransaction, and CreateSimulatorComplete makes the data of a purchase that is to be
 * held back.
 */
using Quarn.Core.QLogger;
using Quarn.Qdk.Services.Track;

namespace Quarn.Payments.IAP.Impl;

public sealed class SimulationTransactionFactory(
    InAppPurchaserBase inAppPurchaser, InAppPurchaseServiceBase service, TrackServiceBase trackService, InAppPurchaseSettings settings)
    : TransactionFactoryBase(inAppPurchaser, service, trackService, settings, null)
{
    public override Transaction Create(TransactionData data, PassthroughData? passthroughData)
    {
        Log<SimulationTransactionFactory>.Trace("Entered SimulationTransactionFactory.Create()");
        return new SimulationTransaction(data, passthroughData);
    }

    /// <summary>
    /// The state is Completed from the start; only the time in Simulator marks the purchase as held
    /// back.
    /// </summary>
    public TransactionData CreateSimulatorComplete(string? productId, string? transactionId, string? receiptData, string? date, DateTime delayedUntil) =>
        new(productId, Transaction.TransactionState.Completed, null, new TransactionData.PurchaseData(transactionId, receiptData, date)
        {
            Simulator = new TransactionData.PurchaseData.SimulatorData(delayedUntil),
        });
}
