namespace Spirefold;

/// <summary>What a device claims to have paid.</summary>
/// <param name="Store">The platform's store by its name.</param>
/// <param name="Receipt">As that store gave it; some give none.</param>
/// <param name="Proof">The store's signature of the receipt, or the buyer's name there.</param>
public sealed record StoreReceipt(string Store, string ProductId, string TransactionId, string Receipt, string Proof);
