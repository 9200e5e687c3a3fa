using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class CheatLootPackCount : Transaction
{
    [ProtoMember(1)] public string? LootPackId { get; set; }
    [ProtoMember(2)] public int Count { get; set; }

    public override Task<TransactionResult> ProcessAsync(OperationContext context)
    {
        context.TransactionContext.EnsureProtoDBIsLoadedOrThrow();
        context.TransactionContext.EnsureCheatsAllowedOrThrow();
        if (context.TransactionContext.ProtoDB.GetDataByTypeAndId<ProtoLootPack>(LootPackId ?? "") is null)
        {
            return TaskifyResult(TransactionResultType.UnknownProtoDataID);
        }

        if (Count < 0)
        {
            return TaskifyResult(TransactionResultType.InvalidQuantity);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        var blob = context.BlobContext.GetPrimaryPlayerBlobOrThrow();
        blob.LootPacks[LootPackId!] = Count;
        blob.IsDirty = true;
        return TaskifyResult(TransactionResultType.Success);
    }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Major);

    public override string ToString() => new TransactionStringBuilder(this).Append(LootPackId).Append(Count).ToString();
}
