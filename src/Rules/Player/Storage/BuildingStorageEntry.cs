namespace Spirefold;

/// <summary>One stored building. It is known by its identity: two of the same kind are two entries. Copies of a storage share it, so it never changes.</summary>
public sealed class BuildingStorageEntry(string? buildingId)
{
    public string? BuildingId { get; } = buildingId;

    /// <summary>Its number of arrival.</summary>
    public int StoreTimeCursor { get; internal set; }

    public int Xp { get; init; }

    public int Population { get; init; }

    /// <summary>The building as it comes back to the board.</summary>
    public TileData GenerateTileData(int seed) => new(BuildingId!, seed) { Rotation = 1, Xp = Xp, Population = Population };
}
