/*
 * Adds a hero to the saved game or trains the one already there, if the context allows cheats. The
 * id must name a citizen in the database before anything changes. Both ways end in the same city
 * score report and dirty mark.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Gives the player a hero, or a point of experience to the one who is there.</summary>
[ProtoContract]
public sealed partial class CheatAddCitizen : TimeBasedTransaction
{
    public CheatAddCitizen()
    {
    }

    public CheatAddCitizen(DateTimeOffset timestamp, string? citizenId)
        : base(timestamp) => Id = Required(citizenId, "Id is invalid!");

    [ProtoMember(3)] public string? Id { get; set; }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Major);

    public override string ToString() => new TransactionStringBuilder(this).Append(Timestamp).Append(Id).ToString();

    protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        context.TransactionContext.EnsureCheatsAllowedOrThrow();
        var (database, blob) = context.OpenGame();
        if (database.GetDataByTypeAndId<ProtoCitizen>(Id ?? "") is not { } record)
        {
            return TaskifyResult(TransactionResultType.UnknownProtoDataID);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        // A negative position means that the player lacks the hero, so position is bound only when
        // it can be used as an index.
        if (CitizenData.FindHero(blob, record) is >= 0 and var position)
        {
            GrantHelper.TrainHero(blob, position, 1);
            // The hero was changed in place, so the list has to be told which item is different.
            blob.Citizens.RaiseItemModified(position);
        }
        else
        {
            // The new hero takes the next free number from the saved game, and its id serves as
            // its name too.
            blob.Citizens.Add(new CitizenData
            {
                Number = CitizenData.NextNumber(blob), Id = Id, Name = Id, NeglectPoints = int.MaxValue, IsActionReady = true,
            });
        }

        CityScoreProgress.Report(database, blob, Timestamp);
        blob.IsDirty = true;
        return TaskifyResult(TransactionResultType.Success);
    }
}
