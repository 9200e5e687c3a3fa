using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

// The building under the finger: where it goes, where it snaps to, and what follows when it has come to rest.
public sealed partial class MergeHandleViewModel
{
    // In tiles. Over another building it floats above the roof, if that isn't too far up.
    private const float HeightInHand = 0.25f;
    private const float GreatestHeight = 0.9f;
    private const float HasteOfLift = 20;
    private const float Arrived = 0.01f;

    // A new handle rests only after that, since a finger may still go on with it.
    private const int FramesToRest = 2;

    private readonly FollowMotion buildingMotion = new();
    private readonly FollowMotion footprintMotion = new();
    private TileCoordinates startCoord;
    private TileCoordinates? targetCoord;
    private int framesToRest = FramesToRest;
    private bool moves = true;
    private float height;
    private float heightInHand = HeightInHand;
    private Vector3 grab;
    private Vector3 rawPosition;
    private Vector3 snapPosition;

    public void OnBeginDrag(PointerEvent data)
    {
        if (phase != Phase.Free)
        {
            return;
        }

        var isNew = framesToRest > 0;
        (phase, moves, framesToRest, targetCoord) = (Phase.Dragged, false, 0, null);
        isResting.Value = false;
        if (CanMergeFromStorage && view.MergeTargetIndices.Count == 0)
        {
            view.OnCarried();
        }

        AnchorMarkers();
        ShowWhetherItMerges();
        var pressed = GroundUnder(data.PressPosition);
        var footprint = Footprint;

        // What comes from elsewhere is held by its middle.
        grab = isNew && !autoApply
            ? new Vector3(0.5f - (footprint.Width / 2f), 0, 0.5f - (footprint.Depth / 2f))
            : (Transform.Position - pressed) with { Y = 0 };
        GameboardCameraSystem.Instance.Press();
        startCoord = (pressed + grab).ToTileCoordinates();
    }

    /// <summary>Each frame, also while the finger rests: the camera may move below it.</summary>
    public void OnDrag(PointerEvent data)
    {
        if (phase != Phase.Dragged)
        {
            return;
        }

        var point = GroundUnder(data.Position);
        Board.ConstrainTapCoord(ref point);
        rawPosition = point + grab;
        if (autoApply)
        {
            GlobalShaderManager.Instance?.SetBend(Transform.Position);
        }

        GameboardCameraSystem.Instance.EdgeDrag?.Invoke(data);
        var tile = Snap(rawPosition);
        var hasChanged = targetCoord != tile;
        (targetCoord, snapPosition) = (tile, CenterOf(tile));
        if (hasChanged)
        {
            PutBack();
            var below = tile.index == Origin ? null : Board.GetBuilding?.Invoke(new TileCoordinates(Board.GetOriginIndex(tile.index)));
            heightInHand = Math.Clamp(below?.CoinAnchor?.LocalPosition.Y ?? 0, HeightInHand, GreatestHeight);
            UpdateFootprints(targetChanged: true);
            UpdateEconomy();
            UpdateStates();
        }

        moves = true;
        ShowWhetherItMerges();
    }

    public void OnEndDrag(PointerEvent data)
    {
        if (phase != Phase.Dragged)
        {
            return;
        }

        phase = Phase.Free;
        GameboardCameraSystem.Instance.EndDrag();
        UpdateFootprints(targetChanged: true);
        UpdateStates();

        if (CanMerge())
        {
            // They meet in the air.
            MergeButton();
            return;
        }

        DressForPlace();
        if (missingCoins.Value > 0)
        {
            // The tools say how much is missing. Nothing else promises a merge meanwhile.
            isHoveringAndCanMerge.Value = false;
            PlanningController.ShowCannotAfford();
        }
    }

    /// <summary>What the tools can do now. A building of the city that has come to rest elsewhere settles there.</summary>
    public void UpdateStates()
    {
        canSwap.Value = CheckFootprints(checkForSwap: true, checkForMerge: false);
        canRotate.Value = !CheckFootprints(checkForSwap: false, checkForMerge: true);
        canConfirm.Value = CheckFootprints(checkForSwap: false, checkForMerge: false) && !canSwap.Value && canRotate.Value;
        hasNoRoad.Value = canConfirm.Value
            && CityEconomy.NeedsRoad(building)
            && !Footprint.TilesFrom(TargetCoord.index).Any(static t => TileCoordinates.AllNeighbors.Any(step => Board.Roads.Contains(new TileCoordinates(t.Index) + step)));
        takesLastWay.Value = !autoApply && phase == Phase.Free && canConfirm.Value && !hasNoRoad.Value && QuestHints.EnabledTiles is null
            && Board.TakesLastWay([.. Footprint.TilesFrom(TargetCoord.index).Select(static t => t.Index)]);
        isOverLike.Value = !autoApply && MergeTiles.CanMerge(Database, building.id) && Board.Get(TargetCoord)?.Id == building.id;
        canClear.Value = !autoApply && !isOverLike.Value && !canConfirm.Value && QuestHints.EnabledTiles is null && Footprint.TilesFrom(TargetCoord.index).All(static t => Board.CanMakeWay(t.Index));
        hasNoRoom.Value = !canConfirm.Value && !canSwap.Value && canRotate.Value;
        canStore.Value = building.Storable && Plan.BuildMode.Value != BuildModeModel.BuildModeType.STORAGE;
        canCancel.Value = autoApply || Plan.BuildMode.Value == BuildModeModel.BuildModeType.STORAGE;
        if (!moves && phase == Phase.Free && autoApply && !CanSwap())
        {
            TryAutoConfirm();
            if (QuestHints.MergeTargets is not null && phase == Phase.Free)
            {
                // A lesson that waits for a merge has no use for it elsewhere, and lets nobody touch its tools: it goes home.
                CancelButton();
                AdvisorToast.Repeat();
                return;
            }
        }

        if (!moves && phase == Phase.Free && !autoApply && CanMerge())
        {
            // It was dropped there already, and the coins for that have come.
            MergeButton();
        }

        isResting.Value = !moves && phase == Phase.Free;
    }

