/*
 * Marks a tutorial as completed and pays its rewards. The set of completed ids decides whether
 * this is the first time; only then are the grants applied and passed on to the battle pass tasks.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Ends a tutorial. Its rewards come once.</summary>
[ProtoContract]
public sealed partial class CompleteFTUE : TimeBasedTransaction
{
    public CompleteFTUE()
    {
    }

    public CompleteFTUE(string? id, DateTimeOffset timestamp)
        : base(timestamp) => Id = Required(id, "Id is invalid!");

    [ProtoMember(1)] public string? Id { get; set; }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Major);

    public override string ToString() => new TransactionStringBuilder(this).Append(Id).Append(Timestamp).ToString();

    protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        var blob = context.BlobContext.GetPrimaryPlayerBlobOrThrow();
        context.TransactionContext.EnsureProtoDBIsLoadedOrThrow();
        var database = context.TransactionContext.ProtoDB;
        if (database.GetDataByTypeAndId<ProtoFTUE>(Id ?? "") is not { } tutorial)
        {
            return TaskifyResult(TransactionResultType.UnknownProtoDataID, Id);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        // Add returns false when the id is already in the set. A repeated transaction therefore
        // grants nothing but still returns Success.
        if (blob.CompletedFTUEs.Add(tutorial.id))
        {
            blob.IsDirty = true;
            // Goes along with the grants, so that the currency changes they cause can be
            // attributed to the tutorial.
            var source = new CurrencyChangeFields { Action = CurrencyChangeFields.ActionGameGrant, SourceType = "ftue" };
            // A tutorial without rewards is valid and is treated as an empty list.
            var granted = GrantHelper.ApplyToPlayer(new GrantContext(blob, new() { Currency = source }, Timestamp), tutorial.RewardGrants ?? []);
            BattlePassTaskHelper.CollectGranted(database, blob, Timestamp, granted);
        }

        return TaskifyResult(TransactionResultType.Success);
    }
}
