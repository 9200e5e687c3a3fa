using Quarn.Core.QLogger;
using Quarn.Core.Tasks;
using Quarn.Core.Util;
using Quarn.Payments.IAP;
using Transaction = TransactionSystem.Transaction;

namespace Spirefold;

/// <summary>
/// The game's side of a purchase for real money. Each outcome comes back to the request that waits for it. What was paid in an earlier run
/// of the game is granted as soon as the store tells of it.
/// </summary>
public sealed partial class InAppPurchaseManager
{
    public const string MetaDataKeyStoreEntryId = "store_entry_id";
    public const string MetaDataKeyPlayerId = "player_id";

    private readonly Dictionary<string, TaskCompletionSource<Result<PaymentSuccessful, PurchaseFailed>>> inflightPurchases = [];

    public InAppPurchaseManager(InAppPurchaserBase inAppPurchaser)
    {
        ArgumentNullException.ThrowIfNull(inAppPurchaser);
        InAppPurchaser = inAppPurchaser;
        InAppPurchaser.PurchaseCompleted += HandlePurchaseCompleted;
    }

    /// <summary>Why nothing was bought.</summary>
    public enum PurchaseFailed
    {
        /// <summary>Not for sale, or the game server does not answer. Nothing was paid.</summary>
        Unknown = 0,
        Failed = 1,

        /// <summary>Paid or about to be, and not confirmed yet: the goods come later, by themselves.</summary>
        PendingApproval = 2,
        Cancelled = 3,
        Blocked = 4,
    }

    public InAppPurchaserBase InAppPurchaser { get; }

    public ITimeContext? TimeContext { get; private set; }

    public ClientTransactionProcessor? ClientTransactionProcessor { get; private set; }

    public LocalPlayerInfo? LocalPlayerInfo { get; private set; }

    /// <summary>The store's name, which travels with each grant.</summary>
    public Func<string> GetActiveStoreName { get; init; } = static () => ActiveStoreHelper.GetActiveStoreName(ClientPackages.Instance.Payments.Settings);

    private PlayerBlob Blob => ClientTransactionProcessor!.PrimaryPlayerBlob;

    public void Initialize(ITimeContext timeContext, ClientTransactionProcessor transactionProcessor, LocalPlayerInfo localPlayerInfo)
    {
        ArgumentNullException.ThrowIfNull(timeContext);
        ArgumentNullException.ThrowIfNull(transactionProcessor);
        ArgumentNullException.ThrowIfNull(localPlayerInfo);
        (TimeContext, ClientTransactionProcessor, LocalPlayerInfo) = (timeContext, transactionProcessor, localPlayerInfo);
        InAppPurchaser.PurchaseWarningOccurred += HandlePurchaseWarningOccurred;
        InAppPurchaser.PurchaseFailed += HandlePurchaseFailed;
        InAppPurchaser.PurchaseCancelled += HandlePurchaseCancelled;
        InAppPurchaser.PurchasePending += HandlePurchasePending;
        InAppPurchaser.PurchasePendingApprovalOccurred += HandlePurchasePendingApproval;
        Blob.LoadState.Changed += CheckBlobLoaded;
        CheckBlobLoaded(null, null);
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
    public async Task<Result<PaymentSuccessful, PurchaseFailed>> PurchaseItem(ProtoStoreEntry storeEntry)
    {
        if (storeEntry.CostCase != ProtoStoreEntry.CostOneofCase.InAppPurchase)
        {
            return Failed(PurchaseFailed.Unknown);
        }

        if (!Blob.ProtoDB.GetSetting(Settings.FfIap))
        {
            Log<InAppPurchaseManager>.Error("IAP Purchase failed due to IAP disabled");
            return Failed(PurchaseFailed.Unknown);
        }

        if (Blob.ArePaymentsBlocked.Value)
        {
            return Failed(PurchaseFailed.Blocked);
        }

        if (FindItem(storeEntry) is not { } item)
        {
            Log<InAppPurchaseManager>.Error(
                "IAP Purchase failed to find iap item _inAppPurchaser.PurchasableItemsByProductId={0}", GetFullProductId(storeEntry));
            return Failed(PurchaseFailed.Unknown);
        }

        var request = new PurchaseRequest(item, new Dictionary<string, object?>
        {
            [MetaDataKeyStoreEntryId] = storeEntry.id,
            [MetaDataKeyPlayerId] = LocalPlayerInfo!.Pid.Value.Value,
        });
        if (!await RecordIntent(storeEntry, request.RequestId) || ClientTransactionProcessor!.HasEnded)
        {
            return Failed(PurchaseFailed.Unknown);
        }

        var outcome = inflightPurchases[request.RequestId] = new TaskCompletionSource<Result<PaymentSuccessful, PurchaseFailed>>();
        _ = Buy(request);
        return await outcome.Task;
    }

    private static Result<PaymentSuccessful, PurchaseFailed> Failed(PurchaseFailed reason) => Result<PaymentSuccessful, PurchaseFailed>.Error(reason);

    /// <summary>The server must know what the player wants to buy before he pays.</summary>
    private async Task<bool> RecordIntent(ProtoStoreEntry storeEntry, string requestId)
    {
        var intent = new PurchaseIntentRecord(TimeContext!.UtcNow, storeEntry.id, requestId);
        await ClientTransactionProcessor!.CommitAsync(intent);
        return await IsAgreed(intent, () => Blob.PurchaseIntents.Any(i => i.RequestId.Value == requestId));
    }

    private async Task Buy(PurchaseRequest request)
    {
        var purchase = InAppPurchaser.Purchase(request);
        await purchase.Callback(static _ => { });
        Log<InAppPurchaseManager>.Info("IAP Purchase taskStatus={0} requestId={1}", purchase.Status, request.RequestId);
        if (purchase.IsFaulted)
        {
            // Or the store would stay busy for ever.
            Log<InAppPurchaseManager>.Error(purchase.Exception.InnerException, "Purchase {0} could not be made.", request.RequestId);
            End(request.RequestId, Failed(PurchaseFailed.Failed));
        }
    }

    /// <summary>Synchronizes, and tells whether the server has the transaction's effect now, whichever synchronization took it there.</summary>
    private async Task<bool> IsAgreed(Transaction transaction, Func<bool> hasEffect)
    {
        var sync = await ClientTransactionProcessor!.SynchronizeAsync();
        return sync.GetTransactionResult(transaction) is { } result
            ? result.ResultType == TransactionResultType.Success
            : sync.GetLastPush().ResultType is PushResultType.NoLocalChanges or PushResultType.PushedAllChanges && hasEffect();
    }

    private bool End(string requestId, Result<PaymentSuccessful, PurchaseFailed> outcome) =>
        inflightPurchases.Remove(requestId, out var waiting) && waiting.TrySetResult(outcome);

    /// <summary>A payment that the purchase service has confirmed.</summary>
    /// <param name="IapProductId">What the store calls the product.</param>
    /// <param name="FinalizeGrant">Lets the store sell the product again; only when the goods are granted for good.</param>
    public sealed record PaymentSuccessful(
        string StoreEntryId, string IapProductId, PurchaseStoreEntry.InAppPurchaseInfo PurchaseInfo, Action FinalizeGrant);
}
