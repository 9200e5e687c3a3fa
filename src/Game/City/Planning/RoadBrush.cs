using Spirefold.Engine;

namespace Spirefold;

/// <summary>Puts roads into the plan where a finger taps or drags, on free land of the player's own.</summary>
internal sealed class RoadBrush(IProtoDatabase protoDB, BuildModeModel plan, LandSubdivisionSystem land)
{
    private readonly string roadId = ProtoBuilding.GetCakeRoads(protoDB)!.id;
    private TileCoordinates last;

    /// <summary>Changes one tile between road and grass, or takes a planned change back. Tells whether there is a road now; null when nothing can be done there.</summary>
    public bool? Toggle(TileCoordinates coord)
    {
        if (!HasRoomAt(coord))
        {
            return null;
        }

        var zone = plan.Get(coord)?.ZoneType(protoDB);
        if (plan.AnyChanges(coord))
        {
            plan.Revert(coord, doVfx: true);
        }
        else if (zone == ZoneType.ROAD)
        {
            plan.Erase(coord, doVfx: true);
        }
        else
        {
            plan.Set(coord, NewRoad(rotation: 0));
        }

        return zone == ZoneType.EMPTY;
    }

    /// <summary>Whether a road lies there or could.</summary>
    public bool HasRoomAt(TileCoordinates coord) => land.IsUnlocked(coord) && plan.Get(coord)?.ZoneType(protoDB) is ZoneType.ROAD or ZoneType.EMPTY;

    /// <summary>Only a road can be painted on from.</summary>
    public bool TryStart(TileCoordinates coord)
    {
        last = coord;
        return plan.Get(coord)?.ZoneType(protoDB) == ZoneType.ROAD;
    }

    /// <summary>Fills the way from the last tile to this one, round a corner when need be. Returns how many tiles it changed.</summary>
    public int PaintTo(TileCoordinates coord)
    {
        var painted = 0;
        for (var step = coord - last; step != TileCoordinates.zero; step = Shorten(step))
        {
            painted += Paint(last + step) ? 1 : 0;
        }

        last = coord;
        return painted;
    }

    // First back along x, then along y.
    private static TileCoordinates Shorten(TileCoordinates step) =>
        step.x != 0 ? new(step.x - Math.Sign(step.x), step.y) : new(0, step.y - Math.Sign(step.y));

    private bool Paint(TileCoordinates coord)
    {
        if (plan.Get(coord)?.ZoneType(protoDB) != ZoneType.EMPTY || !land.IsUnlocked(coord))
        {
            return false;
        }

        if (plan.AnyChanges(coord))
        {
            plan.Revert(coord, doVfx: true);
        }
        else
        {
            plan.Set(coord, NewRoad(rotation: -1));
        }

        return true;
    }

    private TileData NewRoad(int rotation) => new(roadId, SharedRandom.Int(0, ushort.MaxValue)) { Rotation = rotation };
}
