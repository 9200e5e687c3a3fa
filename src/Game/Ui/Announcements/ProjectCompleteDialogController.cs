using Spirefold.Engine;

namespace Spirefold;

/// <summary>Celebrates a moment of progress: a project, a discovery, a city that has grown. Several of them come one after the other.</summary>
public sealed class ProjectCompleteDialogController : DialogController
{
    private static readonly RecordName<ProtoPrefab> ProjectCompleteDialog = new("ProjectCompleteDialog");

    /// <summary>In seconds. After that a new building is no news: its name has risen over it.</summary>
    private const float LongestWait = 10;

    private readonly double announcedAt = Clock.Game;
    private readonly int merges = BuildModeModel.Instance.Merges;
    private bool isShown;

    private ProjectCompleteDialogController(AnnouncementType type) => Type = type;

    public enum AnnouncementType
    {
        ProjectComplete,
        CityScore,
        CritterDiscovered,
        BuildingDiscovered,
        CityPopulationMilestone,
        CityPopulationReward,
        EPDiscovered,
        TownSquare,
        CapRaise,
        CitizenDiscovered,
    }

    public override ToDoList.Priority Priority => ToDoList.Priority.MID;

    public override RecordName<ProtoPrefab> ID => ProjectCompleteDialog;

    public override bool ComesByItself => Type is not (AnnouncementType.ProjectComplete or AnnouncementType.CityPopulationMilestone);

    public AnnouncementType Type { get; private set; }

    /// <summary>The completed project.</summary>
    public ProtoProject? ProtoData { get; private init; }

    public string? DiscoveryId { get; private init; }

    /// <summary>Coins and gems that came with it.</summary>
    public IReadOnlyCollection<KeyValuePair<ProtoCurrency, int>>? Paid { get; private init; }

    public string StatKingdom => Type == AnnouncementType.ProjectComplete ? "project_complete" : DiscoveryId is null ? "discovery_unique" : "discovery";

    public string? StatClass => Type == AnnouncementType.ProjectComplete
        ? ProtoData?.ProjectScheduleId
        : DiscoveryId is null ? Type.ToString() : ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoBuilding>(DiscoveryId)?.GetZoneTrackingName() ?? "non_building";

    public string? StatFamily => Type == AnnouncementType.ProjectComplete ? ProtoData?.id : DiscoveryId;

    /// <summary>In a lesson there are new buildings enough; they aren't announced later either. Who has merged again looks at what came of that.</summary>
    private bool IsOldNews => Type == AnnouncementType.BuildingDiscovered
        && (ToDoList.OuterController is not null || Clock.Game > announcedAt + LongestWait || BuildModeModel.Instance.Merges > merges);

    public static void Show(ProtoProject? protoData, IReadOnlyCollection<KeyValuePair<ProtoCurrency, int>>? paid = null)
    {
        if (protoData is not null)
        {
            ToDoList.Add(new ProjectCompleteDialogController(AnnouncementType.ProjectComplete) { ProtoData = protoData, Paid = paid });
        }
    }

    /// <summary>The city has a new title.</summary>
    public static void ShowTitle(IReadOnlyCollection<KeyValuePair<ProtoCurrency, int>> paid) =>
        ToDoList.Add(new ProjectCompleteDialogController(AnnouncementType.CityPopulationMilestone) { Paid = paid });

    public static void Show(AnnouncementType type, string? discoveryId = null) =>
        ToDoList.Add(new ProjectCompleteDialogController(type) { DiscoveryId = discoveryId });

    public void SetType(AnnouncementType type) => Type = type;

    public void Close() => OnBackButton();

    /// <summary>Who has just been led somewhere looks at that first.</summary>
    public override ToDoList.State CheckState() =>
        IsOldNews ? ToDoList.State.ABORT
            : GenericForcedDialogController.IsPlayerLooking ? ToDoList.State.PENDING
            : ToDoList.State.READY;

    public override void Exit()
    {
        if (isShown)
        {
            isShown = false;
            Track("close");
            UIRootViewModel.Instance?.ShowTaskAssistant();
        }

        base.Exit();
    }

    /// <summary>The city stays bright behind it.</summary>
    protected override void Initialize(SceneObject go)
    {
        isShown = true;
        Track("view");
        UIRootViewModel.Instance?.HideTaskAssistant();
        InitializeOrExit<ProjectCompleteViewModel>(go, viewModel => viewModel.Initialize(this));
    }

    private void Track(string phylum) => StatManager.TrackCount("dialog", StatKingdom, phylum, StatClass, StatFamily, ModelRoot.Instance.CityScoreText, 1);
}
