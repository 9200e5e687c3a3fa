using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Begins the season that the game data has now, whatever the player's own.</summary>
[ProtoContract]
public sealed partial class CheatResetBattlePass : TimeBasedTransaction
{
    public CheatResetBattlePass()
    {
    }

    public CheatResetBattlePass(DateTimeOffset timestamp)
        : base(timestamp)
    {
    }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => ProgressLossInfo.DevCheat;

    public override string ToString() => new TransactionStringBuilder(this).Append(Timestamp).ToString();

    protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        context.TransactionContext.EnsureCheatsAllowedOrThrow();
        var (database, blob) = context.OpenGame();
        if (BattlePassSeasonHelper.FindActiveSeason(database, Timestamp) is not { } season)
        {
            return TaskifyResult(TransactionResultType.NoActiveBattlePassSeason);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        BattlePassSeasonHelper.StartSeason(database, blob, Timestamp, season);
        return TaskifyResult(TransactionResultType.Success);
    }
}
