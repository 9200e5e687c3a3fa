using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class CheatExpireDailyTasks : TimeBasedTransaction
{
    public CheatExpireDailyTasks()
    {
    }

    public CheatExpireDailyTasks(DateTimeOffset timestamp)
        : base(timestamp)
    {
    }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => ProgressLossInfo.DevCheat;

    public override string ToString() => new TransactionStringBuilder(this).Append(Timestamp).ToString();

    protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        context.TransactionContext.EnsureCheatsAllowedOrThrow();
        var (database, blob) = context.OpenGame();
        if (BattlePassSeasonHelper.FindPlayerActiveSeason(database, Timestamp, blob) is null
            || BattlePassTaskHelper.GetDailyTaskTimeRemaining(blob, Timestamp) < TimeSpan.Zero)
        {
            return TaskifyResult(TransactionResultType.NoActiveBattlePassSeason);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        blob.BattlePassSeasonData.DailyTaskStartTime.Value -= TimeSpan.FromDays(1);
        blob.IsDirty = true;
        return TaskifyResult(TransactionResultType.Success);
    }
}
