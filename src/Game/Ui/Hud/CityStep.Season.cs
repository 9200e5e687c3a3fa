using TaskGoal = Spirefold.BattlePassTaskGoalType;

namespace Spirefold;

// What the season has for the player, and asks of him.
internal sealed partial record CityStep
{
    private static readonly TextName TakeReward = new("Dialogs", "StepSeason");
    private static readonly TextName DoTask = new("Dialogs", "StepTask");

    // More are no step.
    private const int SomeMerges = 12;

    private static BattlePassSeasonData Season => Blob.BattlePassSeasonData;

    private static IEnumerable<BattlePassTaskData> OpenTasks => BattlePassSeasonHelper.FindPlayerActiveSeason(Database, ModelRoot.Instance.TimeContext.UtcNow, Blob) is null
        ? []
        : BattlePassSeasonHelper.AllTasks(Season).Where(static t => t.Progress.Value < t.Requirement);

    private static CityStep? FindReward()
    {
        var isOnFirstPage = BattlePassSeasonHelper.IsAnyTierRewardCollectable(Database, ModelRoot.Instance.TimeContext.UtcNow, Blob) || Season.DailyTasks.Any(BattlePassSeasonHelper.IsCollectable);
        return isOnFirstPage || BattlePassSeasonHelper.IsAnyTaskCollectable(Season) ? new(Say(TakeReward), ToSeason(!isOnFirstPage), Way: 1) : null;
    }

    /// <summary>A task for which two can merge now, and that is soon done.</summary>
    private static CityStep? FindMerges()
    {
        var coins = Board.GetWalletCurrency(PlayerBlob.CurrencyCoinId).GetAmount();
        return (from task in OpenTasks.Where(static t => t.Requirement - t.Progress.Value <= SomeMerges).OrderByDescending(WayOf)
                let asked = BattlePassTaskViewModel.FindRecord(task)
                where asked is { goalType: TaskGoal.MERGE, building.Length: > 0 }
                from tile in Board.FindMergeableBuildings(coins)
                where Board.Get(tile)!.Id == asked.building
                select Do(task, FromProjects(() => MergeController.ShowPartners(tile)))).FirstOrDefault();
    }

    /// <summary>A task that can be done at once.</summary>
    private static CityStep? FindVisit() => FindTask(static goal => goal is TaskGoal.VISIT or TaskGoal.VISIT_LIKE);

    /// <summary>
    /// One that takes hours. Nobody is sent to look for balloons and animals, which come by chance, or to tap hundreds of cars. The way to a project is a step of its own.
    /// </summary>
    private static CityStep? FindTask() =>
        FindTask(static goal => goal is not (TaskGoal.COLLECT_FROM_BALLOONS or TaskGoal.COLLECT_CRITTERS or TaskGoal.COLLECT_FROM_CARS or TaskGoal.FUND_PROJECT));

    /// <summary>Of those with such a goal, the one that is nearly done.</summary>
    private static CityStep? FindTask(Func<TaskGoal, bool> isMeant) =>
        OpenTasks.Where(t => BattlePassTaskViewModel.FindRecord(t) is { goalType: var goal } && isMeant(goal)).MaxBy(WayOf) is { } task
            ? Do(task, ToSeason(Season.SeasonTasks.Contains(task)))
            : null;

    private static CityStep Do(BattlePassTaskData task, Action go) => new(
        GameHelper.T2(DoTask, "task", BattlePassTaskViewModel.Describe(task), "done", GameHelper.FormatNumber(task.Progress.Value), "all", GameHelper.FormatNumber(task.Requirement)),
        go,
        WayOf(task));

    private static float WayOf(BattlePassTaskData task) => (float)task.Progress.Value / task.Requirement;

    private static Action ToSeason(bool showsTasks) => FromProjects(() => BattlePassDialogController.Show(showsTasks));
}
