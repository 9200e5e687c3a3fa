using Quarn.Content.QLocalization;
using Spirefold.Engine;
using static Spirefold.ProjectMonitoringSystem;

namespace Spirefold;

/// <summary>An advisor's page: the project that is proposed now, what it asks for and brings, and the one after it.</summary>
public sealed partial class EnhancementContentViewModel : ViewModelBase
{
    private const string Dialogs = "Dialogs";
    private const string Enhancements = "Enhancements";
    private const float SecondsOfAnEstimate = 60;
    private const float SecondsOfAStep = 2;

    private EnhancementDialogViewModel? dialog;
    private ProtoProjectSchedule? schedule;
    private ProtoProject? project;
    private ProtoProject? nextProject;
    private bool isPreviewing;
    private bool isShowingInfo;
    private bool isTooltipVisible;
    private bool isFollowing;

    [Authored] public string ProjectScheduleId { get; set; } = "";

    [Authored] public SceneObject? CantAffordFlyOffPrefab { get; set; }

    [Authored] public Transform? CantAffordFlyOffTransform { get; set; }

    [Authored] public EnhancementInfoIconViewModel? ProjectIcon { get; set; }

    [Authored] public EnhancementInfoIconViewModel? ProjectIconPreview { get; set; }

    /// <summary>Played when points were bought.</summary>
    [Authored] public ParticleSystem? RushVfx { get; set; }

    public IEnumerable<string> GetIcons => (project?.FlavorIcons ?? []).OfType<string>().Where(static i => i.Length > 0);

    public string? AdvisorName => Advisor?.Name;

    public LocalizerToken? AdvisorShortName => Advisor?.ShortName is { } key ? GameHelper.TK(Dialogs, key) : null;

    public string? AdvisorJob => Advisor?.Job;

    public string? AdvisorPicture => Advisor?.UIVisual;

    public string? CategoryKey => project?.Category;

    public string? TitleKey => project?.Title;

    public string? NextTitleKey => nextProject?.Title;

    /// <summary>The title of whichever project is looked at.</summary>
    public string? ShownTitleKey => isPreviewing ? NextTitleKey : TitleKey;

    /// <summary>What the advisor says for whichever project is looked at.</summary>
    public string ShownSpeechKey => isPreviewing && nextProject is not null ? nextProject.Description : SpeechBubbleKey;

    /// <summary>In "Enhancements".</summary>
    public string SpeechBubbleKey => project?.Description is { } key && GameHelper.LocKeyExists(Enhancements, key) ? key : ScheduleCompleteKey;

    public string ScheduleCompleteKey => ProjectScheduleId + "_all_complete";

    /// <summary>The points' sign between words.</summary>
    public string? ProjectPointIcon => Points?.FontSprite;

    public string? ProjectPointPicture => Points?.Icon;

    /// <summary>The buildings that the shown project brings, each with its number.</summary>
    public string Rewards => (isPreviewing ? nextProject : project).NameBuildings();

    /// <summary>What the project after this one will take.</summary>
    public int NextPoints => nextProject?.Points ?? 0;

    public int NextCityScore => nextProject?.CityScore ?? 0;

    public int EPMax => Progress?.Project?.Points ?? 1;

    public int EPCurrent => Math.Min(EPMax, Progress?.Current ?? 0);

    public int CityScoreMax => Progress?.Project?.CityScore ?? 1;

    /// <summary>The true one: the HUD's lags behind while a gain flies there.</summary>
    public int CityScoreCurrent => Math.Min(CityScoreMax, Progress?.CityScore ?? 0);

    public float EPSliderProgress => Share(EPCurrent, EPMax);

    public float CityScoreSliderProgress => Share(CityScoreCurrent, CityScoreMax);

    /// <summary>Early projects ask for no score.</summary>
    public bool AsksForCityScore => CityScoreMax > 0;

    public bool MeetsEPRequirements => Progress?.MeetsPointsRequirement == true;

    public bool MeetsCityScoreRequirements => Progress?.MeetsCityScoreRequirement == true;

    public bool MeetsAllRequirements => project?.MeetsAllRequirements(Database) == true;

    /// <summary>It can be completed, and isn't hidden by the preview of the next one.</summary>
    public bool ShowCompleteButton => MeetsAllRequirements && !isPreviewing;

    public bool ShowPreviewButton => nextProject is not null && !MeetsAllRequirements && !isPreviewing;

