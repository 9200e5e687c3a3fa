/*
 * Changes one flag of the player, either by a relative Delta or to an absolute NewVal, once cheats
 * are known to be allowed. An empty Id is refused; a call that ends up changing nothing still
 * reports success.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class CheatSetBlobFlag : Transaction
{
    public CheatSetBlobFlag()
    {
    }

    public CheatSetBlobFlag(string? flagId, int? delta, int? newVal) => (Id, Delta, NewVal) = (flagId, delta, newVal);

    [ProtoMember(1)] public string? Id { get; set; }
    [ProtoMember(2)] public int? Delta { get; set; }
    [ProtoMember(3)] public int? NewVal { get; set; }

    public override Task<TransactionResult> ProcessAsync(OperationContext context)
    {
        context.TransactionContext.EnsureCheatsAllowedOrThrow();
        var blob = context.BlobContext.GetPrimaryPlayerBlobOrThrow();
        VerifyAboveModifyBelowCheckpoint(context);
        if (string.IsNullOrEmpty(Id))
        {
            return TaskifyResult(TransactionResultType.InvalidMilestoneFlagId);
        }

        // Delta wins when both numbers are given. It needs a flag that exists: a stored 5 with a
        // Delta of -2 becomes 3, while a missing flag stays missing and NewVal is not tried.
        if (Delta is { } delta)
        {
            if (blob.Flags.TryGetValue(Id, out var value))
            {
                blob.SetFlag(Id, value + delta);
            }
        }
        else if (NewVal is { } newValue)
        {
            blob.SetFlag(Id, newValue);
        }

        return TaskifyResult(TransactionResultType.Success);
    }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => ProgressLossInfo.DevCheat;

    public override string ToString() => new TransactionStringBuilder(this).Append(Id).Append(Delta).Append(NewVal).ToString();
}
