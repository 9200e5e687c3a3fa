using System.Collections;
using Spirefold.Engine;
using static Spirefold.ProjectMonitoringSystem;

namespace Spirefold;

/// <summary>A card of the HUD: how far an advisor's project is. A tap opens the advisor's page.</summary>
public sealed class HUDProjectCardViewModel : ViewModelBase
{
    private const float CountSeconds = 0.4f;
    private const float SecondsOfALook = 2;

    private static readonly TextName Ratio = new("Dialogs", "Ratio");

    private ProtoProjectSchedule? schedule;
    private Observable<int>? income;
    private ProjectScheduleState currentState;
    private int shownPoints;
    private Routine? counting;
    private bool isFocused;
    private bool hideReadyBubble;
    private bool isStale;
    private StepKind step;
    private string? shownReward;

    [Authored] public string ProjectScheduleId { get; set; } = "";

    /// <summary>What the project brings.</summary>
    [Authored] public EnhancementInfoIconViewModel? Reward { get; set; }

    public ProjectScheduleState CurrentState => currentState;

    public bool HasProject => Progress?.Project is not null;

    public bool ShouldShowNotif => currentState == ProjectScheduleState.NEW;

    /// <summary>The project can be completed, and its page isn't open.</summary>
    public bool ShowReadyBubble => currentState == ProjectScheduleState.COMPLETE && !hideReadyBubble;

    public string ProgressText => GameHelper.T2(Ratio, "num1", GameHelper.FormatNumber(Math.Min(shownPoints, Required)), "num2", GameHelper.FormatNumber(Required));

    public float SliderProgress => Math.Min(1, (float)shownPoints / Required);

    public bool HasAnyProgress => SliderProgress > 0;

    /// <summary>Nothing about it is new or finished.</summary>
    public bool ShowIcon => currentState == ProjectScheduleState.ACTIVE;

    public bool MeetsCityScoreRequirements => Progress?.MeetsCityScoreRequirement == true;

    public bool MeetsPointRequirements => Points >= Required;

    /// <summary>The points are there and counted, and the city still has to grow.</summary>
    public bool WaitsForCityScore => HasProject && shownPoints >= Required && !MeetsCityScoreRequirements;

    /// <summary>More than points will be missing when they are there.</summary>
    public bool LacksCityScoreToo => HasProject && !MeetsCityScoreRequirements && !WaitsForCityScore;

    /// <summary>It waits for city score, and the player can have all of that now. This is the first step.</summary>
    public StepKind Step
    {
        get => step;
        private set
        {
            SetProperty(ref step, value);
            NotifyPropertyChanged(nameof(NeedsCityScore));
        }
    }

    /// <summary>It waits for city score, and the player has to wait, too.</summary>
    public bool NeedsCityScore => WaitsForCityScore && step == StepKind.None;

    /// <summary>There is no room for seven digits.</summary>
    public string RequiredCityScore => Progress?.Project?.CityScore is >= 1_000_000 and var millions
        ? GameHelper.FormatNumber(millions, "shortNumber")
        : GameHelper.FormatNumber(Progress?.Project?.CityScore ?? 0);

    public bool ShowCurrencyRate => HasProject && !MeetsPointRequirements && income?.Value > 0;

    /// <summary>Points an hour.</summary>
    public string CurrencyRate => GameHelper.FormatNumber(income?.Value ?? 0, "shortNumber");

    /// <summary>The open dialog shows this advisor's page.</summary>
    public bool IsFocused
    {
        get => isFocused;
        private set => SetProperty(ref isFocused, value);
    }

    private static GameboardModel Board => ModelRoot.Instance.GameboardModel;

    private ProjectState? Progress => ProjectMonitoringSystem.Instance.GetProgress(ProjectScheduleId);

    private int Points => Progress?.Current ?? 0;

    private int Required => Math.Max(1, Progress?.Project?.Points ?? 1);

    public void OnProjectCardPressed()
    {
        if (currentState == ProjectScheduleState.LOCKED || schedule is null)
        {
            return;
        }

        var project = schedule.CurrentChoice(LocalPlayerInfo.Instance.Blob)?.Project;
        StatManager.TrackCount("hud_click", "project", "view", schedule.id, project, ModelRoot.Instance.CityScoreText, 1);
        EnhancementDialogController.Show(schedule);
    }

