using System.Collections;
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

// The button of the daily tasks shakes now and then while the player looks at his city and could collect one. So does a title that waits.
public sealed partial class UIRootViewModel
{
    private Routine? questChecker;
    private DateTimeOffset lastQuestTouch;
    private DateTimeOffset lastQuestShake;

    [Authored] public Curve QuestShakePosX { get; set; } = Curve.Constant(0);

    [Authored] public Curve QuestShakePosY { get; set; } = Curve.Constant(0);

    [Authored] public Curve QuestShakeRotZ { get; set; } = Curve.Constant(0);

    [Authored] public Curve QuestShakeScale { get; set; } = Curve.Constant(1);

    [Authored] public float QuestShakeDuration { get; set; }

    public BuildToolShake GetDailyQuestShake { get; } = new();

    public BuildToolShake GetTitleShake { get; } = new();

    private static DateTimeOffset Now => ModelRoot.Instance.TimeContext.UtcNow;

    private static bool AnyDailyTaskCalls
    {
        get
        {
            var tasks = Blob.BattlePassSeasonData.DailyTasks;
            return tasks.Count > 0
                && BattlePassTaskHelper.GetDailyTaskTimeRemaining(Blob, Now) > TimeSpan.Zero
                && (tasks.Any(static t => !t.Collected.Value && t.Progress.Value >= t.Requirement) || tasks.All(static t => t.Collected.Value));
        }
    }

    public void ForceUpdateChecker() => UpdateChecker();

    private void FollowIdleCity()
    {
        var list = ToDoList.Instance;
        subscriptions.Add(() => list.OnControllerChanged += UpdateChecker, () =>
        {
            list.OnControllerChanged -= UpdateChecker;
            questChecker?.Stop();
        });
    }

    private void UpdateChecker()
    {
        if (ToDoList.Busy)
        {
            questChecker?.Stop();
            questChecker = null;
        }
        else if (questChecker is not { IsRunning: true })
        {
            questChecker = GameComponent.Instance.StartRoutine(DailyQuestShakeChecker());
        }
    }

    private IEnumerator DailyQuestShakeChecker()
    {
        lastQuestTouch = Now;
        while (true)
        {
            // One wait can end when the other has begun again.
            while (Math.Max(
                SecondsLeft(lastQuestTouch, Settings.BuildToolShakeTouchCooldownSeconds),
                SecondsLeft(lastQuestShake, Settings.BuildToolShakeCooldownSeconds)) is > 0 and var seconds)
            {
                yield return Engine.Wait.Seconds(seconds);
            }

            yield return null;
            if (BattlePassHudViewModel.ToasterShowing)
            {
                continue;
            }

            if (AnyDailyTaskCalls)
            {
                GameComponent.Instance.StartRoutine(QuestShakeLoop(GetDailyQuestShake, nameof(GetDailyQuestShake)));
            }

            if (MeetsPopultationThreshold)
            {
                GameComponent.Instance.StartRoutine(QuestShakeLoop(GetTitleShake, nameof(GetTitleShake)));
            }

            lastQuestShake = Now;
        }
    }

    private IEnumerator QuestShakeLoop(BuildToolShake shake, string propertyName)
    {
        for (var elapsed = 0f; this != null && elapsed < QuestShakeDuration;)
        {
            elapsed = Math.Min(elapsed + Clock.Delta, QuestShakeDuration);
            var share = elapsed / QuestShakeDuration;
            shake.offset = new Vector3(QuestShakePosX.Evaluate(share), QuestShakePosY.Evaluate(share), 0);
            (shake.zRot, shake.scale) = (QuestShakeRotZ.Evaluate(share), QuestShakeScale.Evaluate(share));
            NotifyPropertyChanged(propertyName);
            yield return null;
        }

        (shake.offset, shake.zRot, shake.scale) = (Vector3.Zero, 0, 1);
        NotifyPropertyChanged(propertyName);
    }

    private static float SecondsLeft(DateTimeOffset since, SettingName setting)
    {
        float pause = ModelRoot.Instance.ProtoDB.GetSetting(setting);
        return pause - (float)(Now - since).TotalSeconds;
    }
}
