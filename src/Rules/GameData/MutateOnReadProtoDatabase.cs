/*
 * Layers experiment overrides over a read-only view of another database. ApplyOverrides works out
 * which ids are touched, and nothing is copied until a getter reads one of them. The getters fetch
 * from the database below and pass each record through Overridden, which returns the known copy,
 * makes one, or hands back the record itself. Reads therefore change the state kept here: an id
 * moves from overrideKeys to overriddenDatas.
 */
using System.Collections.ObjectModel;
using Quarn.Core.QLogger;

namespace Spirefold;

/// <summary>
/// Shows another database with overrides of its own: a record that they touch is copied when it is first read,
/// and the database below stays as it is.
/// </summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public sealed class MutateOnReadProtoDatabase : IProtoDatabase
{
    private readonly IProtoDatabase immutableDB;
    /// <summary>
    /// Copies made since the last apply or restore, by record id, so that repeated reads give the
    /// same object.
    /// </summary>
    private readonly Dictionary<string, ProtoData> overriddenDatas = [];
    /// <summary>
    /// Ids still waiting for their first read; Overridden removes an id when it tries to make the
    /// copy.
    /// </summary>
    private HashSet<string> overrideKeys = [];
    private IReadOnlyDictionary<string, object?> variants = ReadOnlyDictionary<string, object?>.Empty;
    private int cloneCounter;
    private string? cloneId;

    public MutateOnReadProtoDatabase(string name, IProtoDatabase immutable)
    {
        ArgumentNullException.ThrowIfNull(immutable);
        Name = name;
        immutableDB = immutable;
        Overrides = new ExperimentOverrides(this, trackOriginalValues: false);
    }

    public event EventHandler? Changed;

    public string Name { get; }

    public ExperimentOverrides Overrides { get; }

    public IObservable<bool> IsLoaded => immutableDB.IsLoaded;

    IReadOnlyDictionary<string, HashSet<string>>? IProtoDatabaseFixupMapper.UsedByMap => throw new NotImplementedException();

    public void ApplyOverrides(IReadOnlyDictionary<string, object?> variants)
    {
        cloneCounter++;
        // Differs for each call: with the name "test", the first call gives "test.1" and the
        // second "test.2".
        cloneId = $"{Name}.{cloneCounter}";
        // Raises Changed already, while no id is overridden; the second Changed below tells
        // listeners that the new keys and variants are in place.
        RestoreOriginalOverrideValues();
        var keys = Overrides.GetOverriddenKeys(variants);
        // Extends the set in place, so it has to run before the set is put to use as overrideKeys.
        immutableDB.ApplyTransitiveClosureToModifiedProtoDataIds(keys);
        overrideKeys = keys;
        this.variants = variants;
        Changed?.Invoke(this, EventArgs.Empty);
    }

    /// <summary>
    /// Dropping the copies is enough to restore the values, because overrides are never written to
    /// the records below.
    /// </summary>
    public void RestoreOriginalOverrideValues()
    {
        overriddenDatas.Clear();
        overrideKeys.Clear();
        Changed?.Invoke(this, EventArgs.Empty);
    }

    public ProtoSetting? GetSetting(SettingName name) => Overridden(immutableDB.GetSetting(name));

    public T? GetDataByTypeAndId<T>(string id)
        where T : ProtoData => Overridden(immutableDB.GetDataByTypeAndId<T>(id));

    public T? GetDataByTypeAndId<T>(string id, string? usedById)
        where T : ProtoData
    {
        // IsUsedBy can also answer null, which isn't logged; the record is returned whatever the
        // answer.
        if (usedById is not null && immutableDB.IsUsedBy(id, usedById) == false)
        {
            Log<MutateOnReadProtoDatabase>.Error("MutateOnReadProtoDatabase detected a UsedBy issue: {0} usedBy: {1}", id, usedById);
        }

        return GetDataByTypeAndId<T>(id);
    }

    public IReadOnlyDictionary<string, T> GetDataByType<T>()
        where T : ProtoData => new ReadOnlyDictionary<string, T>(GetDataByTypeUncached<T>());

    /// <summary>
    /// Builds a new dictionary on each call and makes the outstanding copies for the whole type at
    /// once.
    /// </summary>
    public Dictionary<string, T> GetDataByTypeUncached<T>()
        where T : ProtoData =>
        immutableDB.GetDataByTypeUncached<T>().ToDictionary(static e => e.Key, e => Overridden(e.Value)!);

    /// <summary>
    /// Lazy: a copy is made only when the enumeration reaches its record.
    /// </summary>
    public IEnumerable<T> EnumerateDataByType<T>()
        where T : ProtoData => immutableDB.EnumerateDataByType<T>().Select(r => Overridden(r)!);

    void IProtoDatabaseFixupMapper.ApplyTransitiveClosureToModifiedProtoDataIds(HashSet<string> modifiedIds) => throw new NotImplementedException();

    bool? IProtoDatabaseFixupMapper.IsUsedBy(string id, string usedById) => throw new NotImplementedException();

    private T? Overridden<T>(T? record)
        where T : ProtoData
    {
        if (record is null)
        {
            return null;
        }

        if (string.IsNullOrEmpty(record.id))
        {
            throw new ArgumentException(
                $"{record.GetType().Name} passed to GetOrCreateOverriddenObjectIfApplicable does not have its id set properly!");
        }

        if (overriddenDatas.TryGetValue(record.id, out var known))
        {
            return (T)known;
        }

        // Remove comes first, so each id is tried once per ApplyOverrides; if ApplyTo yields null,
        // this and later reads return the record from below.
        if (!overrideKeys.Remove(record.id) || Overrides.ApplyTo(record, variants) is not { } copy)
        {
            return record;
        }

        // Stored before the fixup, which may read this id again through this database: if A refers
        // to B and B to A, the inner read finds A's copy instead of going round.
        overriddenDatas[record.id] = copy;
        copy.CloneId = cloneId;
        copy.PostLoadFixup(this);
        return copy;
    }
}
