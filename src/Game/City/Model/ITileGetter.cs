namespace Spirefold;

/// <summary>Tiles by packed index: the city as it is, or as a plan would make it.</summary>
public interface ITileGetter
{
    IEnumerable<KeyValuePair<int, TileData>> All();

    TileData? Get(int index);
}
