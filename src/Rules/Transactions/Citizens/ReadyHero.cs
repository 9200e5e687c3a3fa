using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Frees a hero whose action timer has run out.</summary>
[ProtoContract]
public sealed partial class ReadyHero : Transaction
{
    public ReadyHero()
    {
    }

    public ReadyHero(string? citizenId) => Id = Required(citizenId, "Id is invalid!");

    [ProtoMember(3)] public string? Id { get; set; }

    public override Task<TransactionResult> ProcessAsync(OperationContext context)
    {
        var (database, blob) = context.OpenGame();
        if (database.GetDataByTypeAndId<ProtoCitizen>(Id ?? "") is not { } hero)
        {
            return TaskifyResult(TransactionResultType.UnknownProtoDataID);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        if (CitizenData.FindHero(blob, hero) is >= 0 and var position)
        {
            blob.Citizens[position].IsActionReady = true;
            blob.IsDirty = true;
            blob.HeroActionTimeList.RemoveAt(0);
        }

        return TaskifyResult(TransactionResultType.Success);
    }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Major);

    public override string ToString() => new TransactionStringBuilder(this).Append(Id).ToString();
}
