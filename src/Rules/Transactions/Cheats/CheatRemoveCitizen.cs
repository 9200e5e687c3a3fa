using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class CheatRemoveCitizen : Transaction
{
    public CheatRemoveCitizen()
    {
    }

    public CheatRemoveCitizen(string? citizenId) => Id = Required(citizenId, "Id is invalid!");

    [ProtoMember(3)] public string? Id { get; set; }

    public override Task<TransactionResult> ProcessAsync(OperationContext context)
    {
        context.TransactionContext.EnsureCheatsAllowedOrThrow();
        var database = context.TransactionContext.ProtoDB;
        var blob = context.BlobContext.GetPrimaryPlayerBlobOrThrow();
        if (database.GetDataByTypeAndId<ProtoCitizen>(Id ?? "") is null)
        {
            return TaskifyResult(TransactionResultType.UnknownProtoDataID);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        blob.Citizens.Remove(blob.Citizens.First(c => c.Id == Id));
        blob.IsDirty = true;
        return TaskifyResult(TransactionResultType.Success);
    }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Major);

    public override string ToString() => new TransactionStringBuilder(this).Append(Id).ToString();
}
