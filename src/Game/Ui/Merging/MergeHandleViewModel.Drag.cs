using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

// The building under the finger, and what follows when it has come to rest.
public sealed partial class MergeHandleViewModel
{
    // A new handle rests only after that, since a finger may still go on with it.
    private const int FramesToRest = 2;

    // What the pointer is over. Used again each frame.
    private readonly List<RayHit> met = [];
    private HeldMotion motion = null!;
    private TileCoordinates startCoord;
    private TileCoordinates? targetCoord;
    private int framesToRest = FramesToRest;
    private bool moves = true;

    public void OnBeginDrag(PointerEvent data)
    {
        if (phase != Phase.Free)
        {
            return;
        }

        var isNew = framesToRest > 0;
        (phase, moves, framesToRest, targetCoord) = (Phase.Dragged, false, 0, null);
        isResting.Value = false;

        // A drag can begin before it has them.
        pins?.Anchor(Footprint, model.RoofHeight);
        ShowWhetherItMerges();
        GameboardCameraSystem.Instance.Press();

        // What comes from elsewhere is held by its middle.
        startCoord = motion.Grab(GroundUnder(data.PressPosition), isNew && !autoApply ? Footprint : null);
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
        var below = motion.Follow(point);
        var tile = FindAimed(data.Position, below) ?? below;
        motion.Aim(tile);
        if (autoApply)
        {
            GlobalShaderManager.Instance?.SetBend(Transform.Position);
        }

        GameboardCameraSystem.Instance.EdgeDrag?.Invoke(data);
        if (targetCoord != tile)
        {
            targetCoord = tile;
            PutBack();
            motion.RiseOver(tile.index == Home ? null : Board.GetBuilding?.Invoke(new TileCoordinates(Board.GetOriginIndex(tile.index))));
            UpdateFootprints();
            pins?.ShowOutlook(Held, group);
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
        if (MergesAtOnce)
        {
            // They meet in the air.
            MergeButton();
            return;
        }

        pins?.ShowOutlook(Held, group);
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
        else if (canConfirm.Value)
        {
            StoreObstacles(isFromStorage ? DropFromBuildingStorage : DropButton);
        }
        else if (!autoApply)
        {
            // It could stand there until a lesson began.
            PlanningController.ShowCannotBuild();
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

        if (motion.Move(phase == Phase.Dragged, snaps) && phase != Phase.Dragged)
        {
            moves = false;
            UpdateStates();
        }
    }

    private static Vector3 GroundUnder(Vector2 screen) =>
        UIContext.Instance.CityCamera!.ScreenRay(screen).MeetsPlane(0, out var point) ? point : default;

    /// <summary>
    /// The partner that the player sees under the pointer: he means that, and not the ground behind it. Free ground before it counts as ground, though: a building
    /// that is held by its roof hides the partner when it is to come down there.
    /// </summary>
    /// <param name="screen">The pointer.</param>
    /// <param name="below">The tile below the building.</param>
    private TileCoordinates? FindAimed(Vector2 screen, TileCoordinates below)
    {
        if (view.MergeTargetIndices.Count == 0 || below.index == Home)
        {
            return null;
        }

        var camera = UIContext.Instance.CityCamera!;
        RayCast.All(camera.ScreenRay(screen), met, camera.CullingMask);
        var seen = met.Find(static hit => hit.Collider.SceneObject.Get<BuildingViewModel>() is not null).Collider;
        met.Clear();
        var partner = seen is null ? below : new TileCoordinates(Board.GetOriginIndex(seen.Transform.ToTileCoordinates().index));
        if (!view.MergeTargetIndices.Contains(partner.index))
        {
            return null;
        }

        var (way, held) = (below - partner, Held with { Place = below });
        var isBefore = Vector3.Dot(new Vector3(way.x, 0, way.y), camera.Transform.Forward) < 0;
        return isBefore && held.Tiles.All(t => judge.IsFree(held, t)) ? null : partner;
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
