using Spirefold.Engine;

namespace Spirefold;

/// <summary>All stored copies of a building: a cell of the tray. The copy that was stored last is the next to leave.</summary>
/// <param name="Building">What they are.</param>
/// <param name="Entries">The copies, the latest first.</param>
/// <param name="IsNew">One has come since the player last looked.</param>
public sealed record BuildingStorageModel(ProtoBuilding Building, IReadOnlyList<BuildingStorageEntry> Entries, bool IsNew)
{
    // It has no place yet.
    private const int Seed = -1;

    public int StoreTimeCursor => Entries is [var first, ..] ? first.StoreTimeCursor : 0;

    public int Population => Entries is [var first, ..] ? first.Population : 0;

    public int Xp => Entries is [var first, ..] ? first.Xp : 0;

    public int EntryCount => Entries.Count;

    public TileData? TileData => Entries is [var first, ..] ? first.GenerateTileData(Seed) : null;
}
