/*
 * Keeps stored buildings in a list and numbers them from a running cursor, so a higher number
 * means a later arrival. The choice of the next entry and the order inside groups go by that
 * number, and the count of new entries compares it with the mark SetLastSeen leaves. Adding,
 * removing and marking raise Changed, while AddXp, Deserialize and CopyFrom change the state
 * silently. The cursor and the mark are saved and checked along with the entries.
 */
using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;
using static Spirefold.BuildingStorageChangeEvent;

namespace Spirefold;

/// <summary>Buildings that wait for a place on the board, in the order in which they came.</summary>
public sealed class BuildingStorage
{
    /// <summary>
    /// These names are both JSON keys and checksum labels. Renaming one makes the field in older
    /// data read as missing.
    /// </summary>
    public const string DataFieldBuildingId = "Id";
    public const string DataFieldStoreTimeCursor = "C";
    public const string DataFieldXp = "Xp";
    public const string DataFieldPopulation = "Pop";

    private readonly List<BuildingStorageEntry> entries = [];
    /// <summary>
    /// The number for the next arrival. Removing entries doesn't lower it, so numbers aren't handed
    /// out twice.
    /// </summary>
    private int cursor;
    /// <summary>
    /// The cursor as it stood at the last SetLastSeen.
    /// </summary>
    private int lastSeenCursor;

    public event Action<BuildingStorageChangeEvent>? Changed;

    public void AddEntry(BuildingStorageEntry entry)
    {
        // Overwrites whatever number the entry had: with the cursor at 7 the entry gets 7 and the
        // cursor becomes 8. It happens before the event so that listeners see the final number.
        entry.StoreTimeCursor = cursor++;
        entries.Add(entry);
        Raise(ChangeEventType.Add, entry);
    }

    public bool RemoveEntry(BuildingStorageEntry entry)
    {
        // Entries are compared by reference, so an entry that AddXp has replaced is no longer
        // found and gives false.
        if (!entries.Remove(entry))
        {
            return false;
        }

        Raise(ChangeEventType.Remove, entry);
        return true;
    }

    /// <summary>Another entry takes its place.</summary>
    public void AddXp(BuildingStorageEntry entry, int amount) => entries[entries.IndexOf(entry)] = new BuildingStorageEntry(entry.BuildingId)
    {
        StoreTimeCursor = entry.StoreTimeCursor,
        Xp = entry.Xp + amount,
        Population = entry.Population,
    };

    public void RemoveAllEntries()
    {
        // Cursor and mark stay as they are, so later arrivals continue the numbering.
        entries.Clear();
        // One event with no entry stands for the whole clearing.
        Raise(ChangeEventType.Remove, null);
    }

    public void SetLastSeen()
    {
        lastSeenCursor = cursor;
        Raise(ChangeEventType.LastSeenCursorChanged, null);
    }

    /// <summary>
    /// The comparison includes the mark itself: marking at cursor 8 leaves the mark at 8, and the
    /// next arrival, numbered 8, counts as new.
    /// </summary>
    public int GetCountSinceLastSeen() => entries.Count(e => e.StoreTimeCursor >= lastSeenCursor);

    public BuildingStorageEntry[] GetEntries() => [.. entries];

    public int GetEntryCount() => entries.Count;

    public int GetEntryCountForBuilding(string buildingId) => entries.Count(e => e.BuildingId == buildingId);

    /// <summary>
    /// The query runs over the live list when it is walked. To remove entries in a loop, take a
    /// snapshot first, as GetEntries does.
    /// </summary>
    public IEnumerable<BuildingStorageEntry> GetEntriesForBuildingId(string buildingId) => entries.Where(e => e.BuildingId == buildingId);

    /// <summary>
    /// buildingIds is searched again for each entry, so it has to bear repeated enumeration.
    /// </summary>
    public IEnumerable<BuildingStorageEntry> GetEntriesForBuildingIds(IEnumerable<string> buildingIds) =>
        entries.Where(e => buildingIds.Contains(e.BuildingId));

    /// <summary>The latest of them, which is the one that placing takes.</summary>
    public BuildingStorageEntry? GetNextEntryByBuildingId(string buildingId) =>
        GetEntriesForBuildingId(buildingId).MaxBy(static e => e.StoreTimeCursor);

