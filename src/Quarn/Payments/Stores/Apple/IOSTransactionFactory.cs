/*
 * Turns transaction data and the optional passthrough data of its request into a
 * SimulationTransaction, while the base class receives the purchaser, the services, the settings
 * and null as its last argument.
 */
using Quarn.Core.QLogger;
using Quarn.Qdk.Services.Track;

namespace Quarn.Payments.IAP.Impl;

public sealed class IOSTransactionFactory(
    InAppPurchaserBase inAppPurchaser, InAppPurchaseServiceBase service, TrackServiceBase trackService, InAppPurchaseSettings settings)
    : TransactionFactoryBase(inAppPurchaser, service, trackService, settings, null)
{
    public override Transaction Create(TransactionData data, PassthroughData? passthroughData)
    {
        Log<IOSTransactionFactory>.Trace("Entered IOSTransactionFactory.Create()");
        return new SimulationTransaction(data, passthroughData);
    }
}
