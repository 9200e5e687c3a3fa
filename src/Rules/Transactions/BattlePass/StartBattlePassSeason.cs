/*
 * Moves the player into the next battle pass season. ProcessWithTimestampAsync only decides
 * whether that is allowed at Timestamp; BattlePassSeasonHelper chooses the season and resets the
 * player's data.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Begins the next season, once the last has ended: new tasks, no points, no premium pass.</summary>
[ProtoContract]
public sealed partial class StartBattlePassSeason : TimeBasedTransaction
{
    public StartBattlePassSeason()
    {
    }

    public StartBattlePassSeason(DateTimeOffset timestamp)
        : base(timestamp)
    {
    }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Major);

    public override string ToString() => new TransactionStringBuilder(this).Append(Timestamp).ToString();

    protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        var (database, blob) = context.OpenGame();
        // The order matters: a season still active for the player ends the check at once, and only
        // then is the next one looked up, starting from the season id in the saved game. Past this
        // condition season is not null.
        if (BattlePassSeasonHelper.FindPlayerActiveSeason(database, Timestamp, blob) is not null
            || BattlePassSeasonHelper.FindNextActiveSeason(database, Timestamp, blob.BattlePassSeasonData.SeasonId.Value) is not { } season)
        {
            return TaskifyResult(TransactionResultType.NoActiveBattlePassSeason);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        BattlePassSeasonHelper.StartSeason(database, blob, Timestamp, season);
        return TaskifyResult(TransactionResultType.Success);
    }
}