    /// <summary>
    /// Groups follow the first appearance of their building in the list; only inside a group does
    /// the latest come first.
    /// </summary>
    public IEnumerable<BuildingStorageEntryGroup> GetEntryGroups() => entries
        .GroupBy(static e => e.BuildingId)
        .Select(static g => new BuildingStorageEntryGroup(g.Key, [.. g.OrderByDescending(static e => e.StoreTimeCursor)]));

    public int ComputeChecksum(string fieldName, OperationLog? operationLog)
    {
        // Parts are joined by XOR, so the order of the entries has no effect on the result.
        var checksum = ChecksumHelper.GetChecksum(cursor, "BuildingStorageCursor", operationLog)
            ^ ChecksumHelper.GetChecksum(lastSeenCursor, "BuildingStorageLastSeen", operationLog);
        foreach (var entry in entries)
        {
            var one = ChecksumHelper.GetChecksum(entry.BuildingId, DataFieldBuildingId, operationLog)
                ^ ChecksumHelper.GetChecksum(entry.StoreTimeCursor, DataFieldStoreTimeCursor, operationLog)
                ^ ChecksumHelper.GetChecksum(entry.Xp, DataFieldXp, operationLog)
                ^ ChecksumHelper.GetChecksum(entry.Population, DataFieldPopulation, operationLog);
            operationLog?.AppendLineFormat(LogLevel.Info, "Checksum: {0}: BuildingStorageEntry = {1}", entry.BuildingId, one);
            checksum ^= one;
        }

        operationLog?.AppendLineFormat(LogLevel.Info, "Checksum: {0}: BuildingStorage = {1}", fieldName, checksum);
        return checksum;
    }

    public void Serialize(JsonTextWriter json)
    {
        // Writes three keys into an object that the caller has already opened, and leaves closing
        // it to the caller.
        json.Key("BuildingStorage").BeginArray();
        foreach (var entry in entries)
        {
            json.BeginObject();
            json.Key(DataFieldBuildingId).Value(entry.BuildingId);
            json.Key(DataFieldStoreTimeCursor).Value(entry.StoreTimeCursor);
            json.Key(DataFieldXp).Value(entry.Xp);
            json.Key(DataFieldPopulation).Value(entry.Population);
            json.EndObject();
        }

        json.EndArray();
        json.Key("BuildingStorageCursor").Value(cursor);
        json.Key("BuildingStorageLastSeen").Value(lastSeenCursor);
    }

    public void Deserialize(IReadOnlyDictionary<string, object?> json)
    {
        cursor = PlayerBlob.ExtractInt(json, "BuildingStorageCursor") ?? 0;
        lastSeenCursor = PlayerBlob.ExtractInt(json, "BuildingStorageLastSeen") ?? 0;
        entries.Clear();
        // A missing or wrongly typed list reads as empty, and elements that are no objects are
        // skipped.
        foreach (var entry in (json.GetValueOrDefault("BuildingStorage") as List<object?> ?? []).OfType<Dictionary<string, object?>>())
        {
            // Added directly, since AddEntry would renumber the entry and raise an event.
            entries.Add(new BuildingStorageEntry(PlayerBlob.ExtractString(entry, DataFieldBuildingId))
            {
                StoreTimeCursor = PlayerBlob.ExtractInt(entry, DataFieldStoreTimeCursor) ?? 0,
                Xp = PlayerBlob.ExtractInt(entry, DataFieldXp) ?? 0,
                Population = PlayerBlob.ExtractInt(entry, DataFieldPopulation) ?? 0,
            });
        }
    }

    public void CopyFrom(BuildingStorage storage)
    {
        (cursor, lastSeenCursor) = (storage.cursor, storage.lastSeenCursor);
        // The source must be another storage, because this empties the list before it reads from
        // the source.
        entries.Clear();
        entries.AddRange(storage.entries);
    }

    private void Raise(ChangeEventType eventType, BuildingStorageEntry? entry) => Changed?.Raise(new BuildingStorageChangeEvent(eventType, entry));
}
