using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Remembers the place in a contest that the player has been shown.</summary>
[ProtoContract]
public sealed partial class SetLastSeenRank : Transaction
{
    public SetLastSeenRank()
    {
    }

    public SetLastSeenRank(int num, int place) => (ContestNum, Place) = (num, place);

    [ProtoMember(3)] public int ContestNum { get; set; }
    [ProtoMember(4)] public int Place { get; set; }

    public override Task<TransactionResult> ProcessAsync(OperationContext context)
    {
        var (_, blob) = context.OpenGame();
        VerifyAboveModifyBelowCheckpoint(context);
        blob.LastSeenRank[ContestNum] = Place;
        blob.IsDirty = true;
        return TaskifyResult(TransactionResultType.Success);
    }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Trivial);

    public override string ToString() => $"{nameof(SetLastSeenRank)}({ContestNum}, {Place})";
}
