using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class CheatModifyGoldCap : Transaction
{
    public CheatModifyGoldCap()
    {
    }

    public CheatModifyGoldCap(bool enable) => Enable = enable;

    [ProtoMember(2)] public bool Enable { get; set; }

    public override Task<TransactionResult> ProcessAsync(OperationContext context)
    {
        context.TransactionContext.EnsureCheatsAllowedOrThrow();
        var (_, blob) = context.OpenGame();
        VerifyAboveModifyBelowCheckpoint(context);
        blob.Flags["CheatGoldCap"] = Enable ? 1 : 0;
        blob.IsDirty = true;
        return TaskifyResult(TransactionResultType.Success);
    }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => ProgressLossInfo.DevCheat;

    public override string ToString() => $"{nameof(CheatModifyGoldCap)}({Enable})";
}
