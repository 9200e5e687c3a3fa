using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>How a building in the hand moves: above the ground under the finger, and down to its place when the finger lets go.</summary>
internal sealed class HeldMotion(Transform hand, MergeModeViewModel view, HeldFootprint? footprint)
{
    // In tiles. Over another building it floats above the roof, if that isn't too far up.
    private const float HeightInHand = 0.25f;
    private const float GreatestHeight = 0.9f;
    private const float HasteOfLift = 20;
    private const float Landed = 0.01f;

    private readonly FollowMotion motion = new();
    private float height;
    private float heightInHand = HeightInHand;
    private Vector3 grab;
    private Vector3 finger = CenterOf(hand.ToTileCoordinates());
    private Vector3 place = CenterOf(hand.ToTileCoordinates());

    /// <param name="pressed">On the ground.</param>
    /// <param name="byMiddle">Of a building that is held by its middle; null for one that hangs from where it was pressed.</param>
    /// <returns>The tile below it.</returns>
    public TileCoordinates Grab(Vector3 pressed, Footprint? byMiddle)
    {
        grab = byMiddle is { } size ? new Vector3(0.5f - (size.Width / 2f), 0, 0.5f - (size.Depth / 2f)) : (hand.Position - pressed) with { Y = 0 };
        return (pressed + grab).ToTileCoordinates();
    }

    /// <param name="point">On the ground, under the finger.</param>
    /// <returns>The tile below the building, or a partner beside it that is near enough.</returns>
    public TileCoordinates Follow(Vector3 point)
    {
        finger = point + grab;
        return Snap();
    }

    /// <summary>A drop would bring it to that tile.</summary>
    public void Aim(TileCoordinates tile) => place = CenterOf(tile);

    public void RiseOver(BuildingViewModel? below) => heightInHand = Math.Clamp(below?.CoinAnchor?.LocalPosition.Y ?? 0, HeightInHand, GreatestHeight);

    /// <param name="isDragged">The finger still has it.</param>
    /// <param name="snaps">It keeps to the tiles meanwhile.</param>
    /// <returns>Whether it has arrived.</returns>
    public bool Move(bool isDragged, bool snaps)
    {
        var isFree = isDragged && !snaps;
        var hasArrived = motion.Step(hand.Position, isFree ? finger : place, isFree ? 1 : view.buildingDragPower, out var next);
        height = float.Lerp(isDragged ? heightInHand : 0, height, MathF.Exp(-HasteOfLift * Clock.Delta));
        hasArrived &= height < Landed;
        hand.Position = next with { Y = hasArrived ? 0 : height };
        return footprint?.Follow(place, view.footprintDragPower) != false && hasArrived;
    }

    private static Vector3 CenterOf(TileCoordinates tile) => new(tile.x + 0.5f, 0, tile.y + 0.5f);

    private TileCoordinates Snap()
    {
        var tile = finger.ToTileCoordinates();
        var partners = view.MergeTargetIndices;
        if (partners.Contains(tile.index))
        {
            return tile;
        }

        var (best, nearest) = (tile, view.mergeSnapThreshold * view.mergeSnapThreshold);
        foreach (var step in TileCoordinates.AllNeighbors)
        {
            var neighbor = tile + step;
            var away = (CenterOf(neighbor) - (finger with { Y = 0 })).LengthSquared();
            if (away < nearest && partners.Contains(neighbor.index))
            {
                (best, nearest) = (neighbor, away);
            }
        }

        return best;
    }
}
