using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>From the world to the board. Tile (x, y) covers x to x + 1 and z from y to y + 1.</summary>
public static class TileCoordinatesExtensions
{
    public static TileCoordinates ToTileCoordinates(this Transform transform) => transform.Position.ToTileCoordinates();

    public static TileCoordinates ToTileCoordinates(this Vector3 coord) => new((int)MathF.Floor(coord.X), (int)MathF.Floor(coord.Z));
}
