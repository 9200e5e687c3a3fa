using System.Numerics;

namespace Spirefold;

/// <summary>Which piece of road lies on a tile, and how it is turned. Its index has a bit for each side on which the road goes on: left, far, right, near.</summary>
public readonly record struct RoadPiece(int Index, Vector3 Position, float Yaw)
{
    private const int Left = 8;
    private const int Far = 4;
    private const int Right = 2;
    private const int Near = 1;

    private static readonly float[] Yaws = [0, -90, 180, -90, 90, 90, 180, 180, 0, 0, 0, -90, 90, 0, 90, 0];

    // A junction that meets its mirror image on the next tile turns its back on it: two roads side by side stay two.
    private static readonly Dictionary<int, (int Stem, int Facing, int Straight)> BackToBack = new()
    {
        [Far | Right | Near] = (2, Left | Far | Near, Far | Near),
        [Left | Right | Near] = (3, Left | Far | Right, Left | Right),
        [Left | Far | Near] = (0, Far | Right | Near, Far | Near),
        [Left | Far | Right] = (1, Left | Right | Near, Left | Right),
    };

    public static RoadPiece At(ITileGetter tiles, TileCoordinates coord)
    {
        var index = GetRoadIndex(tiles, coord);
        if (BackToBack.TryGetValue(index, out var rule)
            && GetRoadIndex(tiles, coord + TileCoordinates.CardinalNeighbors[rule.Stem]) == rule.Facing)
        {
            index = rule.Straight;
        }

        // Pieces turn about the corner at their origin, and have to come back onto their tile.
        var offset = Yaws[index] switch
        {
            -90 => new Vector3(1, 0, 0),
            180 => new Vector3(1, 0, 1),
            90 => new Vector3(0, 0, 1),
            _ => default,
        };
        return new RoadPiece(index, new Vector3(coord.x, 0, coord.y) + offset, Yaws[index]);
    }

    private static int GetRoadIndex(ITileGetter tiles, TileCoordinates coord)
    {
        var index = 0;
        foreach (var neighbour in TileCoordinates.CardinalNeighbors)
        {
            index = (index << 1) | (tiles.Get(coord + neighbour)?.ZoneType(ModelRoot.Instance.ProtoDB!) == ZoneType.ROAD ? 1 : 0);
        }

        return index;
    }
}
