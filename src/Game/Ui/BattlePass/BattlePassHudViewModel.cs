using System.Collections;
using System.Globalization;
using System.Numerics;
using Quarn.Content.QLocalization;
using Quarn.Core.QLogger;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>The season on the HUD: the last step that was reached, what can be taken, and a plate for each task that is done. It also lets seasons and their days begin.</summary>
public sealed class BattlePassHudViewModel : ViewModelBase
{
    private const string Button = "BattlePassHud";
    private const string Toast = "BattlePassToast";
    private const string TasksViewed = "BattlePassDailyTaskViewed";
    private const string TaskComplete = "HUDToaster_CompleteTask";
    private const string SeasonEnds = "HUDToaster_SeasonEnds";
    private const float SecondsOfToast = 5;

    // For who is on his way to it. A click that comes too late would meet a house.
    private const float SecondsToClick = 3;

    private static readonly TimeSpan Day = TimeSpan.FromDays(1);
    private static readonly TimeSpan LastDays = TimeSpan.FromDays(2);
    private static readonly RecordName<ProtoSound> PlanShow = new("PlanShow");
    private static readonly PerHost<bool> toasterShowing = new(static () => false);

    private readonly Subscriptions subscriptions = new();
    private readonly Observable<int> shouldShowBadge = new();
    private List<Observable<int>>? taskProgressObservables;
    private Routine? toaster;
    private Routine? showBadge;
    private Routine? refreshDailyTasks;
    private Routine? startBattlePassSeason;
    private bool isStale;
    private bool isOver;
    private bool wasReminded;
    private bool isTaking;

    // It is said once; then the badge goes on saying it.
    private BattlePassTaskData? announced;

    public enum HudState
    {
        OffScreen = 0,
        OnScreen = 1,
        TaskComplete = 2,

        /// <summary>The tasks are those of a day that is over.</summary>
        Expired = 3,
        NewSeason = 4,
        TierReward = 5,
    }

    /// <summary>Where points leave from that are taken from the plate.</summary>
    [Authored] public SceneObject? Plate { get; set; }

    /// <summary>A finished task is being announced.</summary>
    public static bool ToasterShowing { get => toasterShowing.Value; private set => toasterShowing.Value = value; }

    public bool ShouldShowBadge => shouldShowBadge.Value > 0;

    /// <summary>What can be taken: tasks and rewards.</summary>
    public int BadgeCount => IsInitialized ? BattlePassSeasonHelper.CollectableTaskCount(Data) + BattlePassSeasonHelper.CollectableTierRewardCount(Database, Now, Blob) : 0;

    public bool HasBadge => ShouldShowBadge && BadgeCount > 0;

    /// <summary>The last that the player has reached.</summary>
    public int Step => Tiers.Count(static t => t.PointRequirement <= SeasonStats.Points);

    public bool HasStep => Step > 0;

    /// <summary>How far the next one is.</summary>
    public float WayToNextStep =>
        BattlePassSeasonHelper.TryGetCurrentTierProgress(Tiers, IsInitialized ? SeasonStats.Points : 0, out _, out var progress, out _, out _) ? Math.Min(1, progress) : 0;

    /// <summary>The plate tells of the season's end, and of no task.</summary>
    public bool IsReminding { get; private set; }

    public string GetToastLocKey => IsReminding ? SeasonEnds : GetCollectableTask() is { } task ? BattlePassTaskViewModel.TaskLocKey(task) + "_completed" : TaskComplete;

    /// <summary>What the finished task brings.</summary>
    public string ToastRewards => BattlePassTaskViewModel.TaskRewards(GetCollectableTask()) ?? "";

    public int GetToastTaskTargetProgress => BattlePassTaskViewModel.TaskTargetProgress(GetCollectableTask());

    public int GetToastTaskLevel => BattlePassTaskViewModel.TaskLevel(GetCollectableTask());

    public LocalizerToken? GetToastTaskCritterToken => BattlePassTaskViewModel.TaskCritterToken(GetCollectableTask());

    public LocalizerToken? GetToastTaskBuildingToken => BattlePassTaskViewModel.TaskBuildingToken(GetCollectableTask());

    public LocalizerToken? GetToastTaskItemToken => BattlePassTaskViewModel.TaskItemToken(GetCollectableTask());

    public LocalizerToken? GetToastTaskTypeToken => BattlePassTaskViewModel.TaskTypeToken(GetCollectableTask());

    private static ModelRoot Game => ModelRoot.Instance;

    private static IProtoDatabase Database => Game.ProtoDB;

    private static PlayerBlob Blob => LocalPlayerInfo.Instance.Blob;

    private static BattlePassSeasonData Data => Blob.BattlePassSeasonData;

    private static DateTimeOffset Now => Game.TimeContext.UtcNow;

    private static bool IsTimeUp =>
        BattlePassSeasonHelper.GetSeasonTimeRemaining(Blob, Now) < TimeSpan.Zero || BattlePassTaskHelper.GetDailyTaskTimeRemaining(Blob, Now) < TimeSpan.Zero;

