namespace Spirefold;

/// <summary>A new day of the season. What the old one has earned is taken before its tasks go.</summary>
internal static class SeasonDay
{
    public static async Task BeginAsync()
    {
        var game = ModelRoot.Instance;
        foreach (var task in game.LocalPlayerInfo.Blob.BattlePassSeasonData.DailyTasks.Where(IsReady).ToArray())
        {
            await game.TransactionProcessor.CommitAsync(new CollectBattlePassTask(task.TaskId, game.TimeContext.UtcNow));
        }

        await game.TransactionProcessor.CommitAsync(new RefreshDailyTasks(game.TimeContext.UtcNow));
    }

    /// <summary>It is finished, and its points wait.</summary>
    public static bool IsReady(BattlePassTaskData task) => task.Requirement > 0 && task.Progress.Value >= task.Requirement && !task.Collected.Value;
}
