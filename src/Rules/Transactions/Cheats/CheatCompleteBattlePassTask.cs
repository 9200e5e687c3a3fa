using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Finishes a task, and gets every other open one of its kind as far along.</summary>
[ProtoContract]
public sealed partial class CheatCompleteBattlePassTask : TimeBasedTransaction
{
    public CheatCompleteBattlePassTask()
    {
    }

    public CheatCompleteBattlePassTask(string? taskId, DateTimeOffset timestamp)
        : base(timestamp) => TaskId = taskId;

    [ProtoMember(1)] public string? TaskId { get; set; }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => ProgressLossInfo.DevCheat;

    public override string ToString() => new TransactionStringBuilder(this).Append(TaskId).Append(Timestamp).ToString();

    protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        context.TransactionContext.EnsureCheatsAllowedOrThrow();
        var (database, blob) = context.OpenGame();
        if (database.GetDataByTypeAndId<ProtoBattlePassTask>(TaskId ?? "") is not { } goal)
        {
            return TaskifyResult(TransactionResultType.InvalidBattlePassTaskId);
        }

        if (BattlePassSeasonHelper.FindPlayerActiveSeason(database, Timestamp, blob) is null)
        {
            return TaskifyResult(TransactionResultType.NoActiveBattlePassSeason);
        }

        var season = blob.BattlePassSeasonData;
        var task = season.DailyTasks.Concat(season.SeasonTasks).FirstOrDefault(t => t.TaskId == TaskId);
        if (task is null || task.Progress.Value >= task.Requirement)
        {
            return TaskifyResult(TransactionResultType.InvalidBattlePassTaskId);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        var missing = task.Requirement - task.Progress.Value;
        BattlePassTaskHelper.AddProgress(
            database, blob, goal.goalType, Timestamp, missing, goal.building, goal.critter, goal.currency);
        blob.IsDirty = true;
        return TaskifyResult(TransactionResultType.Success);
    }
}
