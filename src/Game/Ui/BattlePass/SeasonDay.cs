using Spirefold.Engine;

namespace Spirefold;

/// <summary>A new day of the season. What the old one has earned is taken before its tasks go.</summary>
internal static class SeasonDay
{
    private static readonly PerHost<Task?> beginning = new();

    /// <summary>Once, though the HUD and the open season both notice it.</summary>
    public static Task BeginAsync() => beginning.Value is { IsCompleted: false } begun ? begun : beginning.Value = Begin();

    private static async Task Begin()
    {
        var game = ModelRoot.Instance;
        foreach (var task in game.LocalPlayerInfo.Blob.BattlePassSeasonData.DailyTasks.Where(BattlePassSeasonHelper.IsCollectable).ToArray())
        {
            await game.GameboardModel.BankThenCommitAsync(now => new CollectBattlePassTask(task.TaskId, now));
        }

        await game.GameboardModel.BankThenCommitAsync(static now => new RefreshDailyTasks(now));
    }
}