    protected override void OnStart()
    {
        schedule = ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoProjectSchedule>(ProjectScheduleId);
        income = Board.GetAverageCurrencyPerHourObservable(schedule?.Currency ?? "");
        Initialize(null, null);
        Follow();
        Every(SecondsOfALook, LookForStep);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        if (IsInitialized)
        {
            Follow();
        }
    }

    protected override void OnDisable()
    {
        if (IsInitialized)
        {
            ProjectMonitoringSystem.Instance.OnProjectStatusChanged -= OnProjectStatusChanged;
            Board.OnGameboardInitialized -= MarkStale;
            income!.Changed -= OnAverageCurrencyPerHourChanged;
            EnhancementDialogViewModel.OnEnhancementFocused -= OnProjectFocused;
            ToDoList.Instance.OnControllerChanged -= OnControllerChanged;
        }

        base.OnDisable();
    }

    protected override void OnUpdate()
    {
        if (isStale)
        {
            Refresh();
        }
    }

    private void Follow()
    {
        ProjectMonitoringSystem.Instance.OnProjectStatusChanged += OnProjectStatusChanged;
        Board.OnGameboardInitialized += MarkStale;
        income!.Changed += OnAverageCurrencyPerHourChanged;
        EnhancementDialogViewModel.OnEnhancementFocused += OnProjectFocused;
        ToDoList.Instance.OnControllerChanged += OnControllerChanged;
        shownPoints = Points;
        Refresh();
    }

    // A game that is loaded changes it many times at once, and each reward's model would be built.
    private void MarkStale() => isStale = true;

    private void OnProjectStatusChanged(string scheduleId) => isStale |= scheduleId == ProjectScheduleId;

    private void OnAverageCurrencyPerHourChanged(object? sender, EventArgs? args) => MarkStale();

    private void OnProjectFocused(string scheduleId) => IsFocused = scheduleId == ProjectScheduleId;

    private void OnControllerChanged()
    {
        if (!Board.Visiting)
        {
            SetProperty(ref hideReadyBubble, ToDoList.Controller is EnhancementDialogController or EnhancementDialogTooltipController, nameof(ShowReadyBubble));
        }
    }

    // The card tells of the player's own city.
    private void Refresh()
    {
        isStale = false;
        if (Board.Visiting || Progress is not { } progress)
        {
            return;
        }

        currentState = progress.State;

        // An advisor who has no project left shows himself.
        var reward = progress.Project?.Icon ?? schedule?.Advisor;
        if (Reward is not null && reward != shownReward)
        {
            shownReward = reward;
            Reward.Initialize(this, [shownReward]);
        }

        ShowPoints();
        LookForStep();
        NotifyAllPropertiesChanged();
    }

    private void LookForStep()
    {
        if (!Board.Visiting)
        {
            var missing = Progress?.Project?.CityScore - Progress?.CityScore ?? 0;
            Step = WaitsForCityScore && ScoreOutlook.Newest.FindPlan(missing) is { IsEnough: true, Steps: [var first, ..] } ? first.Kind : StepKind.None;
        }
    }

    /// <summary>Counts up while points land. What was spent is gone at once, and what is ready is full.</summary>
    private void ShowPoints()
    {
        counting?.Stop();
        if (Points > shownPoints && currentState is not (ProjectScheduleState.LOCKED or ProjectScheduleState.COMPLETE))
        {
            counting = StartRoutine(Count(shownPoints, Points));
        }
        else
        {
            shownPoints = Points;
        }
    }

    private IEnumerator Count(int from, int to)
    {
        for (var time = 0f; shownPoints < to; time += Clock.Delta)
        {
            shownPoints = from + (int)MathF.Ceiling((to - from) * Math.Min(1, time / CountSeconds));
            NotifyPropertyChanged(nameof(ProgressText));
            NotifyPropertyChanged(nameof(SliderProgress));
            NotifyPropertyChanged(nameof(WaitsForCityScore));
            NotifyPropertyChanged(nameof(LacksCityScoreToo));
            NotifyPropertyChanged(nameof(NeedsCityScore));
            yield return null;
        }

        LookForStep();
    }
}