    /// <summary>Behind a dialog it would lie in the dark, and beside a panel a click would only close that.</summary>
    private bool CanShowToast => InputSystem.Instance.CheckEnabledUI(Plate);

    private ProtoBattlePassTier[] Tiers =>
        IsInitialized && BattlePassSeasonHelper.FindPlayerActiveSeason(Database, Now, Blob) is { } season ? BattlePassSeasonHelper.FindTiersForSeason(Database, season) : [];

    public void OpenBattlePassDialog()
    {
        if (!BattlePassDialogController.Show())
        {
            CheckState();
            return;
        }

        StatManager.TrackCount("hud_click", "battle_pass", "view", null, ShouldShowBadge ? "1" : "0", Game.CityScoreText, SeasonStats.Points);
        Preferences.Set(TasksViewed, Data.DailyTaskStartTime.Value.ToString(CultureInfo.InvariantCulture));
        SoundSystem.RaiseAudio(PlanShow);
    }

    /// <summary>Takes the points of the task that is announced, without a way through the season's page.</summary>
    public void TakeTask()
    {
        if (IsReminding || GetCollectableTask() is not { TaskId: { } id })
        {
            OpenBattlePassDialog();
        }
        else if (!isTaking)
        {
            TakeAsync(id).LogExceptions();
        }
    }

    protected override void OnStart()
    {
        HUDTween.Hide(Toast);
        BeginWhenFounded();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        NotifyPropertyChanged(nameof(ShouldShowBadge));
    }

    protected override void OnUpdate()
    {
        BeginWhenFounded();

        // No event tells of the end of a day or a season. A player who is looking at the old one sees it end first.
        var wasOver = isOver;
        isOver = IsInitialized && !ToDoList.Busy && IsTimeUp;
        isStale |= isOver && !wasOver;
        if (isStale)
        {
            isStale = false;
            CheckState();
        }
    }

    protected override void OnDestroy()
    {
        subscriptions.Dispose();
        BattlePassSeasonHelper.RemoveTaskHandlers(taskProgressObservables, OnChanged);
        base.OnDestroy();
    }

    private async Task TakeAsync(string taskId)
    {
        isTaking = true;
        HUDTween.Hide(Toast);
        if (await BattlePassDialogController.TakeTaskAsync(taskId) && UIContext.Instance is var context && context.FindDooberParams(PlayerBlob.CurrencyBPPointId) is { } flight)
        {
            flight = flight.Shower(new DooberSpawnParameters { NumDoobersToSpawn = 5 });
            flight.OverrideTargetingParameters(Plate);
            GameComponent.Instance.StartRoutine(context.SpawnDoobers(flight));
        }
    }

    private static BattlePassTaskData? GetCollectableTask() => Data.DailyTasks.Concat(Data.SeasonTasks).FirstOrDefault(BattlePassSeasonHelper.IsCollectable);

    // Asking an empty game for its purse would make one, of which the server knows nothing.
    private void BeginWhenFounded()
    {
        if (IsInitialized || !Blob.Initialized)
        {
            return;
        }

        Initialize(null, null);
        HUDTween.Hide(Button);
        Follow();
        FollowTasks();
    }

    private void Follow()
    {
        var (data, points, flags) = (Data, Blob.Wallet.GetCurrency(PlayerBlob.CurrencyBPPointId), Blob.Flags);
        var (features, board) = (FeatureMonitoringSystem.Instance.Features, GameboardModel.Instance);
        subscriptions.Add(() => data.TierFlags.CollectionModified += OnChanged, () => data.TierFlags.CollectionModified -= OnChanged);
        subscriptions.Add(() => points.Changed += OnPointsChanged, () => points.Changed -= OnPointsChanged);
        subscriptions.Add(() => flags.CollectionModified += OnFlagChanged, () => flags.CollectionModified -= OnFlagChanged);
        subscriptions.Add(() => features.CollectionModified += OnChanged, () => features.CollectionModified -= OnChanged);
        subscriptions.Add(() => board.OnGameboardInitialized += FollowTasks, () => board.OnGameboardInitialized -= FollowTasks);
        subscriptions.Follow(data.DailyTaskStartTime, FollowTasks);
        subscriptions.Follow(shouldShowBadge, NotifyAllPropertiesChanged);
    }

    /// <summary>A new day has others.</summary>
    private void FollowTasks()
    {
        BattlePassSeasonHelper.RemoveTaskHandlers(taskProgressObservables, OnChanged);
        taskProgressObservables = BattlePassSeasonHelper.AddTaskProgressHandlers(Data, OnChanged);
        isStale = true;
    }

    // Most of it comes in the middle of a transaction, which has yet to do the rest.
    private void OnChanged(object? sender, EventArgs? change) => isStale = true;

    private void OnPointsChanged(CurrencyDataEvent change) => isStale = true;

    private void OnFlagChanged(object? sender, ObservableDictionary<string, int>.ModifiedEventArgs change)
    {
        isStale |= change.Key == BattlePassSeasonHelper.PremiumBattlePassGrantEntryFlag;
    }