    /// <summary>A lesson settles the building where it is.</summary>
    public void ForceTryAutoConfirm()
    {
        targetCoord ??= Transform.ToTileCoordinates();
        TryAutoConfirm();
    }

    public void ConfirmButton()
    {
        if (phase is not (Phase.Free or Phase.Dragged))
        {
            return;
        }

        if (CanSwap())
        {
            SwapButton();
        }
        else if (CanMerge())
        {
            MergeButton();
        }
        else if (CheckFootprints(checkForSwap: false, checkForMerge: false))
        {
            StoreObstacles(isFromStorage ? DropFromBuildingStorage : DropButton);
        }
        else if (!autoApply)
        {
            // It could stand there until a lesson began.
            PlanningController.ShowCannotBuild();
            UpdateStates();
        }
    }

    public void RotateButton()
    {
        if (phase != Phase.Free)
        {
            return;
        }

        PutBack();
        rotation++;
        PlaceModel();
        SpawnFootprint();
        UpdateStates();
        Track(building.GetZoneTrackingName(), Plan.LastTargetBuildingId, "rotate", null, 1);
    }

    protected override void OnUpdate()
    {
        CountCoins();
        leaning.Update(TargetCoord.index);
        Hover();
        if (!moves)
        {
            return;
        }

        if (framesToRest > 0)
        {
            framesToRest--;
            if (framesToRest == 0)
            {
                moves = false;
                UpdateStates();
            }

            return;
        }

        Move();
    }

    private static Vector3 GroundUnder(Vector2 screen) =>
        UIContext.Instance.CityCamera!.ScreenRay(screen).MeetsPlane(0, out var point) ? point : default;

    private void Move()
    {
        var isDragged = phase == Phase.Dragged;
        var isFree = isDragged && !snaps;
        var hasArrived = buildingMotion.Step(Transform.Position, isFree ? rawPosition : snapPosition, isFree ? 1 : view.buildingDragPower, out var place);
        height = float.Lerp(isDragged ? heightInHand : 0, height, MathF.Exp(-HasteOfLift * Clock.Delta));
        hasArrived &= height < Arrived;
        Transform.Position = place with { Y = hasArrived ? 0 : height };
        if (footprintAnchor is { } anchor)
        {
            var half = new Vector3(0.5f, 0, 0.5f);
            hasArrived &= footprintMotion.Step(anchor.Position + half, snapPosition, view.footprintDragPower, out var ground);
            anchor.Position = ground - half;
            squares.ForEach(static s => s.Refresh());
            reach?.Refresh();
        }

        if (hasArrived && !isDragged)
        {
            moves = false;
            UpdateStates();
        }
    }

    /// <summary>The tile below the building, or a partner beside it that is near enough.</summary>
    private TileCoordinates Snap(Vector3 place)
    {
        var tile = place.ToTileCoordinates();
        var partners = view.MergeTargetIndices;
        if (partners.Contains(tile.index))
        {
            return tile;
        }

        var (best, nearest) = (tile, view.mergeSnapThreshold * view.mergeSnapThreshold);
        foreach (var step in TileCoordinates.AllNeighbors)
        {
            var neighbor = tile + step;
            var away = CenterOf(neighbor) - (place with { Y = 0 });
            if (away.LengthSquared() < nearest && partners.Contains(neighbor.index))
            {
                (best, nearest) = (neighbor, away.LengthSquared());
            }
        }

        return best;
    }

    private void TryAutoConfirm()
    {
        if (TargetCoord.index != Origin)
        {
            ConfirmButton();
        }
    }

    private void ShowWhetherItMerges()
    {
        isHoveringAndCanMerge.Value = CanMerge() || group.CannotAfford.Count > 0;
        notIsHoveringAndCanMerge.Value = !isHoveringAndCanMerge.Value;
    }

    /// <summary>Goes after a point on the ground, each sixtieth of a second by the same share of the way.</summary>
    private sealed class FollowMotion
    {
        private const float Tick = 1 / 60f;

        private float time;

        /// <returns>Whether it has arrived.</returns>
        public bool Step(Vector3 from, Vector3 target, float power, out Vector3 place)
        {
            // The full share of the way is no wait at all.
            var offset = power >= 1 ? default : (from - target) with { Y = 0 };
            time += Clock.Delta;
            for (; time >= Tick; time -= Tick)
            {
                offset *= 1 - power;
            }

            var hasArrived = offset.Length() < Arrived;
            place = (target + (hasArrived ? default : offset)) with { Y = 0 };
            return hasArrived;
        }
    }
}
