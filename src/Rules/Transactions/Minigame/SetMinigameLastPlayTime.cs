using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class SetMinigameLastPlayTime : TimeBasedTransaction
{
    public SetMinigameLastPlayTime()
    {
    }

    public SetMinigameLastPlayTime(string? minigameId, DateTimeOffset timestamp)
        : base(timestamp) => MinigameId = minigameId;

    [ProtoMember(2)] public string? MinigameId { get; set; }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Major);

    public override string ToString() => new TransactionStringBuilder(this).Append(MinigameId).Append(Timestamp).ToString();

    protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        var (_, blob) = context.OpenGame();
        VerifyAboveModifyBelowCheckpoint(context);
        blob.LastMinigameTimes[MinigameId!] = Timestamp;
        blob.IsDirty = true;
        return TaskifyResult(TransactionResultType.Success);
    }
}