    private HudState GetState()
    {
        if (!IsInitialized || !GrantHelper.IsFeatureUnlocked(Blob, ProtoFeature.BattlePass))
        {
            return HudState.OffScreen;
        }

        if (BattlePassSeasonHelper.FindPlayerActiveSeason(Database, Now, Blob) is null)
        {
            return BattlePassSeasonHelper.FindNextActiveSeason(Database, Now, Data.SeasonId.Value) is null ? HudState.OffScreen : HudState.NewSeason;
        }

        var dayLeft = BattlePassTaskHelper.GetDailyTaskTimeRemaining(Blob, Now);
        return GameboardModel.Instance.Visiting ? HudState.OffScreen
            : dayLeft < TimeSpan.Zero || dayLeft > Day ? HudState.Expired
            : GetCollectableTask() is not null ? HudState.TaskComplete
            : BattlePassSeasonHelper.IsAnyTierRewardCollectable(Database, Now, Blob) ? HudState.TierReward
            : HudState.OnScreen;
    }

    private void CheckState()
    {
        NotifyAllPropertiesChanged();
        var state = GetState();
        if (state == HudState.OffScreen)
        {
            HUDTween.Hide(Button);
            return;
        }

        HUDTween.Show(Button);
        switch (state)
        {
            case HudState.Expired:
                Begin(ref refreshDailyTasks, static () =>
                {
                    Preferences.Delete(TasksViewed);
                    return SeasonDay.BeginAsync();
                });
                break;
            case HudState.NewSeason:
                Begin(ref startBattlePassSeason, static () => Game.TransactionProcessor.CommitAsync(new StartBattlePassSeason(Now)));
                break;
            case HudState.TaskComplete or HudState.TierReward:
                Announce(state);
                break;
        }
    }

    /// <summary>Who comes in the last days hears that rewards would be lost. That comes once, and before anything else.</summary>
    private void Announce(HudState state)
    {
        var mustRemind = !wasReminded && BattlePassSeasonHelper.GetSeasonTimeRemaining(Blob, Now) < LastDays;
        if ((mustRemind || (state == HudState.TaskComplete && GetCollectableTask() != announced)) && toaster is not { IsRunning: true } && ToDoList.Controller is not BattlePassDialogController)
        {
            wasReminded |= mustRemind;
            toaster = GameComponent.Instance.StartRoutine(ShowToast(mustRemind));
        }

        if (showBadge is not { IsRunning: true })
        {
            showBadge = GameComponent.Instance.StartRoutine(ShowBadge());
        }
    }

    private IEnumerator ShowToast(bool reminds)
    {
        if (!reminds && GetCollectableTask() is null)
        {
            Log<BattlePassHudViewModel>.Error("Attempting to show task toaster but no tasks are collectable");
            yield break;
        }

        while (!CanShowToast)
        {
            yield return null;
        }

        if (!reminds)
        {
            if (GetCollectableTask() is not { } task)
            {
                // The player has taken it meanwhile.
                yield break;
            }

            announced = task;
            var record = BattlePassTaskViewModel.FindRecord(task);
            SeasonStats.Track("task", "ready", SeasonStats.ClassOf(record), record?.id.ToLowerInvariant());
        }

        (IsReminding, ToasterShowing, isTaking) = (reminds, true, false);
        NotifyAllPropertiesChanged();
        HUDTween.Show(Toast);
        var (time, nearest) = (0f, float.PositiveInfinity);
        for (; time < SecondsOfToast && !isTaking && CanShowToast; time += Clock.Delta)
        {
            if (FindWayOfMouse() is var way && way < nearest)
            {
                (nearest, time) = (way, Math.Min(time, SecondsOfToast - SecondsToClick));
            }

            yield return null;
        }

        if (time < SecondsOfToast && !isTaking && ToDoList.Controller is not BattlePassDialogController)
        {
            // Something else came between. Once that has gone, the player has the whole time again.
            (announced, isStale) = (null, true);
            wasReminded &= !reminds;
        }

        HUDTween.Hide(Toast);
        (IsReminding, ToasterShowing) = (false, false);
    }

    /// <summary>To the plate, in pixels.</summary>
    private float FindWayOfMouse()
    {
        var plate = UIHelper.RectTransformToScreenSpace((CanvasRect)Plate!.Transform, UIContext.Instance.UICamera!);
        return Vector2.Distance(Input.PointerPosition, Vector2.Clamp(Input.PointerPosition, plate.Position, plate.Position + plate.Size));
    }

    private IEnumerator ShowBadge()
    {
        shouldShowBadge.Value++;
        while (GetState() is HudState.TaskComplete or HudState.TierReward)
        {
            // The state takes a while to find, and most of the time something waits. What is taken leaves the badge at once.
            yield return Wait.Seconds(1);
        }

        shouldShowBadge.Value--;
    }

    private static void Begin(ref Routine? running, Func<Task> work)
    {
        if (running is not { IsRunning: true })
        {
            running = GameComponent.Instance.StartRoutine(Run(work));
        }
    }

    private static IEnumerator Run(Func<Task> work)
    {
        var task = work();
        while (!task.IsCompleted)
        {
            yield return null;
        }

        task.LogExceptions();
    }
}
