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
    private const float Landed = 0.01f;

    // A new handle rests only after that, since a finger may still go on with it.
    private const int FramesToRest = 2;

    private readonly FollowMotion motion = new();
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
            view.ShowStoredPartners();
        }

        // A drag can begin before it has them.
        pins?.Anchor(Footprint, model.RoofHeight);
        ShowWhetherItMerges();
        var pressed = GroundUnder(data.PressPosition);

        // What comes from elsewhere is held by its middle.
        grab = isNew && !autoApply
            ? new Vector3(0.5f - (Footprint.Width / 2f), 0, 0.5f - (Footprint.Depth / 2f))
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
            var below = tile.index == Held.Home ? null : Board.GetBuilding?.Invoke(new TileCoordinates(Board.GetOriginIndex(tile.index)));
            heightInHand = Math.Clamp(below?.CoinAnchor?.LocalPosition.Y ?? 0, HeightInHand, GreatestHeight);
            UpdateFootprints();
            pins?.ShowOutlook(Held, group);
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
        UpdateFootprints();
        UpdateStates();

        if (CanMerge())
        {
            // They meet in the air.
            MergeButton();
            return;
        }

        model.DressFor(TargetCoord, rotation);
        if (group.MissingCoins > 0)
        {
            // The tools say how much is missing. Nothing else promises a merge meanwhile.
            isHoveringAndCanMerge.Value = false;
            PlanningController.ShowCannotAfford();
        }
    }

    public void ConfirmButton()
    {
        if (phase is not (Phase.Free or Phase.Dragged))
        {
            return;
        }

        Judge();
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
        model.Turn(rotation);
        SpawnFootprint();
        UpdateStates();
        Track("rotate", null);
    }

    protected override void OnUpdate()
    {
        CountCoins();
        leaning.Update(TargetCoord.index);
        if (phase is Phase.Free or Phase.Called)
        {
            model.Hover(TargetCoord);
        }
        else
        {
            model.StopHovering();
        }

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
        var hasArrived = motion.Step(Transform.Position, isFree ? rawPosition : snapPosition, isFree ? 1 : view.buildingDragPower, out var place);
        height = float.Lerp(isDragged ? heightInHand : 0, height, MathF.Exp(-HasteOfLift * Clock.Delta));
        hasArrived &= height < Landed;
        Transform.Position = place with { Y = hasArrived ? 0 : height };
        if (footprint is not null)
        {
            hasArrived &= footprint.Follow(snapPosition, view.footprintDragPower);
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
}
