/*
 * Pays out one battle pass task from two records: the definition in the game database, which holds
 * the grants, and the player's own copy, which holds the progress and the collected flag.
 * ProcessWithTimestampAsync makes its checks above VerifyAboveModifyBelowCheckpoint and changes
 * the saved game below it. It doesn't ask for a running season, as it looks only at the task lists
 * kept in the saved game.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Takes the reward of a finished task, also after its season.</summary>
[ProtoContract]
public sealed partial class CollectBattlePassTask : TimeBasedTransaction
{
    public CollectBattlePassTask()
    {
    }

    public CollectBattlePassTask(string? taskId, DateTimeOffset timestamp)
        : base(timestamp) => TaskId = taskId;

    [ProtoMember(2)] public string? TaskId { get; set; }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Major);

    public override string ToString() => new TransactionStringBuilder(this).Append(TaskId).Append(Timestamp).ToString();

    protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        var (database, blob) = context.OpenGame();
        if (database.GetDataByTypeAndId<ProtoBattlePassTask>(TaskId ?? "") is not { } goal)
        {
            return TaskifyResult(TransactionResultType.InvalidBattlePassTaskId);
        }

        // The definition's season flag picks the list, so a daily task is looked for only among
        // DailyTasks.
        var tasks = goal.season ? blob.BattlePassSeasonData.SeasonTasks : blob.BattlePassSeasonData.DailyTasks;
        if (tasks.FirstOrDefault(t => t.TaskId == TaskId) is not { } task)
        {
            return TaskifyResult(TransactionResultType.InvalidBattlePassTaskId);
        }

        // Meeting the requirement exactly is enough: with a requirement of 10, progress 9 is
        // refused and 10 passes.
        if (task.Progress.Value < task.Requirement)
        {
            return TaskifyResult(TransactionResultType.BattlePassTaskIncomplete);
        }

        // A second claim gets the same result type as an unknown id.
        if (task.Collected.Value)
        {
            return TaskifyResult(TransactionResultType.InvalidBattlePassTaskId);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        task.Collected.Value = true;
        var source = new CurrencyChangeFields
        {
            Action = CurrencyChangeFields.ActionGameGrant,
            SourceType = goal.season ? "season" : "daily",
            SourceId = goal.id.ToLowerInvariant(),
        };
        var granted = GrantHelper.ApplyToPlayer(new GrantContext(blob, new() { Currency = source }, Timestamp), goal.grants ?? []);
        BattlePassTaskHelper.CollectGranted(database, blob, Timestamp, granted);
        blob.IsDirty = true;
        return TaskifyResult(new CollectBattlePassTaskResult());
    }
}
