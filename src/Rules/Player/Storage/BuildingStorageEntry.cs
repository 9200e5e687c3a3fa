namespace Spirefold;

/// <summary>One stored building. It is known by its identity: two of the same kind are two entries.</summary>
public sealed class BuildingStorageEntry(string? buildingId)
{
    public string? BuildingId { get; } = buildingId;

    /// <summary>Its number of arrival.</summary>
    public int StoreTimeCursor { get; set; }

    public int Xp { get; set; }

    public int Population { get; set; }

    /// <summary>The building as it comes back to the board.</summary>
    public TileData GenerateTileData(int seed) => new(BuildingId!, seed) { Rotation = 1, Xp = Xp, Population = Population };
}
