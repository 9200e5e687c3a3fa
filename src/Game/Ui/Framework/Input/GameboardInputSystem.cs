using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// Gestures on the board, as events of its tiles. The board's camera and its buildings report them; views, planning and screens listen.
/// A building that is held for a moment is picked up.
/// </summary>
public sealed class GameboardInputSystem
{
    /// <summary>Seconds until what is held comes off the ground.</summary>
    public const float kHoldTime = 0.15f;

    /// <summary>A click during a slow frame is no hold: it takes as many frames at least.</summary>
    private const int FewestFrames = 3;

    private float _heldTime;
    private float _lastLook;
    private bool _holding;

    public event Action<TileCoordinates>? OnClick;

    /// <summary>A click on a tile that a lesson keeps for later.</summary>
    public event Action? OnRefused;

    /// <summary>Each frame, with the progress of the hold.</summary>
    public event Action<TileCoordinates, float>? OnHold;

    public event Action<TileCoordinates>? OnPickedUp;

    /// <summary>The end of every hold, whether anything was picked up or not.</summary>
    public event Action<TileCoordinates>? OnSetDown;

    /// <summary>With the point of the screen.</summary>
    public event Action<TileCoordinates, Vector2>? OnDragBegin;

    public event Action<TileCoordinates, PointerEvent>? OnDrag;

    public event Action<PointerEvent>? OnDragEnd;

    public static GameboardInputSystem Instance => ModelRoot.Instance.GameboardInputSystem;

    /// <summary>0 while nothing is held; from 1 on the hold is over, by a pick-up or a refusal, and only the finger is still down.</summary>
    public Observable<float> HoldPercent { get; } = new();

    public Vector2 HoldPoint { get; private set; }

    public TileCoordinates HoldCoord { get; private set; }

    /// <summary>The tile whose building is inspected. The inspection clears it when it ends.</summary>
    public Observable<TileCoordinates?> inspectCoords { get; } = new();

    public Observable<CitizenViewModel?> inspectCitizen { get; } = new();

    public void BeginDrag(TileCoordinates coord, Vector2 screenPosition) => OnDragBegin?.Invoke(coord, screenPosition);

    public void Drag(TileCoordinates coord, PointerEvent eventData) => OnDrag?.Invoke(coord, eventData);

    public void DragEnd(PointerEvent eventData) => OnDragEnd?.Invoke(eventData);

    public void BeginHold(TileCoordinates coord, Vector2 screenPosition)
    {
        if (_holding)
        {
            // A second finger came down on another building.
            EndHold();
        }

        (_heldTime, _lastLook, _holding) = (0, Clock.Time, true);
        HoldPercent.Value = 0;

        // A large building answers at its origin, wherever it is pressed.
        (HoldPoint, HoldCoord) = (screenPosition, new TileCoordinates(GameboardModel.Instance.GetOriginIndex(coord.index)));
    }

    /// <summary>Once a frame while the finger rests.</summary>
    public void PointerHeld()
    {
        if (!_holding || HoldPercent.Value >= 1)
        {
            return;
        }

        if (!CanPickUp(HoldCoord))
        {
            HoldPercent.Value = 1;
            return;
        }

        _heldTime += MathF.Min(Clock.Time - _lastLook, kHoldTime / FewestFrames);
        _lastLook = Clock.Time;
        HoldPercent.Value = _heldTime / kHoldTime;
        OnHold?.Invoke(HoldCoord, HoldPercent.Value);
        if (HoldPercent.Value >= 1)
        {
            OnPickedUp?.Invoke(HoldCoord);
            MergeController.ShowTileData(GameboardModel.Instance.GetOriginIndex(HoldCoord.index));
        }
    }

    public void EndHold()
    {
        _holding = false;
        HoldPercent.Value = 0;
        OnSetDown?.Invoke(HoldCoord);
    }

    /// <summary>
    /// A tap on the ground, or on a building that has nothing better to do with it. Markers take it first; for buildings it counts at their origin.
    /// Woods and the sea have nothing to answer, but a panel hears of any tap beside it.
    /// </summary>
    public void PointerClicked(TileCoordinates coord)
    {
        var plans = BuildModeModel.Instance;
        var zone = plans.Get(coord.index)?.ZoneType(ModelRoot.Instance.ProtoDB);
        if (zone is not (null or ZoneType.HOLE))
        {
            coord = new TileCoordinates(plans.GetOriginIndex(coord.index));
        }

        if (!QuestHints.AllowsTouch(coord))
        {
            OnRefused?.Invoke();
            return;
        }

        if (zone is not null && ToDoList.Controller is null or VisitController && ModelRoot.Instance.BuildingGuitarPicks.HandleClick(coord))
        {
            return;
        }

        if (ToDoList.Controller is PanelController or MergeController || CanAnswer(coord, zone))
        {
            OnClick?.Invoke(coord);
        }
    }

    private static bool CanAnswer(TileCoordinates coord, ZoneType? zone)
    {
        var land = LandSubdivisionSystem.Instance;
        return zone is not null && (zone == ZoneType.FROSTING || land.IsUnlocked(coord) || land.IsActiveSign(coord));
    }

    /// <summary>Looks into a building; on land that isn't the player's yet, tells how to get it.</summary>
    public void Inspect(TileCoordinates coord)
    {
        if (inspectCoords.Value is not null || !QuestHints.AllowsTouch(coord))
        {
            return;
        }

        if (QuestHints.EnabledTiles is null && !GameboardModel.Instance.Visiting && !LandSubdivisionSystem.Instance.IsUnlocked(coord))
        {
            LockedBuildingDialogController.Show(coord);
            return;
        }

        inspectCoords.Value = coord;
        BuildingInspectController.Show(coord);
    }

    /// <summary>Null when the inspection ends.</summary>
    public void InspectCitizen(CitizenViewModel? citizenViewModel)
    {
        inspectCitizen.Value = citizenViewModel;
        if (citizenViewModel is not null)
        {
            CitizenInspectController.Show(citizenViewModel);
        }
    }

    // Finished buildings of the own city, while nothing else goes on there.
    private bool CanPickUp(TileCoordinates coord)
    {
        var board = GameboardModel.Instance;
        return !board.Visiting
            && inspectCoords.Value is null
            && !BuildModeModel.Instance.IsBuildPanel.Value
            && LandSubdivisionSystem.Instance.IsUnlocked(coord)
            && QuestHints.AllowsTouch(coord)
            && board.GetOrigin(coord.index) is { IsUnderConstruction: false } tile
            && tile.ZoneType(ModelRoot.Instance.ProtoDB) is not (ZoneType.EMPTY or ZoneType.ROAD);
    }
}
