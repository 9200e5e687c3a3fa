namespace Spirefold;

/// <summary>What the platform's store knows about a payment.</summary>
/// <param name="UserHash">Who bought: what the game handed over with the order. Null where the store keeps no such thing.</param>
public sealed record StoreSale(string? UserHash);
