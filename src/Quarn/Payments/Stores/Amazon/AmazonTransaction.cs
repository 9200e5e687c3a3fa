/*
 * Reads user id and sandbox flag from the purchase data; without Amazon data they are null and
 * false.
 */
namespace Quarn.Payments.IAP.Impl;

public sealed class AmazonTransaction(TransactionData data, PassthroughData? passthroughData) : Transaction(data, passthroughData)
{
    public string? UserId { get; } = data.Purchase?.Amazon?.UserId;

    public bool Sandbox { get; } = data.Purchase?.Amazon?.Sandbox == true;
}
