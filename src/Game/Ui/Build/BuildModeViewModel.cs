using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>The screen of laying roads: what the plan would do, what it costs, and the way out.</summary>
public sealed class BuildModeViewModel : ViewModelBase
{
    private static readonly RecordName<ProtoBuilding> Road = new("BuildingRoads");
    private static readonly TextName Obstacle = new("Dialogs", "RoadObstacleFlyoff");

    private BuildAllController? controller;
    private bool showFirstToolTip;

    public enum State
    {
        UNCHANGED = 0,
        CHANGES = 1,
    }

    public enum ZoneDrawerState
    {
        CLOSED = 0,
        OPEN = 1,
    }

    /// <summary>Rises over a place that a road can't have.</summary>
    [Authored] public SceneObject? FlyOffPrefab { get; set; }

    /// <summary>Names what stands in a road's way.</summary>
    [Authored] public SceneObject? ObstaclePrefab { get; set; }

    [Authored] public Transform? FlyOffParent { get; set; }

    /// <summary>Something is being put on the board that isn't part of the plan.</summary>
    public Observable<bool> Frosting { get; } = new();

    /// <summary>The plan holds something to apply.</summary>
    public Observable<bool> AnyChanges { get; } = new();

    public State GetState => AnyChanges.Value && !Frosting.Value ? State.CHANGES : State.UNCHANGED;

    public ZoneDrawerState GetZoneDrawerState => ZoneDrawerState.OPEN;

    public bool IsFrosting => Frosting.Value;

    public ProtoBuilding? LastTargetProtoData => ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoBuilding>(Plan.LastTargetBuildingId ?? "");

    public bool ShowFirstToolTip => showFirstToolTip;

    /// <summary>In coins; negative for what comes back.</summary>
    public int PlanningCost => Plan.GetPlanningCost();

    public int NewRoads => Plan.GetPlanningCount(Road);

    public int RemovedRoads => NewRoads + ModelRoot.Instance.GameboardModel.GetExactZoneCount(Road) - Plan.GetExactZoneCount(Road);

    public bool HasNewRoads => NewRoads > 0;

    public bool HasRemovedRoads => RemovedRoads > 0;

    /// <summary>Nobody could come to a part of what is planned.</summary>
    public bool HasLooseRoads => Plan.HasLooseRoads();

    private static BuildModeModel Plan => BuildModeModel.Instance;

    public void Initialize(BuildAllController newController)
    {
        controller = newController;
        AnyChanges.Changed += OnStateChanged;
        Frosting.Changed += OnStateChanged;
        Plan.TilesChanged += OnTilesChanged;
        Initialize(null, null);
        NotifyAllPropertiesChanged();
    }

    public void OnApplyButton() => controller?.Apply();

    public void OnCloseButton() => controller?.TryClose();

    public void StartFrosting() => Frosting.Value = true;

    public void StopFrosting()
    {
        Frosting.Value = false;
        AnyChanges.Value = Plan.AnyPlanningChanges();
    }

    public void InfoButtonPressed() => SetProperty(ref showFirstToolTip, !showFirstToolTip, nameof(ShowFirstToolTip));

    /// <summary>Words that rise over a tile.</summary>
    /// <param name="coord">The tile.</param>
    /// <param name="locKey">In "Dialogs".</param>
    public void ShowFlyOff(TileCoordinates coord, string locKey) =>
        ShowFlyOff(UIContext.Instance.GroundToCanvas(new Vector3(coord.x + 0.5f, 0, coord.y + 0.5f)), locKey);

    /// <param name="position">On the canvas.</param>
    /// <param name="locKey">In "Dialogs".</param>
    public void ShowFlyOff(Vector3 position, string locKey)
    {
        if (GameHelper.AddChild(FlyOffParent?.SceneObject, FlyOffPrefab) is { } flyOff)
        {
            flyOff.Transform.Position = position;
            flyOff.GetBelow<FlyoffTextSimple>()?.Initialize(locKey, 0);
        }
    }

    /// <summary>Tells what stands on a tile, or will.</summary>
    public void ShowObstacle(TileCoordinates coord, TileData tile)
    {
        if (GameHelper.AddChild(FlyOffParent?.SceneObject, ObstaclePrefab) is { } flyOff)
        {
            flyOff.Transform.Position = UIContext.Instance.GroundToCanvas(new Vector3(coord.x + 0.5f, 0, coord.y + 0.5f));
            var words = flyOff.GetBelow<FlyoffTextLocToken>()!;
            if (tile.IsUnderConstruction)
            {
                GameboardHelper.NameSite(words, tile);
            }
            else
            {
                words.Initialize(Obstacle.Key, GameHelper.TK("Building", tile.Id + "_name", 1), 0);
            }
        }
    }

    protected override void OnDestroy()
    {
        AnyChanges.Changed -= OnStateChanged;
        Frosting.Changed -= OnStateChanged;
        Plan.TilesChanged -= OnTilesChanged;
        base.OnDestroy();
    }

    private void OnStateChanged(object? sender, EventArgs? args) => NotifyPropertyChanged(nameof(GetState));

    private void OnTilesChanged()
    {
        AnyChanges.Value = Plan.AnyPlanningChanges();
        NotifyPropertyChanged(nameof(PlanningCost));
        NotifyPropertyChanged(nameof(NewRoads));
        NotifyPropertyChanged(nameof(RemovedRoads));
        NotifyPropertyChanged(nameof(HasNewRoads));
        NotifyPropertyChanged(nameof(HasRemovedRoads));
        NotifyPropertyChanged(nameof(HasLooseRoads));
    }
}
