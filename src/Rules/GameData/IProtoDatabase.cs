namespace Spirefold;

/// <summary>All game data. Records are looked up by type and id; typed views keep the order of the file.</summary>
public interface IProtoDatabase : IProtoDatabaseFixupMapper
{
    /// <summary>Raised after overrides were applied or taken back.</summary>
    event EventHandler? Changed;

    IObservable<bool> IsLoaded { get; }

    /// <summary>A new map on every call, for the caller to change.</summary>
    Dictionary<string, T> GetDataByTypeUncached<T>()
        where T : ProtoData;

    IEnumerable<T> EnumerateDataByType<T>()
        where T : ProtoData;

    ProtoSetting? GetSetting(SettingName name);

    /// <summary>Sets the members that the player's variants of each experiment name.</summary>
    void ApplyOverrides(IReadOnlyDictionary<string, object?> variants);

    void RestoreOriginalOverrideValues();
}
