/*
 * Stores the message-of-the-day view count and its accompanying text in the blob. Both values come
 * from the sender and replace the old ones.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Notes how often the player has seen which message of the day.</summary>
[ProtoContract]
public sealed partial class ViewedMotd : Transaction
{
    public ViewedMotd()
    {
    }

    public ViewedMotd(int viewNum, string? oxa) => (ViewAmount, OxaJson) = (viewNum, oxa);

    [ProtoMember(3)] public int ViewAmount { get; set; }
    [ProtoMember(4)] public string? OxaJson { get; set; }

    public override Task<TransactionResult> ProcessAsync(OperationContext context)
    {
        var blob = context.BlobContext.GetPrimaryPlayerBlobOrThrow();
        context.TransactionContext.EnsureProtoDBIsLoadedOrThrow();
        VerifyAboveModifyBelowCheckpoint(context);
        // The amount is a total, not a step: sending 3 twice leaves 3, not 6. The text is stored
        // unparsed, and a null replaces an earlier text.
        blob.MotdViews.Value = ViewAmount;
        blob.MotdOXA.Value = OxaJson;
        blob.IsDirty = true;
        return TaskifyResult(TransactionResultType.Success);
    }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Major);

    public override string ToString() => new TransactionStringBuilder(this).Append(ViewAmount).Append(OxaJson).ToString();
}
