using Spirefold.Engine;

namespace Spirefold;

/// <summary>The HUD as a whole: what it tells of the city, what its buttons do, and which of its parts are there.</summary>
public sealed partial class UIRootViewModel : ViewModelBase
{
    private const float StartPitch = 33.33f;
    private const int Backplates = 4;

    private static readonly PerHost<UIRootViewModel?> Current = new(static () => null);

    private readonly Subscriptions subscriptions = new();
    private int backplateIndex;

    public enum InspectState
    {
        OFF = 0,
        ON = 1,
    }

    /// <summary>Null until the interface is loaded.</summary>
    public static UIRootViewModel? Instance => Current.Value is { IsDestroyed: false } alive ? alive : null;

    /// <summary>Where the frame rate is told, if anywhere.</summary>
    [Authored] public Label? FrameRateLabel { get; set; }

    /// <summary>Tilts the camera.</summary>
    [Authored] public BasicSlider? TiltSlider { get; set; }

    /// <summary>Set by whoever has a city panel to go to.</summary>
    public Action? OnGoToCityPanel { get; set; }

    /// <summary>How many want the task assistant out of the way.</summary>
    public Observable<int> TaskAssistantHides { get; } = new();

    public float GetCityScore => Board?.CityScore.Value ?? 0;

    // What the system's templates may ask for, and never changes.
    public float GetQuality => 50;

    public bool HasStorageBuilding => true;

    public bool StoreOfferShow => false;

    public InspectState GetInspectState => ToDoList.Controller is BuildingInspectController ? InspectState.ON : InspectState.OFF;

    /// <summary>One of four looks.</summary>
    public int BackplateIndex
    {
        get => backplateIndex % Backplates;
        set
        {
            backplateIndex = value;
            NotifyPropertyChanged();
        }
    }

    private static GameboardModel? Board => ModelRoot.InstanceOrNull?.GameboardModel;

    private static PlayerBlob Blob => LocalPlayerInfo.Instance.Blob;

    private static string Score => ModelRoot.Instance.CityScoreText;

    /// <summary>Once, when the game's systems are there.</summary>
    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        SetupObservableProperties();
        base.Initialize(parent, models);
        var game = ModelRoot.Instance;
        var (board, camera, input) = (game.GameboardModel, game.GameboardCameraSystem, game.GameboardInputSystem);
        camera.Pitch.Value = StartPitch;
        FollowHold(input);
        if (TiltSlider is { } tilt)
        {
            tilt.Value.Value = camera.GetPitchPercent();
            subscriptions.Follow(tilt.Value, () => camera.SetPitch(tilt.Value.Value));
        }

        subscriptions.Follow(input.inspectCoords, () => NotifyPropertyChanged(nameof(GetInspectState)));
        foreach (var counter in SceneObject.GetAllBelow<CurrencyTrackingViewModel>(includeInactive: true))
        {
            counter.Initialize(this, null);
        }

        SceneObject.GetBelow<SocialButtonViewModel>(includeInactive: true)?.Initialize(this, null);
        if (game.UIContext.VisitBar is { } visitBar)
        {
            visitBar.Active = false;
        }

        FollowStore();
        FollowTiles(board);
        FollowPopulation(board);
        FollowIdleCity();
        subscriptions.Follow(board.CityScore, OnCityScoreChanged);
        subscriptions.Add(() => board.OnGameboardInitialized += OnGameboardInitialized, () => board.OnGameboardInitialized -= OnGameboardInitialized);
        NotifyAllPropertiesChanged();
        ShowCityPanel();
    }

    public void HideTaskAssistant() => TaskAssistantHides.Value++;

    public void ShowTaskAssistant() => TaskAssistantHides.Value--;

    public void ShowHUDPanel(string id) => HUDTween.Show(id);

    public void ShowCityPanel() => ShowHUDPanel("ProjectPanel");

    public void ShowBuildPanel()
    {
        StatManager.TrackCount("hud_click", "market", "view", null, null, Score, 1);
        ShowHUDPanel("CityPanel");
        NotifyPropertyChanged(nameof(NumBuildingsStored));
    }

    public void GoToCityPanel() => OnGoToCityPanel?.Invoke();

    /// <summary>The counters tell what a plan would cost.</summary>
    public void UpdatePlanningCosts() => SceneObject.GetBelow<HudCurrencyTrackingViewModel>(includeInactive: true)?.UpdatePlanningCosts();

    protected override void OnAwake() => Current.Value = this;

    protected override void OnDestroy()
    {
        subscriptions.Dispose();
        base.OnDestroy();
    }

    private void OnGameboardInitialized()
    {
        NotifyAllPropertiesChanged();
        ShowCityPanel();
    }

    private void OnCityScoreChanged()
    {
        NotifyPropertyChanged(nameof(GetCityScore));
        CityScoreReaction.CityScoreChanged();
    }

    private void Notify(ReadOnlySpan<string> properties)
    {
        foreach (var property in properties)
        {
            NotifyPropertyChanged(property);
        }
    }
}
