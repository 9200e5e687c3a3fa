namespace Spirefold;

/// <summary>A new day of the season. What the old one has earned is taken before its tasks go.</summary>
internal static class SeasonDay
{
    public static async Task BeginAsync()
    {
        var game = ModelRoot.Instance;
        foreach (var task in game.LocalPlayerInfo.Blob.BattlePassSeasonData.DailyTasks.Where(BattlePassSeasonHelper.IsCollectable).ToArray())
        {
            await game.TransactionProcessor.CommitAsync(new CollectBattlePassTask(task.TaskId, game.TimeContext.UtcNow));
        }

        await game.TransactionProcessor.CommitAsync(new RefreshDailyTasks(game.TimeContext.UtcNow));
    }
}
