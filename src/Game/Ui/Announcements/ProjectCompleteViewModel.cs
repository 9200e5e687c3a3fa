using System.Numerics;
using Quarn.Content.QLocalization;
using Spirefold.Engine;
using static Spirefold.ProjectCompleteDialogController;

namespace Spirefold;

/// <summary>What an announcement says and shows. One template serves all kinds; the kind decides.</summary>
public sealed partial class ProjectCompleteViewModel : ViewModelBase
{
    private const string Dialogs = "Dialogs";
    private const string Enhancements = "Enhancements";

    private static readonly RecordName<ProtoPopulationMilestones> CityPopulation = new("city1_population");
    private static readonly RecordName<ProtoBuilding> TownSquare = new("BuildingTownSquare");
    private static readonly TextName ObjectSingular = new("Util", "ObjectSingular");
    private static readonly TextName LetsDoIt = new(Dialogs, "LetsDoIt");
    private static readonly TextName PopulationIncrease = new(Dialogs, "Announcement_Population_Increase_Description");
    private static readonly AssetName<Sprite> ScoreCircle = new("announcement_dialog_circle");
    private static readonly AssetName<Sprite> RewardImage = new("ep_reward_image");

    private const float SecondsToHero = 0.5f;
    private const float SecondsOfFlight = 0.5f;

    private ProjectCompleteDialogController? controller;
    private Wording wording;
    private ProtoData? discovery;
    private int? discoveredLevel;
    private ProtoPopulationMilestoneData? milestone;

    /// <summary>Where a discovered animal stands, and where points fly from.</summary>
    [Authored] public CanvasRect? CritterAnchor { get; set; }

    /// <summary>What a project brought.</summary>
    [Authored] public EnhancementInfoIconViewModel? ProjectIcon { get; set; }

    /// <summary>Shown where a building is offered that a project brought.</summary>
    [Authored] public SceneObject? BuildingRewardPlacementVfx { get; set; }

    public AnnouncementType AnnouncementType => controller?.Type ?? default;

    /// <summary>Where the keys below are found.</summary>
    public string Package => AnnouncementType == AnnouncementType.ProjectComplete ? Enhancements : Dialogs;

    public string? Title1 => wording.Title1;

    public string? Title2 => wording.Title2;

    public string? CompletionKey => wording.Completion;

    public string? RewardIcon => wording.Icon;

    /// <summary>Whether the picture is that icon, and not a model.</summary>
    public bool ShowsIcon => BuildingId is null && CitizenId is null && AnnouncementType is not (AnnouncementType.ProjectComplete or AnnouncementType.CritterDiscovered);

    public bool ShowsReward => AnnouncementType == AnnouncementType.ProjectComplete;

    /// <summary>The titles in one line; for what has none, its name.</summary>
    public string Headline => AnnouncementType is AnnouncementType.ProjectComplete or AnnouncementType.CityScore
        ? $"{GameHelper.T(Package, Title1)} {GameHelper.T(Package, Title2)}"
        : string.IsNullOrEmpty(Title1) ? DiscoveryName : GameHelper.T(Package, Title1);

    /// <summary>What was discovered or won, where the headline doesn't say it.</summary>
    public string DiscoveredName => ShowsReward ? controller?.ProtoData.NameBuildings() ?? ""
        : milestone is not null ? milestone.RewardGrants.NameBuildings()
        : string.IsNullOrEmpty(Title1) ? ""
        : DiscoveryName;

    public bool HasDiscoveredName => DiscoveredName.Length > 0;

    /// <summary>The coins and gems that came with it.</summary>
    public string Payment => Receipt.Say(Paid);

    public bool HasPayment => Paid.Count > 0;

    /// <summary>The sentence below.</summary>
    public string Story => CompletionKey is { } key ? GameHelper.T(Package, key)
        : AnnouncementType == AnnouncementType.CitizenDiscovered ? GameHelper.T(Package, Title2)
        : CompletionText;

    /// <summary>In the player's language already.</summary>
    public string ButtonText => wording.Button ?? "";

