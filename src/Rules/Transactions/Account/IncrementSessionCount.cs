/*
 * Keeps a session counter in the blob that starts again at 1 on a new date. The transaction's own
 * timestamp decides which day it is, not the clock of the machine.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Counts the sessions of a calendar day.</summary>
[ProtoContract]
public sealed partial class IncrementSessionCount : TimeBasedTransaction
{
    public IncrementSessionCount()
    {
    }

    public IncrementSessionCount(DateTimeOffset timestamp)
        : base(timestamp)
    {
    }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => LossOfTimestampOnly(result);

    public override string ToString() => $"{nameof(IncrementSessionCount)}({Timestamp:o})";

    protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        var blob = context.BlobContext.GetPrimaryPlayerBlobOrThrow();
        VerifyAboveModifyBelowCheckpoint(context);
        var session = blob.SessionInfo;
        // Two sessions on one date give 2, and the next date gives 1. The stored timestamp changes
        // only with the date, so it remains that of the day's first counted session.
        if (Timestamp.Date == session.SessionTimestamp.Value.Date)
        {
            session.SessionCount.Value++;
        }
        else
        {
            session.SessionCount.Value = 1;
            session.SessionTimestamp.Value = Timestamp;
        }

        blob.IsDirty = true;
        return TaskifyResult(TransactionResultType.Success);
    }
}
