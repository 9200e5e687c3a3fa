using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class CheatLevelUpCitizens : TimeBasedTransaction
{
    public CheatLevelUpCitizens()
    {
    }

    public CheatLevelUpCitizens(DateTimeOffset timestamp)
        : base(timestamp)
    {
    }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Major);

    public override string ToString() => new TransactionStringBuilder(this).Append(Timestamp).ToString();

    protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        context.TransactionContext.EnsureCheatsAllowedOrThrow();
        var blob = context.BlobContext.GetPrimaryPlayerBlobOrThrow();
        VerifyAboveModifyBelowCheckpoint(context);
        foreach (var citizen in blob.Citizens.Where(static c => c.Level <= TrainCitizen.MaxLevel))
        {
            citizen.Level++;
            blob.IsDirty = true;
        }

        if (blob.CitizenActions.Count > 0)
        {
            blob.CitizenActions.Clear();
        }

        CityScoreProgress.Report(context.TransactionContext.ProtoDB, blob, Timestamp);
        return TaskifyResult(TransactionResultType.Success);
    }
}
