/*
 * Replaces the daily battle pass tasks through BattlePassTaskHelper, provided that the old ones
 * have run out and a season is active for the player. Both refusals give the same result type.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Draws new daily tasks when the day of the old ones is over.</summary>
[ProtoContract]
public sealed partial class RefreshDailyTasks : TimeBasedTransaction
{
    private static readonly TimeSpan Day = TimeSpan.FromDays(1);

    public RefreshDailyTasks()
    {
    }

    public RefreshDailyTasks(DateTimeOffset timestamp)
        : base(timestamp)
    {
    }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Major);

    public override string ToString() => new TransactionStringBuilder(this).Append(Timestamp).ToString();

    protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        var (database, blob) = context.OpenGame();
        var remaining = BattlePassTaskHelper.GetDailyTaskTimeRemaining(blob, Timestamp);
        // Tasks are current only while more than nothing and less than a full day remains. With 5
        // hours left the refresh is refused; at zero or below it goes ahead, and so it does at 24
        // hours or more.
        var current = remaining > TimeSpan.Zero && remaining < Day;
        if (current || BattlePassSeasonHelper.FindPlayerActiveSeason(database, Timestamp, blob) is null)
        {
            return TaskifyResult(TransactionResultType.NoActiveBattlePassSeason);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        BattlePassTaskHelper.RefreshDailyTasks(database, blob, Timestamp);
        return TaskifyResult(TransactionResultType.Success);
    }
}
