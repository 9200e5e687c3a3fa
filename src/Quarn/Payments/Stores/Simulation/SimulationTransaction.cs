/*
 * Gives the simulated store its own transaction type, adding nothing to Transaction.
 */
namespace Quarn.Payments.IAP.Impl;

public sealed class SimulationTransaction(TransactionData data, PassthroughData? passthroughData) : Transaction(data, passthroughData);
