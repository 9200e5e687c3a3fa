namespace Spirefold;

public static class TileGetterExtensions
{
    public static TileData? Get(this ITileGetter tiles, TileCoordinates coord) => tiles.Get(coord.index);

    /// <summary>The tile that stands for the whole building; null when it is missing.</summary>
    public static TileData? GetOrigin(this ITileGetter tiles, int index) => tiles.Get(tiles.GetOriginIndex(index));

    /// <summary>Follows the footprint's references back to the origin, or to the place where it is missing.</summary>
    public static int GetOriginIndex(this ITileGetter tiles, int index)
    {
        while (tiles.Get(index) is { Offset: not TileReference.O and var offset })
        {
            index -= StepFrom(offset);
        }

        return index;
    }

    private static int StepFrom(TileReference offset) => TileCoordinates.Delta(
        (offset & TileReference.X) != 0 ? 1 : 0, (offset & TileReference.Z) != 0 ? 1 : 0);
}
