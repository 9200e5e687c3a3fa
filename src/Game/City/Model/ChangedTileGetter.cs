/*
 * Lays a set of changed tiles over another getter without touching it, so that a city can be read
 * as if the changes were made.
 */
namespace Spirefold;

/// <summary>Other tiles with some of them changed.</summary>
public sealed class ChangedTileGetter(ITileGetter fallback) : ITileGetter
{
    private readonly Dictionary<int, TileData> changes = [];

    public void Initialize(IEnumerable<KeyValuePair<int, TileData>> newChanges)
    {
        changes.Clear();
        foreach (var (index, tile) in newChanges)
        {
            changes[index] = tile;
        }
    }

    public TileData? Get(int index) => changes.GetValueOrDefault(index) ?? fallback.Get(index);

    /// <summary>
    /// Tiles of the fallback that were changed are left out, or they would be listed twice.
    /// </summary>
    public IEnumerable<KeyValuePair<int, TileData>> All() => changes.Concat(fallback.All().Where(t => !changes.ContainsKey(t.Key)));
}
