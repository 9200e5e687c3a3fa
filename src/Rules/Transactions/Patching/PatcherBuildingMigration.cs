using System.Collections.Frozen;

namespace TransactionSystem;

/// <summary>
/// Buildings were once numbered from 0, and some had other names. Old and new numbers overlap, so a saved game is renumbered only when
/// it holds an id that today's buildings do not have; afterwards it has none.
/// </summary>
public sealed class PatcherBuildingMigration : IPatcher
{
    private static readonly FrozenDictionary<string, string> Mapping = new[]
    {
        Single("Bank"),
        Series("Factory", 0, 4),
        Single("FireStation"),
        Series("HomeBasic", 0, 9),
        Series("HomeDespicable", 0, 1),
        Series("HomeDuck", 0, 1),
        Series("HomeCube", 0, 4, "HomeMediterranean"),
        Series("HomeMediterranian", 1, 5, "HomeMediterranean", shift: 0),
        Series("HomeModern", 0, 5),
        Single("Hospital"),
        Series("Office", 0, 6),
        Series("Park", 0, 4),
        Single("PoliceStation"),
        Single("PostOffice"),
        Single("Schoolyard", "School"),
        Series("Shop", 0, 9),
        Series("ShopMusic", 0, 1),
        Series("ShopOutdoors", 0, 2),
        Single("StadiumSoccer"),
    }.SelectMany(static renamed => renamed).ToFrozenDictionary();

    private static readonly FrozenSet<string> OldIds = Mapping.Keys.Except(Mapping.Values).ToFrozenSet();

    public void PatchBlob(PlayerBlob blob)
    {
        TileData[] tiles = [.. blob.Cities.Values.SelectMany(static city => city.TileDict.Values)];
        if (!blob.DiscoveredIds.Any(OldIds.Contains) && !Array.Exists(tiles, static tile => tile.Id is { } id && OldIds.Contains(id)))
        {
            return;
        }

        PlayerBlob.CopyHashSet(blob.DiscoveredIds, [.. blob.DiscoveredIds.Select(Rename)]);
        foreach (var tile in tiles)
        {
            tile.Id = tile.Id is { } id ? Rename(id) : null;
        }
    }

    /// <summary>Queued transactions keep their ids: the server knows both.</summary>
    public void PatchTransaction(Transaction transaction)
    {
    }

    private static string Rename(string id) => Mapping.GetValueOrDefault(id, id);

    private static KeyValuePair<string, string>[] Single(string name, string? newName = null) =>
        [new($"Building{name}", $"Building{newName ?? name}_1")];

    private static IEnumerable<KeyValuePair<string, string>> Series(string name, int first, int last, string? newName = null, int shift = 1) =>
        Enumerable.Range(first, last - first + 1)
            .Select(n => KeyValuePair.Create($"Building{name}_{n}", $"Building{newName ?? name}_{n + shift}"));
}
