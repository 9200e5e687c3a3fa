using System.Collections;
using System.Globalization;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>The season on one page: the way to its rewards, and the tasks that lead there.</summary>
public sealed class BattlePassDialogViewModel : ViewModelBase, IBackButtonHandler
{
    private static readonly TimeSpan LastDays = TimeSpan.FromDays(2);
    private static readonly TextName DaysLeft = new("BattlePass", "DaysLeft");
    private static readonly TextName EndsIn = new("BattlePass", "EndsIn");

    private readonly Subscriptions subscriptions = new();
    private BattlePassDialogController? dialogController;
    private ProtoBattlePassSeason? season;
    private ProtoBattlePassTier[] tiers = [];
    private BattlePassSeasonData? seasonData;
    private CurrencyData? points;

    public enum BattlePassDialogTabState
    {
        /// <summary>The tasks of the season take the place of the rewards. Those of the day are always there.</summary>
        Tasks = 0,
        Rewards = 1,
    }

    [Authored] public BattlePassDailyViewModel? Daily { get; set; }

    [Authored] public BattlePassSeasonViewModel? Season { get; set; }

    [Authored] public BattlePassTaskTooltipViewModel? TaskTooltip { get; set; }

    [Authored] public BattlePassProgressViewModel? Progress { get; set; }

    [Authored] public BattlePassRewardsViewModel? Rewards { get; set; }

    /// <summary>A tier's two rewards, and its piece of the way.</summary>
    [Authored] public SceneObject? TierTemplate { get; set; }

    public BattlePassDialogTabState TabState { get; private set; } = BattlePassDialogTabState.Rewards;

    public int ChosenTab => TabState == BattlePassDialogTabState.Rewards ? 0 : 1;

    public string SeasonName => season is null ? "" : GameHelper.T("BattlePass", $"{season.id}_name");

    public bool IsAnyTierRewardCollectable => CollectableTierRewardCount > 0;

    public int CollectableTierRewardCount => BattlePassSeasonHelper.CollectableTierRewardCount(ModelRoot.Instance.ProtoDB, Now, Blob);

    public bool IsAnyTaskCollectable => CollectableTaskCount > 0;

    public int CollectableTaskCount => seasonData is null ? 0 : BattlePassSeasonHelper.CollectableTaskCount(seasonData);

    /// <summary>Those of the season, which the tab hides.</summary>
    public int SeasonTasksReady => seasonData?.SeasonTasks.Count(BattlePassSeasonHelper.IsCollectable) ?? 0;

    public bool AnySeasonTaskReady => SeasonTasksReady > 0;

    /// <summary>In days, and exactly at the end.</summary>
    public string TimeLeftText => !IsInitialized ? "" : IsEnding ? GameHelper.T(EndsIn, GameHelper.LocalizedDuration(TimeRemaining, 2)) : GameHelper.T(DaysLeft, TimeRemaining.Days);

    public string SeasonTimerText => IsInitialized ? SeasonTimer : "";

    /// <summary>What isn't taken by then is lost.</summary>
    public bool IsEnding => IsInitialized && TimeRemaining < LastDays;

    internal static string SeasonTimer => $"Event Resets: {ShortTimeFormatter.Format(TimeRemaining)}";

    private static PlayerBlob Blob => LocalPlayerInfo.Instance.Blob;

    private static DateTimeOffset Now => ModelRoot.Instance.TimeContext.UtcNow;

    private static TimeSpan TimeRemaining => BattlePassSeasonHelper.GetSeasonTimeRemaining(Blob, Now);

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        if (!ValidateArguments(models, out BattlePassDialogController? controller, out ProtoBattlePassSeason? active, out ProtoBattlePassTier[]? steps, out BattlePassSeasonData? data, out CurrencyData? currency))
        {
            LogInvalidArguments();
            return;
        }

