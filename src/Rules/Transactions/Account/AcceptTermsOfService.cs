/*
 * Stores the current terms version from the settings in a flag of the player's blob. The player
 * sends no version; it is read from the game data while processing, which therefore has to be
 * loaded first.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Notes which version of the terms the player has agreed to.</summary>
[ProtoContract]
public sealed partial class AcceptTermsOfService : Transaction
{

    public override Task<TransactionResult> ProcessAsync(OperationContext context)
    {
        var blob = context.BlobContext.GetPrimaryPlayerBlobOrThrow();
        context.TransactionContext.EnsureProtoDBIsLoadedOrThrow();
        VerifyAboveModifyBelowCheckpoint(context);
        int version = context.TransactionContext.ProtoDB.GetSetting(Settings.TermsOfServiceVersion);
        // Writes only when the flag is missing or older: 3 becomes 4 when the setting is 4, while
        // 5 stays. Success is returned either way.
        if (!blob.Flags.TryGetValue(PlayerBlob.TermsOfServiceVersion, out var accepted) || accepted < version)
        {
            blob.SetFlag(PlayerBlob.TermsOfServiceVersion, version);
        }

        return TaskifyResult(TransactionResultType.Success);
    }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => ProgressLossInfo.None;

    public override string ToString() => new TransactionStringBuilder(this).ToString();
}