    public bool IsScheduleComplete => schedule?.IsComplete(Blob) == true;

    public bool HasProject => project is not null;

    public bool IsTooltipVisible
    {
        get => isTooltipVisible;
        private set => SetProperty(ref isTooltipVisible, value);
    }

    public bool IsPreviewing => isPreviewing;

    public bool IsShowingInfo => isShowingInfo;

    private static IProtoDatabase Database => ModelRoot.Instance.ProtoDB;

    private static PlayerBlob Blob => LocalPlayerInfo.Instance.Blob;

    private ProjectState? Progress => ProjectMonitoringSystem.Instance.GetProgress(ProjectScheduleId);

    private ProtoAdvisor? Advisor => Database.GetDataByTypeAndId<ProtoAdvisor>(schedule?.Advisor ?? "");

    private ProtoCurrency? Points => Database.GetDataByTypeAndId<ProtoCurrency>(schedule?.Currency ?? "");

    /// <summary>Shows the project that the advisor proposes now. The page of one who isn't there yet goes away.</summary>
    public void Initialize(EnhancementDialogViewModel? parent)
    {
        var found = Database.GetDataByTypeAndId<ProtoProjectSchedule>(ProjectScheduleId);
        var next = found?.ProjectChoices.ElementAtOrDefault(Blob.ProjectScheduleProgress.GetValueOrDefault(ProjectScheduleId) + 1)?.Project;
        Initialize(parent, found, found.CurrentProject(Blob), Database.GetDataByTypeAndId<ProtoProject>(next ?? ""));
    }

    public void Initialize(EnhancementDialogViewModel? parent, ProtoProjectSchedule? scheduleData, ProtoProject? projectData, ProtoProject? nextProjectData)
    {
        (dialog, schedule, project, nextProject) = (parent, scheduleData, projectData, nextProjectData);
        if (schedule?.IsUnlocked(Blob) != true)
        {
            SceneObject.Active = false;
            return;
        }

        Initialize(parent, (object?[]?)null);
        (isPreviewing, isShowingInfo) = (false, false);
        LookForSteps();
        if (project is not null)
        {
            ProjectIcon?.Initialize(this, [project.Icon]);
            ProjectIconPreview?.Initialize(this, [nextProject?.Icon]);
            Follow();
        }

        NotifyAllPropertiesChanged();
    }

    public void StartShowingInfo() => SetProperty(ref isShowingInfo, true, nameof(IsShowingInfo));

    public void StopShowingInfo() => SetProperty(ref isShowingInfo, false, nameof(IsShowingInfo));

    public void StartPreviewProject() => Preview(true);

    public void StopPreviewProject() => Preview(false);

    public void ShowTooltip()
    {
        if (schedule is not null)
        {
            EnhancementDialogTooltipController.Show(schedule);
        }
    }

    public void CloseDialog() => dialog?.CloseDialog();

    protected override void OnDestroy()
    {
        if (isFollowing)
        {
            ProjectMonitoringSystem.Instance.OnProjectStatusChanged -= OnProjectStatusChanged;
            EnhancementDialogTooltipController.TooltipVisible -= OnTooltipVisibilityChanged;
        }

        base.OnDestroy();
    }

    private static float Share(int amount, int of) => of > 0 ? Math.Min(1, (float)amount / of) : 1;

    private void Follow()
    {
        if (!isFollowing)
        {
            isFollowing = true;
            ProjectMonitoringSystem.Instance.OnProjectStatusChanged += OnProjectStatusChanged;
            EnhancementDialogTooltipController.TooltipVisible += OnTooltipVisibilityChanged;
            Every(SecondsOfAnEstimate, Refresh);
            Every(SecondsOfAStep, LookAgain);
        }
    }

    private void Refresh()
    {
        LookForSteps();
        NotifyAllPropertiesChanged();
    }

    private void Preview(bool isOn)
    {
        isPreviewing = isOn;
        NotifyAllPropertiesChanged();
    }

    private void OnProjectStatusChanged(string scheduleId)
    {
        if (scheduleId != ProjectScheduleId)
        {
            return;
        }

        Refresh();
        if (MeetsAllRequirements)
        {
            SceneObject.GetAllBelow<EnhancementTipViewModel>(includeInactive: true).ForEach(static tip => tip.Complete());
        }
    }

    private void OnTooltipVisibilityChanged(bool visible) => IsTooltipVisible = visible;
}
