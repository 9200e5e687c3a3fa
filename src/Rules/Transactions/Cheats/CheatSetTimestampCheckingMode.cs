/*
 * Stores the given timestamp checking mode in the primary player's saved game, after making sure
 * that cheats are allowed. The mode goes in as it comes, so the same transaction can also set a
 * mode back.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Switches off checks of the player's clock.</summary>
[ProtoContract]
public sealed partial class CheatSetTimestampCheckingMode : Transaction
{
    public CheatSetTimestampCheckingMode()
    {
    }

    public CheatSetTimestampCheckingMode(TimestampCheckingMode mode) => Mode = mode;

    [ProtoMember(1)] public TimestampCheckingMode Mode { get; set; }

    public override Task<TransactionResult> ProcessAsync(OperationContext context)
    {
        context.TransactionContext.EnsureCheatsAllowedOrThrow();
        var blob = context.BlobContext.GetPrimaryPlayerBlobOrThrow();
        VerifyAboveModifyBelowCheckpoint(context);
        // Only the Value inside the existing holder is replaced, so the holder object itself stays
        // the same.
        blob.TimestampCheckingMode.Value = Mode;
        blob.IsDirty = true;
        return TaskifyResult(TransactionResultType.Success);
    }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => ProgressLossInfo.DevCheat;

    public override string ToString() => $"{nameof(CheatSetTimestampCheckingMode)}({Mode})";
}