    /// <summary>How many it takes, and for which title, when that is what is celebrated.</summary>
    public string CompletionText => AnnouncementType != AnnouncementType.CityPopulationMilestone ? "" : GameHelper.T2(
        PopulationIncrease,
        "cityTitle",
        milestone is null ? null : GameHelper.T(Dialogs, milestone.CityTitleLocKey),
        "num",
        GameHelper.FormatNumber(PopulationMilestoneAmount));

    public int PopulationMilestoneAmount => milestone?.Population ?? 0;

    public LocalizerToken? GetDiscoveredItem => discovery is null ? null : GameHelper.TK(
        AnnouncementType switch
        {
            AnnouncementType.CitizenDiscovered => "Heroes",
            AnnouncementType.BuildingDiscovered or AnnouncementType.TownSquare => "Building",
            AnnouncementType.EPDiscovered => "Currency",
            _ => Dialogs,
        },
        discovery.id + "_name",
        1);

    /// <summary>Counted from 1. Templates know it by this spelling.</summary>
    public int GetDisoveredLevel => (discoveredLevel ?? 0) + 1;

    /// <summary>The building to show, if it is one.</summary>
    public string? BuildingId { get; private set; }

    public string? CitizenId { get; private set; }

    public string CitizenState => "CELEBRATE";

    /// <summary>How many buildings the project brought.</summary>
    public int GetNumRewardedItems => ProjectIcon is { GetState: EnhancementInfoIconViewModel.State.ADVISOR_UNLOCK }
        ? 0
        : (controller?.ProtoData?.RewardGrants ?? []).Where(static g => g.GrantType == ProtoGrantItemType.Building).Sum(static g => g.Amount);

    /// <summary>Several of the one that is pictured.</summary>
    public bool ShowMultipleItems => GetNumRewardedItems > 1
        && controller!.ProtoData!.RewardGrants!.Where(static g => g.GrantType == ProtoGrantItemType.Building).DistinctBy(static g => g.Id).Count() == 1;

    private IReadOnlyCollection<KeyValuePair<ProtoCurrency, int>> Paid => controller?.Paid ?? [];

    private string DiscoveryName => GetDiscoveredItem is { } name ? GameHelper.T(ObjectSingular, name) : "";

    public void Initialize(ProjectCompleteDialogController controller)
    {
        Initialize(null, null);
        this.controller = controller;
        FindDiscovery(ModelRoot.Instance.ProtoDB, controller.DiscoveryId ?? "");
        ShowReward();
        wording = FindWording();
        SoundSystem.RaiseAudio(controller.Type switch
        {
            AnnouncementType.EPDiscovered => "EPDiscovered",
            AnnouncementType.CityPopulationMilestone => "PopulationLevelUp",
            _ => "ProjectComplete",
        });
        NotifyAllPropertiesChanged();
    }

    public void OnButtonPressed() => CloseDialog();

    /// <summary>Closes it, and goes on to what it has announced.</summary>
    public void CloseDialog()
    {
        var kind = AnnouncementType;
        Receipt.Send(Paid, CritterAnchor?.SceneObject);
        controller?.Close();
        switch (kind)
        {
            case AnnouncementType.ProjectComplete when controller?.ProtoData is { } project:
                new ProjectCompletion(project, BuildingRewardPlacementVfx).Run();
                break;
            case AnnouncementType.CityPopulationReward:
                SoundSystem.RaiseAudio("PopulationRewardObtained");
                break;
            case AnnouncementType.EPDiscovered when discovery is not null:
                UIRootViewModel.Instance?.ShowCityPanel();
                SendPoint(discovery.id);
                break;
            case AnnouncementType.CitizenDiscovered when CitizenId is { } hero:
                LookAtHero(hero);
                break;
        }
    }

    private void ShowReward()
    {
        ProjectIcon?.Initialize(this, [controller?.ProtoData?.Icon]);
        if (ProjectIcon is { GetState: EnhancementInfoIconViewModel.State.ADVISOR_UNLOCK })
        {
            ModelRoot.Instance.GameboardModel.RecalculateEconomy();
        }

        EnhancementContentHelper.SpawnIcon(CritterAnchor, AnnouncementType == AnnouncementType.CritterDiscovered ? discovery?.id : null);
    }

    private void SendPoint(string currencyId)
    {
        var flight = new DooberWorker(new() { [currencyId] = 1 });
        flight.Run(flight.CacheDooberAnchors(_ => CritterAnchor?.SceneObject), SecondsOfFlight, SecondsOfFlight, 0, null);
    }

