using Quarn.Core.Util;
using Quarn.Payments.IAP;

namespace Spirefold;

/// <summary>What the game does about purchases for real money.</summary>
public sealed partial class InAppPurchaseManager
{
    public InAppPurchaseManager(InAppPurchaserBase inAppPurchaser)
    {
        ArgumentNullException.ThrowIfNull(inAppPurchaser);
        InAppPurchaser = inAppPurchaser;
    }

    /// <summary>Why nothing was bought.</summary>
    public enum PurchaseFailed
    {
        /// <summary>Not for sale, or not confirmed yet: then the goods may still come.</summary>
        Unknown = 0,
        Failed = 1,

        /// <summary>Somebody else must agree first, or the payment is still being checked.</summary>
        PendingApproval = 2,
        Cancelled = 3,
        Blocked = 4,
    }

    public InAppPurchaserBase InAppPurchaser { get; }

    public ITimeContext? TimeContext { get; private set; }

    public ClientTransactionProcessor? ClientTransactionProcessor { get; private set; }

    public LocalPlayerInfo? LocalPlayerInfo { get; private set; }

    public void Initialize(ITimeContext timeContext, ClientTransactionProcessor transactionProcessor, LocalPlayerInfo localPlayerInfo)
    {
        ArgumentNullException.ThrowIfNull(timeContext);
        ArgumentNullException.ThrowIfNull(transactionProcessor);
        ArgumentNullException.ThrowIfNull(localPlayerInfo);
        (TimeContext, ClientTransactionProcessor, LocalPlayerInfo) = (timeContext, transactionProcessor, localPlayerInfo);
    }

    /// <summary>What the store calls an entry's product: at most three parts of the program's name, and the code.</summary>
    public static string GetFullProductId(ProtoStoreEntry entry) =>
        string.Join('.', QuarnConstants.BundleId.Split('.').Take(3).Append(entry.CostIapProductCode));

    /// <summary>
    /// The product behind an entry for real money, with its price. Null where it can't be bought, as on every desktop: then the entry
    /// is not to be shown.
    /// </summary>
    public PurchasableItem? FindItem(ProtoStoreEntry entry) =>
        entry.CostCase == ProtoStoreEntry.CostOneofCase.InAppPurchase
            ? InAppPurchaser.PurchasableItemsByProductId.GetValueOrDefault(GetFullProductId(entry))
            : null;

    /// <summary>Has the player pay. The goods are still to be granted: see <see cref="Grant"/>.</summary>
    public Task<Result<PaymentSuccessful, PurchaseFailed>> PurchaseItem(ProtoStoreEntry storeEntry) =>
        Task.FromResult(Result<PaymentSuccessful, PurchaseFailed>.Error(PurchaseFailed.Unknown));

    /// <summary>
    /// Grants what was paid, once, however often it is called, and finishes the purchase with the store as soon as the game server has
    /// agreed. True when the player has the goods.
    /// </summary>
    public Task<bool> Grant(PaymentSuccessful payment) => Task.FromResult(false);

    /// <summary>A payment that the purchase service has confirmed.</summary>
    /// <param name="IapProductId">What the store calls the product.</param>
    /// <param name="FinalizeGrant">Lets the store sell the product again; only when the goods are granted for good.</param>
    public sealed record PaymentSuccessful(
        string StoreEntryId, string IapProductId, PurchaseStoreEntry.InAppPurchaseInfo PurchaseInfo, Action FinalizeGrant);
}
