using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Has the player go through one tutorial, or all of them, again.</summary>
[ProtoContract]
public sealed partial class CheatResetFTUEs : Transaction
{
    public CheatResetFTUEs()
    {
    }

    public CheatResetFTUEs(string? ftueId, bool allFTUEs)
    {
        if (string.IsNullOrEmpty(ftueId) != allFTUEs)
        {
            throw new ArgumentException(allFTUEs ? "Must not specify FTUE Id!" : "Must specify valid FTUE Id!");
        }

        (Id, AllFTUEs) = (ftueId, allFTUEs);
    }

    [ProtoMember(3)] public string? Id { get; set; }
    [ProtoMember(4)] public bool AllFTUEs { get; set; }

    public override Task<TransactionResult> ProcessAsync(OperationContext context)
    {
        context.TransactionContext.EnsureCheatsAllowedOrThrow();
        var blob = context.BlobContext.GetPrimaryPlayerBlobOrThrow();
        if (AllFTUEs)
        {
            blob.CompletedFTUEs.Clear();
            blob.IsDirty = true;
        }
        else if (blob.CompletedFTUEs.Remove(Id!))
        {
            blob.IsDirty = true;
        }

        return TaskifyResult(TransactionResultType.Success);
    }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => ProgressLossInfo.DevCheat;

    public override string ToString() => new TransactionStringBuilder(this).Append(Id).Append(AllFTUEs).ToString();
}
