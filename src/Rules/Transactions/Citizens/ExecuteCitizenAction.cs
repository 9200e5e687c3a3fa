using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Sends a hero on an action. Only one runs at a time: a new one ends the others without loot.</summary>
[ProtoContract]
public sealed partial class ExecuteCitizenAction : TimeBasedTransaction
{
    // A hero that neglect never touches.
    private const int NeverNeglected = int.MaxValue;

    public ExecuteCitizenAction()
    {
    }

    public ExecuteCitizenAction(string? heroId, string? actionId, int citizenNumber, int tile, DateTimeOffset timestamp)
        : base(timestamp) => (HeroId, ActionId, Number, Tile) = (heroId, Required(actionId, "Action Id is invalid!"), citizenNumber, tile);

    [ProtoMember(3)] public string? ActionId { get; set; }
    [ProtoMember(4)] public int Number { get; set; }
    [ProtoMember(5)] public int Tile { get; set; }
    [ProtoMember(6)] public string? HeroId { get; set; }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Major);

    public override string ToString() => new TransactionStringBuilder(this)
        .Append(ActionId).Append(HeroId).Append(Number).Append(Tile).Append(Timestamp).ToString();

    protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        var (database, blob) = context.OpenGame();
        if (blob.Citizens.LastOrDefault(c => c.Number == Number) is not { } citizen)
        {
            return TaskifyResult(TransactionResultType.MissingCitizen);
        }

        if (blob.CitizenActions.Any(a => a.Number == Number))
        {
            return TaskifyResult(TransactionResultType.CitizenBusy);
        }

        if (database.GetDataByTypeAndId<ProtoCitizenAction>(ActionId ?? "") is not { } action
            || database.GetDataByTypeAndId<ProtoScriptedHeroActions>(action.HeroActionId ?? "") is not { } performance)
        {
            return TaskifyResult(TransactionResultType.UnknownProtoDataID);
        }

        if (action.LevelUnlock < 0)
        {
            return TaskifyResult(TransactionResultType.InvalidCitizen);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        var end = Timestamp.AddSeconds((double)performance.IntialPerformanceDuration + performance.FinalPerformanceDuration);
        blob.CitizenActions.Clear();
        blob.CitizenActions.Add(new CitizenActionData
        {
            ActionNumber = blob.CitizenActionNumber++,
            HeroId = HeroId,
            Id = ActionId,
            Number = Number,
            Level = citizen.Level,
            Tile = Tile,
            EndTime = end,
        });
        blob.HeroActionTimeList.Add(end);
        Neglect(blob, citizen);
        BattlePassTaskHelper.StartHeroAction(database, blob, Timestamp, 1);
        blob.IsDirty = true;
        return TaskifyResult(TransactionResultType.Success);
    }

    private static void Neglect(PlayerBlob blob, CitizenData acting)
    {
        foreach (var citizen in blob.Citizens)
        {
            if (citizen == acting)
            {
                citizen.NeglectPoints = 0;
                citizen.IsActionReady = false;
            }
            else if (citizen.NeglectPoints != NeverNeglected)
            {
                citizen.NeglectPoints++;
            }
        }
    }
}
