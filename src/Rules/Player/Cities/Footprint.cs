namespace Spirefold;

/// <summary>The rectangle of tiles that a building covers: Width along x, Depth along z. Its origin is the lowest corner.</summary>
public readonly record struct Footprint(int Width, int Depth)
{
    public bool IsSingleTile => Width == 1 && Depth == 1;

    /// <summary>An odd rotation lays the building's X along x, an even one its Z.</summary>
    public static Footprint Of(ProtoBuilding building, int rotation)
    {
        var (x, z) = (Math.Max(1, building.ConstructionData.X), Math.Max(1, building.ConstructionData.Z));
        return (rotation & 1) != 0 ? new(x, z) : new(z, x);
    }

    /// <summary>Row by row, each tile with the way back to the origin.</summary>
    public IEnumerable<(int Index, TileReference Reference)> TilesFrom(int origin)
    {
        for (var dz = 0; dz < Depth; dz++)
        {
            for (var dx = 0; dx < Width; dx++)
            {
                var reference = (dx > 0 ? TileReference.X : TileReference.O) | (dz > 0 ? TileReference.Z : TileReference.O);
                yield return (origin + TileCoordinates.Delta(dx, dz), reference);
            }
        }
    }
}
