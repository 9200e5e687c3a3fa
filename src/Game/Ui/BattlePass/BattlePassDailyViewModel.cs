using System.Collections;
using System.Text;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>The tasks of the day. When that is over, new ones come.</summary>
public sealed class BattlePassDailyViewModel : BattlePassTaskListViewModel
{
    private static readonly TimeSpan Day = TimeSpan.FromDays(1);

    private Routine? timer;
    private bool isRefreshing;

    public string DailyTimerText
    {
        get
        {
            if (!IsInitialized)
            {
                return "";
            }

            var text = new StringBuilder("List Resets: ");
            ShortTimeFormatter.AppendFormat(TimeRemaining < TimeSpan.Zero ? TimeSpan.Zero : TimeRemaining, text);
            return text.ToString();
        }
    }

    protected override bool IsSeason => false;

    private static TimeSpan TimeRemaining => BattlePassTaskHelper.GetDailyTaskTimeRemaining(LocalPlayerInfo.Instance.Blob, ModelRoot.Instance.TimeContext.UtcNow);

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        base.Initialize(parent, models);
        if (IsInitialized)
        {
            timer?.Stop();
            timer = StartRoutine(FollowTime());
        }
    }

    private IEnumerator FollowTime()
    {
        while (true)
        {
            if (!isRefreshing && (TimeRemaining < TimeSpan.Zero || TimeRemaining > Day))
            {
                RefreshDailyTasks().LogExceptions();
            }

            NotifyPropertyChanged(nameof(DailyTimerText));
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

        NotifyPropertyChanged(nameof(DailyTimerText));
    }
}
