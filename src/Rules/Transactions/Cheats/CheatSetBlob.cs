/*
 * Swaps the primary player's saved game for the one given as JSON text. ProcessAsync first makes
 * sure that cheats are allowed, then reads Json into the loaded blob and marks it dirty.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Replaces the saved game.</summary>
[ProtoContract]
public sealed partial class CheatSetBlob : Transaction
{
    public CheatSetBlob()
    {
    }

    public CheatSetBlob(string? json) => Json = json;

    [ProtoMember(1)] public string? Json { get; set; }

    public override Task<TransactionResult> ProcessAsync(OperationContext context)
    {
        context.TransactionContext.EnsureCheatsAllowedOrThrow();
        var blob = context.BlobContext.GetPrimaryPlayerBlobOrThrow();
        VerifyAboveModifyBelowCheckpoint(context);
        // Unreadable text ends in an exception here, not in a failed result, so the dirty mark
        // below is not reached.
        blob.Deserialize(Json, throwIfBadJson: true);
        blob.IsDirty = true;
        return TaskifyResult(TransactionResultType.Success);
    }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => ProgressLossInfo.DevCheat;

    public override string ToString() => new TransactionStringBuilder(this).Append(Json).ToString();
}
