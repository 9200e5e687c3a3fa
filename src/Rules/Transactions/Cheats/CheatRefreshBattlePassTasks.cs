using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class CheatRefreshBattlePassTasks : TimeBasedTransaction
{
    public CheatRefreshBattlePassTasks()
    {
    }

    public CheatRefreshBattlePassTasks(DateTimeOffset timestamp)
        : base(timestamp)
    {
    }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => ProgressLossInfo.DevCheat;

    public override string ToString() => new TransactionStringBuilder(this).Append(Timestamp).ToString();

    protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        context.TransactionContext.EnsureCheatsAllowedOrThrow();
        var (database, blob) = context.OpenGame();
        if (BattlePassSeasonHelper.FindPlayerActiveSeason(database, Timestamp, blob) is not { } season)
        {
            return TaskifyResult(TransactionResultType.NoActiveBattlePassSeason);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        BattlePassTaskHelper.RefreshDailyTasks(database, blob, Timestamp);
        BattlePassTaskHelper.RefreshSeasonTasks(database, blob, Timestamp, season);
        blob.IsDirty = true;
        return TaskifyResult(TransactionResultType.Success);
    }
}
