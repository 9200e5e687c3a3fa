namespace Spirefold;

/// <summary>How far each advisor's project is: it follows money, city score and features, and calls to mind what the player never looked at.</summary>
public sealed class ProjectMonitoringSystem : IDisposable
{
    // Wakes up when the wait is surely over.
    private static readonly TimeSpan Slack = TimeSpan.FromSeconds(1);

    private readonly IProtoDatabase protoDB;
    private readonly ICityHost host;
    private readonly GameboardModel board;
    private readonly FeatureMonitoringSystem features;
    private readonly CityScoreMonitoringSystem cityScore;
    private readonly Dictionary<string, ProjectState> projects;
    private bool isReminderSet;
    private bool isDisposed;

    public ProjectMonitoringSystem(
        IProtoDatabase protoDB, ICityHost host, GameboardModel board, FeatureMonitoringSystem features, CityScoreMonitoringSystem cityScore)
    {
        this.protoDB = protoDB;
        this.host = host;
        this.board = board;
        this.features = features;
        this.cityScore = cityScore;
        projects = protoDB.EnumerateDataByType<ProtoProjectSchedule>().ToDictionary(static s => s.id, static s => new ProjectState(s));
        board.OnGameboardInitialized += OnGameboardInitialized;
        board.WalletCurrencyChanged += OnCurrencyChanged;
        features.Features.CollectionModified += OnFeaturesModified;
        cityScore.CityScore.Changed += OnCityScoreChanged;
        host.LocalBlob.ProjectScheduleProgress.CollectionModified += OnProgressChanged;
    }

    /// <summary>Something that is shown of a schedule has changed.</summary>
    public event Action<string>? OnProjectStatusChanged;

    public enum ProjectScheduleState
    {
        /// <summary>Its points can't be earned yet.</summary>
        LOCKED = 0,

        /// <summary>New in this run of the game, and not looked at.</summary>
        JUST_UNLOCKED = 1,

        /// <summary>Not looked at for so long that the player is reminded.</summary>
        NEW = 2,
        ACTIVE = 3,

        /// <summary>The project can be completed.</summary>
        COMPLETE = 4,
        ALL_COMPLETE = 5,
    }

    public static ProjectMonitoringSystem Instance => ModelRoot.Instance.ProjectMonitoringSystem;

    /// <summary>By schedule id.</summary>
    public IReadOnlyDictionary<string, ProjectState> Projects => projects;

    /// <summary>The largest number when no project asks for a score any more.</summary>
    public static int GetCityScoreReqForProject(ProtoProjectSchedule? schedule, PlayerBlob? blob) => schedule.CurrentChoice(blob)?.CityScore ?? int.MaxValue;

    public ProjectState? GetProgress(string projectScheduleId) => projects.GetValueOrDefault(projectScheduleId);

    /// <summary>The player looks at a schedule.</summary>
    public void OnProjectFocused(string? scheduleId)
    {
        if (!string.IsNullOrEmpty(scheduleId))
        {
            MarkProjectAsViewed(scheduleId).LogExceptions();
        }
    }

    /// <summary>Whether more points of a kind would be lost: their project has enough, and no task of the season asks for them.</summary>
    public bool IsFull(string currencyId) => FindNeed(currencyId) is { Missing: 0 };

    /// <summary>How many more points of a kind the player's project takes; 0 for everything else.</summary>
    public int CountMissing(string currencyId) =>
        projects.Values.FirstOrDefault(p => p.ItemId == currencyId) is { State: not ProjectScheduleState.LOCKED } project ? CountMissing(project) : 0;

    /// <summary>How many of these points would be lost. Those of an advisor whom the player doesn't know yet count among them.</summary>
    public int CountUseless(string currencyId, int amount) =>
        FindNeed(currencyId) is var (isLocked, missing) ? amount - Math.Min(isLocked ? 0 : missing, amount) : 0;

    /// <summary>Whether points are more than their project still needs. What is over is lost with it.</summary>
    public bool IsTooMuch(string currencyId, int amount) =>
        projects.Values.Any(p => p.ItemId == currencyId && p.Project is not null && amount > CountMissing(p));

    /// <summary>Projects that can soon be completed, and need fewer points than these. Whoever completes them first loses none.</summary>
    public IEnumerable<ProjectState> FindNearlyFull(IReadOnlyDictionary<string, int> points) =>
        from project in projects.Values
        where project is { Project: not null, State: not ProjectScheduleState.LOCKED, MeetsCityScoreRequirement: true } && project.Current * 2 >= project.Project.Points
        let amount = points.GetValueOrDefault(project.ItemId ?? "")
        where amount > 0 && IsTooMuch(project.ItemId!, amount)
        select project;

    public async Task MarkProjectAsViewed(string scheduleId)
    {
        await host.CommitAsync(new ViewProject(host.Time.UtcNow, scheduleId));
        if (projects.TryGetValue(scheduleId, out var project))
        {
            if (project.State == ProjectScheduleState.JUST_UNLOCKED)
            {
                project.State = ProjectScheduleState.ACTIVE;
                OnProjectStatusChanged?.Invoke(scheduleId);
            }

            Update(project);
        }
    }

