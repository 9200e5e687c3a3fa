/*
 * Renames the player once the name has passed validation. ChangeNameHelper does the checking and
 * may run asynchronously, so the blob is fetched and changed only after its answer has arrived.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class ChangePlayerName : Transaction
{
    public ChangePlayerName()
    {
    }

    public ChangePlayerName(string? name, string? languageCode) => (Name, LanguageCode) = (Required(name, "Name is invalid!"), languageCode);

    [ProtoMember(3)] public string? Name { get; set; }

    /// <summary>Two letters: in which language the name must be decent.</summary>
    [ProtoMember(4)] public string? LanguageCode { get; set; }

    public override async Task<TransactionResult> ProcessAsync(OperationContext context)
    {
        var check = await ChangeNameHelper.ValidateName(context, NameCategory.PlayerName, Name, LanguageCode);
        // The helper's own result is handed back, so the caller learns the exact reason for the
        // refusal.
        if (check.ResultType != TransactionResultType.Success)
        {
            return check;
        }

        VerifyAboveModifyBelowCheckpoint(context);
        var blob = context.BlobContext.GetPrimaryPlayerBlobOrThrow();
        // Setting the name that the player already has returns Success and leaves the dirty mark
        // alone.
        if (blob.PlayerName.Value != Name)
        {
            blob.PlayerName.Value = Name;
            blob.IsDirty = true;
        }

        return new TransactionResult(TransactionResultType.Success);
    }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Trivial);

    public override string ToString() => new TransactionStringBuilder(this).Append(Name).Append(LanguageCode).ToString();
}
