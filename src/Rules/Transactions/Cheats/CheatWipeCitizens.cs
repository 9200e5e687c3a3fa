/*
 * Removes all citizens from the primary player's saved game once cheats are known to be allowed,
 * and reports the loss as major.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class CheatWipeCitizens : Transaction
{
    public override Task<TransactionResult> ProcessAsync(OperationContext context)
    {
        context.TransactionContext.EnsureCheatsAllowedOrThrow();
        var blob = context.BlobContext.GetPrimaryPlayerBlobOrThrow();
        VerifyAboveModifyBelowCheckpoint(context);
        // With no citizens there is nothing to save, so the blob is not marked dirty.
        if (blob.Citizens.Count > 0)
        {
            blob.Citizens.Clear();
            blob.IsDirty = true;
        }

        return TaskifyResult(TransactionResultType.Success);
    }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Major);

    public override string ToString() => $"{nameof(CheatWipeCitizens)}()";
}