    public void Dispose()
    {
        if (!isDisposed)
        {
            isDisposed = true;
            board.OnGameboardInitialized -= OnGameboardInitialized;
            board.WalletCurrencyChanged -= OnCurrencyChanged;
            features.Features.CollectionModified -= OnFeaturesModified;
            cityScore.CityScore.Changed -= OnCityScoreChanged;
            host.LocalBlob.ProjectScheduleProgress.CollectionModified -= OnProgressChanged;
        }
    }

    /// <summary>Null for what is always welcome.</summary>
    private (bool IsLocked, int Missing)? FindNeed(string currencyId) =>
        projects.Values.FirstOrDefault(p => p.ItemId == currencyId) is { } project && !BattlePassTaskHelper.AsksFor(protoDB, host.LocalBlob, host.Time.UtcNow, currencyId)
            ? (project.State == ProjectScheduleState.LOCKED, CountMissing(project))
            : null;

    // During a visit the board shows the host's money.
    private int CountMissing(ProjectState project) =>
        project.Project is { } current ? Math.Max(0, current.Points - host.LocalBlob.Wallet.GetCurrency(project.ItemId!).GetAmount()) : 0;

    private void OnGameboardInitialized()
    {
        UpdateAll(initialLoad: true);
        SetReminder();
    }

    private void OnCurrencyChanged(CurrencyDataEvent change)
    {
        foreach (var project in projects.Values)
        {
            if (project.ItemId == change.Currency.id)
            {
                Update(project);
            }
        }
    }

    private void OnFeaturesModified(object? sender, EventArgs args) => UpdateAll();

    private void OnCityScoreChanged(object? sender, EventArgs? args) => UpdateAll();

    private void OnProgressChanged(object? sender, EventArgs args)
    {
        UpdateAll();
        SetReminder();
    }

    private void UpdateAll(bool initialLoad = false)
    {
        foreach (var project in projects.Values)
        {
            Update(project, initialLoad);
        }
    }

    private void Update(ProjectState project, bool initialLoad = false)
    {
        var before = (project.Project, project.Current, project.CityScore, project.State);
        project.Project = project.Schedule.CurrentProject(host.LocalBlob);
        project.Current = project.ItemId is { Length: > 0 } currency ? board.GetWalletCurrency(currency).GetAmount() : 0;
        project.CityScore = cityScore.CityScore.Value;
        project.State = GetState(project, initialLoad);
        if (before == (project.Project, project.Current, project.CityScore, project.State))
        {
            return;
        }

        if (project.State == ProjectScheduleState.COMPLETE && before.State != project.State && !initialLoad)
        {
            StatManager.TrackCount("hud_click", "project", "ready", project.Schedule.id, project.Project!.id, host.CityScoreText, 1);
        }

        OnProjectStatusChanged?.Invoke(project.Schedule.id);
    }

    private ProjectScheduleState GetState(ProjectState project, bool initialLoad)
    {
        if (!IsUnlocked(project))
        {
            return ProjectScheduleState.LOCKED;
        }

        if (project.Project is null)
        {
            return ProjectScheduleState.ALL_COMPLETE;
        }

        if (project is { MeetsPointsRequirement: true, MeetsCityScoreRequirement: true })
        {
            return ProjectScheduleState.COMPLETE;
        }

        if (!initialLoad && project.State is ProjectScheduleState.LOCKED or ProjectScheduleState.JUST_UNLOCKED)
        {
            return ProjectScheduleState.JUST_UNLOCKED;
        }

        return project.Schedule.HasNew(host.LocalBlob, protoDB, host.Time.UtcNow) ? ProjectScheduleState.NEW : ProjectScheduleState.ACTIVE;
    }

    private bool IsUnlocked(ProjectState project) =>
        protoDB.GetDataByTypeAndId<ProtoCurrency>(project.ItemId ?? "") is { } currency && features.IsFeatureUnlocked(currency.UnlockFeature);

    /// <summary>Comes back when the next project has waited long enough.</summary>
    private void SetReminder()
    {
        if (isReminderSet)
        {
            return;
        }

        var patience = TimeSpan.FromSeconds(protoDB.GetSetting(Settings.NewProjectReminder));
        var due = host.LocalBlob.NewProjects.Values.Select(since => since + patience - host.Time.UtcNow).Where(static t => t > TimeSpan.Zero).ToArray();
        if (due.Length > 0)
        {
            isReminderSet = true;
            host.After(due.Min() + Slack, Remind);
        }
    }

    private void Remind()
    {
        isReminderSet = false;
        if (!isDisposed)
        {
            UpdateAll();
            SetReminder();
        }
    }

    /// <summary>The current project of a schedule, and what the player has towards it.</summary>
    public sealed class ProjectState(ProtoProjectSchedule schedule)
    {
        public ProtoProjectSchedule Schedule { get; } = schedule;

        public ProtoProject? Project { get; internal set; }

        /// <summary>Id of the currency that pays for the projects.</summary>
        public string? ItemId => Schedule.Currency;

        public int Current { get; internal set; }

        public int CityScore { get; internal set; }

        public ProjectScheduleState State { get; internal set; }

        public bool MeetsPointsRequirement => Current >= Project?.Points;

        public bool MeetsCityScoreRequirement => CityScore >= Project?.CityScore;
    }
}
