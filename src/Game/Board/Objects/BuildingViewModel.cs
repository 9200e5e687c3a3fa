using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>A building on the board: what it is, how it answers to the player, and what rises from it.</summary>
public class BuildingViewModel : ViewModelBase, IBlipQueue,
    IPointerDownHandler, IPointerClickHandler, IHoldHandler, IAntiClickHandler, IAllowsDragInput
{
    private const string PopulationFlyoff = "PopulationFlyoff";

    private static readonly RecordName<ProtoSound> PopulationFill = new("PopulationFill");

    private const float ReactSeconds = 0.15f;
    private const float ReactScale = 1.25f;
    private const float AccentSeconds = 1;
    private const float ShakeSeconds = 0.4f;
    private const float SpawnDelay = 0.75f;

    private BlipQueue? blips;
    private QualityLevel oldQuality;
    private Routine? flashReact;
    private Routine? shake;

    public enum QualityLevel
    {
        NONE = 0,
        ONE = 1,
        TWO = 2,
        THREE = 3,
    }

    /// <summary>Above the roof: rewards rise there, and markers stand on it.</summary>
    [Authored] public Transform? CoinAnchor { get; set; }

    /// <summary>On the ground: effects of taps are shown there, as large as it is scaled.</summary>
    [Authored] public Transform? TapAnchor { get; set; }

    /// <summary>How high the camera looks when the player looks into the building.</summary>
    [Authored] public float InspectYOffset { get; set; }

    /// <summary>Shown while the building can take the one that is held.</summary>
    [Authored] public SceneObject? Outline { get; set; }

    [Authored] public QualityLevel NewQuality { get; set; }

    [Authored] public float QualityDelay { get; set; }

    /// <summary>Pieces come and go one by one when the quality changes.</summary>
    [Authored] public bool QualityAnimate { get; set; }

    /// <summary>What may have become a tap was none.</summary>
    public Action<TileCoordinates>? OnTileAntiClickCity { get; set; }

    public ProtoBuilding? BuildingData { get; private set; }

    public TileData? CellData { get; private set; }

    private TileCoordinates Coord => Transform.ToTileCoordinates();

    public virtual void SetId(string? id, TileData cellData)
    {
        BuildingData = ProtoBuilding.Find(ModelRoot.Instance.ProtoDB!, id);
        CellData = cellData;
    }

    public virtual void StartForGameboard()
    {
        if (BuildingData?.ConstructionData.UpgradeXpProgression == BuildingXPProgression.GRANT && SceneObject.Get<TapUpgradeXp>() is null)
        {
            SceneObject.Add<TapUpgradeXp>();
        }

        SceneObject.Get<IBuildingAction>()?.StartForGameboard();
    }

    /// <summary>It is taken off the board.</summary>
    public void LeaveGameboard() => SceneObject.Get<IBuildingAction>()?.LeaveGameboard();

    /// <summary>In tiles.</summary>
    public float GetBuildingHeight()
    {
        var anchor = CoinAnchor?.Position.Y ?? 0;
        return MathF.Max(anchor, SceneObject.Get<BoxCollider>()?.Bounds.Size.Y ?? 0);
    }

    public void AddBlip(BlipItem? blipItem, int amount, Action? callback = null, Action? perBlipCallback = null) =>
        (blips ??= new BlipQueue(() => IsDestroyed ? null : CoinAnchor?.SceneObject ?? SceneObject)).AddBlip(blipItem, amount, callback, perBlipCallback);

    /// <summary>Swells and flashes for a moment.</summary>
    public void React()
    {
        EndReaction();
        flashReact = StartRoutine(Animations.ScaleAndFlashReact(Transform, SceneObject.GetAllBelow<MeshRenderer>(), ReactSeconds, ReactScale));
    }

    /// <summary>An animal came to live here.</summary>
    public void OnCritterClaimed() => React();

    /// <summary>Citizens came home.</summary>
    public void OnCitizenMovedIn(int populationAmount)
    {
        if (!BuildModeModel.Instance.IsBuildPanel.Value && SceneObject.ActiveInHierarchy)
        {
            React();
            GameboardModel.Instance.SpawnCityFlyoff?.Invoke(SceneObject, PopulationFlyoff, populationAmount);
        }

        SoundSystem.RaiseAudio(PopulationFill);
    }

    /// <summary>Shows the pieces that belong to the quality. A building that has an id keeps those that it has.</summary>
    public void ChangeQuality()
    {
        if (BuildingData is not null || oldQuality == NewQuality)
        {
            return;
        }

        var (coming, going) = (new List<AccentPiece>(), new List<AccentPiece>());
        foreach (var settings in SceneObject.GetAllBelow<HappinessSettings>(includeInactive: true))
        {
            if (settings.SceneObject.Get<AccentPiece>() is not { } piece)
            {
                continue;
            }

            var (was, shows) = (settings.ShowsAt(oldQuality), settings.ShowsAt(NewQuality));
            if (QualityAnimate && was != shows)
            {
                (shows ? coming : going).Add(piece);
            }
            else
            {
                piece.SceneObject.Active = shows;
            }
        }

        if (SceneObject.Get<AccentSpawner>() is { } spawner)
        {
            spawner.SpawnAccents(coming, AccentSeconds, QualityDelay + SpawnDelay, activeAtStart: true, activeAtEnd: true);
            spawner.DespawnAccents(going, AccentSeconds, QualityDelay, activeAtStart: true, activeAtEnd: false);
        }

        oldQuality = NewQuality;
    }

    public virtual void OnPointerDown(PointerEvent data)
    {
        if (BuildModeModel.Instance.BuildMode.Value == BuildModeModel.BuildModeType.ROAD)
        {
            // The roads behind it want the press.
            ModelRoot.Instance.InputSystem.ReleaseTouch(data, markDone: false);
        }
    }

    public virtual void OnPointerClick(PointerEvent data)
    {
        // While something is planned, a tap is meant for the plan.
        if (BuildModeModel.Instance.IsBuildPanel.Value || SceneObject.Get<IBuildingAction>()?.HandleTap(Coord) != true)
        {
            GameboardInputSystem.Instance.PointerClicked(Coord);
        }
    }

    public virtual void OnBeginHold(PointerEvent data) => GameboardInputSystem.Instance.BeginHold(Coord, data.Position);

    public virtual void OnPointerHeld(PointerEvent data) => GameboardInputSystem.Instance.PointerHeld();

    public virtual void OnEndHold(PointerEvent data) => GameboardInputSystem.Instance.EndHold();

    public virtual void OnAntiClick(PointerEvent data) => OnTileAntiClickCity?.Invoke(Coord);

    protected override void OnEnable()
    {
        base.OnEnable();
        ChangeQuality();
        Initialize(null, null);
    }

    protected override void OnDisable()
    {
        // It may be hidden, or go back to its pool, in the middle of it.
        if (flashReact is { IsRunning: true })
        {
            EndReaction();
            Animations.Flash(SceneObject.GetAllBelow<MeshRenderer>(includeInactive: true), 0);
        }

        base.OnDisable();
    }

    private void EndReaction()
    {
        flashReact?.Stop();
        Transform.LocalScale = Vector3.One;
    }

    /// <summary>Shakes its head: not now.</summary>
    public void Refuse()
    {
        shake?.Stop();
        shake = StartRoutine(Animations.Shake(Transform, ShakeSeconds));
    }
}
