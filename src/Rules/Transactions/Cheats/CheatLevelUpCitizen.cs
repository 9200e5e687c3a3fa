using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class CheatLevelUpCitizen : TimeBasedTransaction
{
    public CheatLevelUpCitizen()
    {
    }

    public CheatLevelUpCitizen(DateTimeOffset timestamp, string? citizenId)
        : base(timestamp) => Id = Required(citizenId, "Id is invalid!");

    [ProtoMember(3)] public string? Id { get; set; }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Major);

    public override string ToString() => new TransactionStringBuilder(this).Append(Timestamp).Append(Id).ToString();

    protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        context.TransactionContext.EnsureCheatsAllowedOrThrow();
        var database = context.TransactionContext.ProtoDB;
        var blob = context.BlobContext.GetPrimaryPlayerBlobOrThrow();
        if (database.GetDataByTypeAndId<ProtoCitizen>(Id ?? "") is not { } record)
        {
            return TaskifyResult(TransactionResultType.UnknownProtoDataID);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        var position = CitizenData.FindHero(blob, record);
        var citizen = blob.Citizens[position];
        if (database.GetDataByTypeAndId<ProtoCitizen>(citizen.Id ?? "") is not { } level)
        {
            return TaskifyResult(TransactionResultType.UnknownProtoDataID);
        }

        if (!string.IsNullOrEmpty(level.UpgradeTo))
        {
            citizen.Level++;
            citizen.Id = level.UpgradeTo;
            blob.Citizens.RaiseItemModified(position);
            blob.IsDirty = true;
        }

        CityScoreProgress.Report(database, blob, Timestamp);
        return TaskifyResult(TransactionResultType.Success);
    }
}
