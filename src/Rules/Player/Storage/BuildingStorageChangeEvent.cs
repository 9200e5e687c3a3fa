/*
 * Tells listeners of a BuildingStorage what happened and to which entry; a Remove without an entry
 * means that the whole storage was emptied.
 */
namespace Spirefold;

public sealed class BuildingStorageChangeEvent(BuildingStorageChangeEvent.ChangeEventType eventType, BuildingStorageEntry? entry) : EventArgs
{
    public enum ChangeEventType
    {
        Add = 0,
        Remove = 1,
        LastSeenCursorChanged = 2,
    }

    public ChangeEventType EventType { get; } = eventType;

    /// <summary>Null when it concerns no single one.</summary>
    public BuildingStorageEntry? Entry { get; } = entry;
}
