namespace Spirefold;

/// <summary>What a record may look up while it resolves its references.</summary>
public interface IProtoDatabaseFixupMapper
{
    /// <summary>For each id, who read it while resolving; null when nobody keeps track.</summary>
    IReadOnlyDictionary<string, HashSet<string>>? UsedByMap { get; }

    /// <summary>Widens the set by all records that read one of its records, directly or through others.</summary>
    void ApplyTransitiveClosureToModifiedProtoDataIds(HashSet<string> modifiedIds);

    /// <summary>Also notes who asks.</summary>
    T? GetDataByTypeAndId<T>(string id, string? usedById)
        where T : ProtoData;

    T? GetDataByTypeAndId<T>(string id)
        where T : ProtoData;

    /// <summary>All records that are a T, in the order of the game data.</summary>
    IReadOnlyDictionary<string, T> GetDataByType<T>()
        where T : ProtoData;

    /// <summary>No value when nobody keeps track.</summary>
    bool? IsUsedBy(string id, string usedById);
}
