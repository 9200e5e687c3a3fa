/*
 * Writes any value to any named flag of the player's blob, without looking at the old value.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class SetBlobFlag : Transaction
{
    public SetBlobFlag()
    {
    }

    public SetBlobFlag(string? flagName, int value) => (Name, Value) = (Required(flagName, "Name is invalid!"), value);

    [ProtoMember(3)] public string? Name { get; set; }
    [ProtoMember(4)] public int Value { get; set; }

    public override Task<TransactionResult> ProcessAsync(OperationContext context)
    {
        VerifyAboveModifyBelowCheckpoint(context);
        // Flags share one table across transactions. Writing 0 to a milestone's flag, for example,
        // lets AddMilestoneStatFlag accept that milestone again.
        context.BlobContext.GetPrimaryPlayerBlobOrThrow().SetFlag(Name!, Value);
        return TaskifyResult(TransactionResultType.Success);
    }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Major);

    public override string ToString() => new TransactionStringBuilder(this).Append(Name).Append(Value).ToString();
}
