namespace Spirefold;

/// <summary>All stored copies of one building, the latest first.</summary>
public sealed record BuildingStorageEntryGroup(string? BuildingId, List<BuildingStorageEntry> Entries);
