using Quarn.Core.ProtoBuf;
using Quarn.Core.QLogger;

namespace TransactionSystem;

/// <summary>
/// Notes a purchase for real money before the app store answers, so that one completed later still finds its entry.
/// </summary>
[ProtoContract]
public sealed partial class PurchaseIntentRecord : TimeBasedTransaction
{
    private const int MaxIntents = 10;

    public PurchaseIntentRecord()
    {
    }

    public PurchaseIntentRecord(DateTimeOffset timestamp, string? storeEntryId, string? requestId)
        : base(timestamp) => (StoreEntryId, RequestId) = (storeEntryId, requestId);

    [ProtoMember(3)] public string? StoreEntryId { get; set; }
    [ProtoMember(4)] public string? RequestId { get; set; }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Major, Timestamp);

    public override string ToString() => new TransactionStringBuilder(this).Append(StoreEntryId).Append(RequestId).Append(Timestamp).ToString();

    protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        var log = context.OperationLog;
        log.AppendLine(LogLevel.Trace, $"ProcessWithTimestampAsync PurchaseIntentRecord {StoreEntryId} starting");
        var blob = context.BlobContext.GetPrimaryPlayerBlobOrThrow();
        var entry = context.TransactionContext.ProtoDB.GetDataByTypeAndId<ProtoStoreEntry>(StoreEntryId ?? "");
        if (entry?.CostCase != ProtoStoreEntry.CostOneofCase.InAppPurchase)
        {
            var reason = entry is null ? "Unable to find ProtoStoreEntry." : "Only functional on InAppPurchase.";
            log.AppendLine(LogLevel.Error, $"PurchaseIntentRecord {StoreEntryId} is invalid. {reason}");
            return TaskifyResult(TransactionResultType.InvalidPurchase);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        log.AppendLine(LogLevel.Trace, $"ProcessWithTimestampAsync PurchaseIntentRecord {StoreEntryId} valid, applying to blob");
        blob.PurchaseIntents.Add(new PurchaseIntent(Timestamp, StoreEntryId, entry.CostIapProductCode, RequestId));
        while (blob.PurchaseIntents.Count > MaxIntents)
        {
            blob.PurchaseIntents.RemoveAt(0);
        }

        blob.IsDirty = true;
        log.AppendLine(LogLevel.Trace, $"ProcessWithTimestampAsync PurchaseIntentRecord {StoreEntryId} applied");
        return TaskifyResult(TransactionResultType.Success);
    }
}