    private static void LookAtHero(string id)
    {
        if (ModelRoot.Instance.CitySim.FindCitizen(id) is { } citizen)
        {
            var (camera, place) = (GameboardCameraSystem.Instance, citizen.Transform.Position);

            // Seen from far away he would be lost in the city. From there on the zoom is the player's own.
            camera.LookAtMe(new Vector2(place.X, place.Z), SecondsToHero, camera.TakeOverExtraZoom);
            camera.SetExtraZoom(1 - camera.Zoom.Value, SecondsToHero, freeze: false);
            camera.SetCameraOffset(Vector2.Zero, 0);
        }
    }

    private void FindDiscovery(IProtoDatabase database, string id)
    {
        switch (AnnouncementType)
        {
            case AnnouncementType.CritterDiscovered:
                discovery = database.GetDataByTypeAndId<ProtoCritter>(id);
                break;
            case AnnouncementType.BuildingDiscovered or AnnouncementType.TownSquare:
                var building = database.GetDataByTypeAndId<ProtoBuilding>(AnnouncementType == AnnouncementType.TownSquare ? TownSquare : id);
                (discovery, BuildingId) = (building, building?.id);
                discoveredLevel = building is { HasLevels: true } ? building.Level(database) : null;
                break;
            case AnnouncementType.CityPopulationMilestone:
                milestone = CityPopulation.In(database)?.Milestones?.ElementAtOrDefault(LocalPlayerInfo.Instance.Blob.PopulationMilestoneIndex.Value);
                break;
            case AnnouncementType.EPDiscovered:
                discovery = database.GetDataByTypeAndId<ProtoCurrency>(id);
                break;
            case AnnouncementType.CitizenDiscovered:
                discovery = database.GetDataByTypeAndId<ProtoCitizen>(id);
                CitizenId = discovery?.id;
                break;
        }
    }

    private Wording FindWording() => AnnouncementType switch
    {
        AnnouncementType.ProjectComplete => new("pcd_project", "pcd_complete", controller?.ProtoData?.Completion, controller?.ProtoData?.Icon, CallToAction()),
        AnnouncementType.CityScore => new("Announcement_CityScore", "Announcement_Achieved", "Announcement_CityScore_Completion", ScoreCircle, Say("Announcement_CityScore_cta")),
        AnnouncementType.CritterDiscovered => new("Announcement_Discovery", discovery?.id + "_name", "Announcement_Discovery_Critter", RewardImage, Say("Awesome")),
        AnnouncementType.BuildingDiscovered => new(
            "Announcement_Building", "", discoveredLevel is null ? "Announcement_Discovery_Building" : "Announcement_Discovery_Building_Level", RewardImage, Say("Announcement_Building_cta")),
        AnnouncementType.CityPopulationMilestone => new("Announcement_Population_Increase", null, null, milestone?.Icon, Say("Awesome")),
        AnnouncementType.CityPopulationReward => new("Announcement_Population_Reward", null, "Announcement_Population_Reward_Description", null, Say("Awesome")),
        AnnouncementType.EPDiscovered => new("", "", "Announcement_Discovery_EP_" + discovery?.id, (discovery as ProtoCurrency)?.Icon, Say("Announcement_EP_cta")),
        AnnouncementType.TownSquare => new("", "", "Announcement_TownSquare_Completion", RewardImage, Say("Announcement_TownSquare_cta")),
        AnnouncementType.CapRaise => new("", "", "Announcement_CapRaise_Completion", RewardImage, Say("Announcement_CapRaise_cta")),
        AnnouncementType.CitizenDiscovered => new("Announcement_Discovery_Citizen", discovery?.id + "_desc", null, null, Say("Awesome")),
        _ => default,
    };

    private string CallToAction() =>
        controller?.ProtoData?.id + "_cta" is var key && GameHelper.LocKeyExists(Enhancements, key) ? GameHelper.T(Enhancements, key) : GameHelper.T(LetsDoIt);

    private static string Say(string key) => GameHelper.T(Dialogs, key);

    /// <summary>Keys, and the button's own words.</summary>
    private readonly record struct Wording(string? Title1, string? Title2, string? Completion, string? Icon, string? Button);
}
