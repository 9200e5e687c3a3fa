/*
 * Sets a named flag to 1 in the player's blob, the first time only. An empty id and a repeated one
 * each get their own failure result, and in both cases the blob stays as it was.
 */
using Quarn.Core.ProtoBuf;
using Quarn.Core.QLogger;

namespace TransactionSystem;

/// <summary>Notes that a milestone has been reported, which happens once.</summary>
[ProtoContract]
public sealed partial class AddMilestoneStatFlag : Transaction
{
    public AddMilestoneStatFlag()
    {
    }

    /// <summary>
    /// Checks the id early, where the transaction is made. ProcessAsync checks again, because
    /// FlagId can also be filled through its setter.
    /// </summary>
    public AddMilestoneStatFlag(string? id) => FlagId = Required(id, "FlagId is invalid!");

    [ProtoMember(1)] public string? FlagId { get; set; }

    public override Task<TransactionResult> ProcessAsync(OperationContext context)
    {
        var blob = context.BlobContext.GetPrimaryPlayerBlobOrThrow();
        context.TransactionContext.EnsureProtoDBIsLoadedOrThrow();
        VerifyAboveModifyBelowCheckpoint(context);
        if (string.IsNullOrEmpty(FlagId))
        {
            return TaskifyResult(TransactionResultType.InvalidMilestoneFlagId);
        }

        // A flag that is stored with the value 0 counts as not yet reported, just like a missing
        // one.
        if (blob.Flags.GetValueOrDefault(FlagId) != 0)
        {
            context.OperationLog.AppendLine(LogLevel.Warn, "MilestoneStat Id already present in blob.Flags.  Did not update blob.");
            return TaskifyResult(TransactionResultType.MilestoneFlagIdAlreadyExists);
        }

        blob.SetFlag(FlagId, 1);
        return TaskifyResult(TransactionResultType.Success);
    }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Major);

    public override string ToString() => new TransactionStringBuilder(this).Append(FlagId).ToString();
}