        subscriptions.Dispose();
        base.Initialize(parent, models);
        (dialogController, season, tiers, seasonData, points) = (controller, active, steps, data, currency);
        Progress!.Initialize(this, [active, steps, currency]);
        TaskTooltip!.Initialize(this, [controller]);
        Daily!.Initialize(this, [controller, this, TaskTooltip, data.DailyTasks]);
        ShowRewardsTab();
        Follow(data);
    }

    public void ShowRewardsTab()
    {
        if (!Rewards!.IsInitialized)
        {
            Rewards.Initialize(this, [dialogController, tiers, TierTemplate, seasonData, points]);
        }

        Show(BattlePassDialogTabState.Rewards);
        SeasonStats.Track("reward_tab", "view", family: CollectableTierRewardCount.ToString(CultureInfo.InvariantCulture));
    }

    public void ShowTasksTab()
    {
        Season!.Initialize(this, [dialogController, this, TaskTooltip, seasonData!.SeasonTasks]);
        Show(BattlePassDialogTabState.Tasks);
        SeasonStats.Track("task_tab", "view", family: CollectableTaskCount.ToString(CultureInfo.InvariantCulture));
    }

    public void Close() => dialogController?.Close();

    /// <summary>What is told about a task goes first.</summary>
    public bool OnBackButton()
    {
        if (TaskTooltip!.IsTooltipEnabled)
        {
            TaskTooltip.HideToolTip();
        }
        else
        {
            Close();
        }

        return true;
    }

    public void ShowIntroDialog() => BattlePassIntroController.Show(isFromFtue: false);

    /// <summary>Where points are seen to arrive.</summary>
    internal SceneObject? FindPlaceForPoints() => TabState == BattlePassDialogTabState.Rewards ? Rewards?.Here : Progress?.Sign;

    /// <summary>The page is filled before it is shown.</summary>
    protected override void OnStart() => StartRoutine(FollowTime());

    protected override void OnDestroy()
    {
        subscriptions.Dispose();
        base.OnDestroy();
    }

    private void Show(BattlePassDialogTabState tab)
    {
        TabState = tab;
        NotifyAllPropertiesChanged();
    }

    private IEnumerator FollowTime()
    {
        while (TimeRemaining >= TimeSpan.Zero)
        {
            NotifyPropertyChanged(nameof(TimeLeftText));
            NotifyPropertyChanged(nameof(SeasonTimerText));
            NotifyPropertyChanged(nameof(IsEnding));
            yield return Engine.Wait.Seconds(BattlePassSeasonHelper.GetTimerUpdateFrequency(TimeRemaining));
        }

        Close();
    }

    // The tasks of a new day are others.
    private void Follow(BattlePassSeasonData data)
    {
        var flags = Blob.Flags;
        subscriptions.Add(() => data.TierFlags.CollectionModified += OnChanged, () => data.TierFlags.CollectionModified -= OnChanged);
        subscriptions.Add(() => points!.Changed += OnPointsChanged, () => points!.Changed -= OnPointsChanged);
        subscriptions.Add(() => flags.CollectionModified += OnFlagChanged, () => flags.CollectionModified -= OnFlagChanged);
        var collected = BattlePassSeasonHelper.AddTaskCollectedHandlers(data, OnChanged);
        var progress = BattlePassSeasonHelper.AddTaskProgressHandlers(data, OnChanged);
        subscriptions.Add(static () => { }, () =>
        {
            BattlePassSeasonHelper.RemoveTaskHandlers(collected, OnChanged);
            BattlePassSeasonHelper.RemoveTaskHandlers(progress, OnChanged);
        });
    }

    private void OnChanged(object? sender, EventArgs? change) => NotifyAllPropertiesChanged();

    private void OnPointsChanged(CurrencyDataEvent change) => NotifyAllPropertiesChanged();

    private void OnFlagChanged(object? sender, ObservableDictionary<string, int>.ModifiedEventArgs change)
    {
        if (change.Key == BattlePassSeasonHelper.PremiumBattlePassGrantEntryFlag)
        {
            NotifyAllPropertiesChanged();
        }
    }
}
