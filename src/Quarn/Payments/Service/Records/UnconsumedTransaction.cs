namespace Quarn.Payments.IAP;

/// <summary>A purchase that was paid, and whose goods the player never got.</summary>
/// <param name="TransactionDate">As the service sent it.</param>
public readonly record struct UnconsumedTransaction(
    string TransactionId,
    string TransactionDate,
    string RequestId,
    DateTime RequestDate,
    string ProductId,
    IReadOnlyDictionary<string, object?> Metadata);
