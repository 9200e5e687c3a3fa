/*
 * Stores the player's locale in the blob. A null or empty locale is refused before the checkpoint,
 * but any other text is accepted without a look at whether such a locale exists.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class ChangePlayerLocale : Transaction
{
    public ChangePlayerLocale()
    {
    }

    public ChangePlayerLocale(string? locale) => Locale = locale;

    [ProtoMember(3)] public string? Locale { get; set; }

    public override Task<TransactionResult> ProcessAsync(OperationContext context)
    {
        var blob = context.BlobContext.GetPrimaryPlayerBlobOrThrow();
        if (string.IsNullOrEmpty(Locale))
        {
            return TaskifyResult(TransactionResultType.InvalidLocale);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        // The blob is marked dirty only for a real change, so sending the current locale again
        // succeeds without one. The comparison is case-sensitive.
        if (blob.Locale.Value != Locale)
        {
            blob.Locale.Value = Locale;
            blob.IsDirty = true;
        }

        return TaskifyResult(TransactionResultType.Success);
    }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Trivial);

    public override string ToString() => new TransactionStringBuilder(this).Append(Locale).ToString();
}
