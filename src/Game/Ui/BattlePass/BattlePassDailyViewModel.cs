using System.Collections;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>The tasks of the day. When that is over, new ones come.</summary>
public sealed class BattlePassDailyViewModel : BattlePassTaskListViewModel
{
    private static readonly TimeSpan Day = TimeSpan.FromDays(1);
    private static readonly TextName NewTasksIn = new("BattlePass", "NewTasksIn");

    private Routine? timer;
    private bool isRefreshing;

    public string NewTasksText => IsInitialized ? GameHelper.T(NewTasksIn, GameHelper.LocalizedDuration(TimeLeft, 2)) : "";

    public string DailyTimerText => IsInitialized ? DailyTimer : "";

    internal static string DailyTimer => $"List Resets: {ShortTimeFormatter.Format(TimeLeft)}";

    protected override bool IsSeason => false;

    private static TimeSpan TimeLeft => TimeRemaining < TimeSpan.Zero ? TimeSpan.Zero : TimeRemaining;

    private static TimeSpan TimeRemaining => BattlePassTaskHelper.GetDailyTaskTimeRemaining(LocalPlayerInfo.Instance.Blob, ModelRoot.Instance.TimeContext.UtcNow);

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        base.Initialize(parent, models);
        Follow();
    }

    /// <summary>The page is filled before it is shown.</summary>
    protected override void OnEnable()
    {
        base.OnEnable();
        Follow();
    }

    private void Follow()
    {
        timer?.Stop();
        timer = IsInitialized ? StartRoutine(FollowTime()) : null;
    }

    private IEnumerator FollowTime()
    {
        while (true)
        {
            if (!isRefreshing && (TimeRemaining < TimeSpan.Zero || TimeRemaining > Day))
            {
                RefreshDailyTasks().LogExceptions();
            }

            NotifyTime();
            yield return Engine.Wait.Seconds(BattlePassSeasonHelper.GetTimerUpdateFrequency(TimeRemaining));
        }
    }

    private async Task RefreshDailyTasks()
    {
        isRefreshing = true;
        try
        {
            await DialogController!.RefreshDailyTasksAsync();
        }
        finally
        {
            isRefreshing = false;
        }

        NotifyTime();
    }

    private void NotifyTime()
    {
        NotifyPropertyChanged(nameof(NewTasksText));
        NotifyPropertyChanged(nameof(DailyTimerText));
    }
}
