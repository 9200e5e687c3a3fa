namespace Spirefold;

/// <summary>How a purchase ended.</summary>
public sealed record StoreEntryPurchaseResult(StoreEntryPurchaseResult.ResultType Result)
{
    public enum ResultType
    {
        Success = 0,

        /// <summary>There is no such entry, the player can't pay it, or the payment failed.</summary>
        Failed = 1,

        /// <summary>By the player, in the shop for real money.</summary>
        Cancelled = 2,
    }
}
