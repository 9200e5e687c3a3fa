namespace Spirefold;

/// <summary>What the purchase service knows about a payment.</summary>
/// <param name="Player">Who paid.</param>
/// <param name="TransactionId">As the platform's store names it.</param>
/// <param name="ProductId">What that store calls the product.</param>
/// <param name="Date">When it was paid, as the device told.</param>
/// <param name="IsGranted">The game server has given the goods.</param>
public sealed record SoldProduct(
    long Player, string TransactionId, string ProductId, string RequestId, string Date, string Store, bool IsGranted = false);
