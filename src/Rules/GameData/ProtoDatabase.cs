using System.Collections.ObjectModel;
using Quarn.Core.ProtoBuf;
using Quarn.Core.QLogger;

namespace Spirefold;

/// <summary>All game data, by record id. A game-data file holds one of these.</summary>
[ProtoContract]
public partial class ProtoDatabase : IProtoDatabase
{
    private const string EmptyMessage =
        "PROTO DATABASE LOAD FAILURE ---------- The proto database is empty, which indicates that it is not set up properly. "
        + "The game cannot run without the ProtoDatabase.";

    private readonly Dictionary<Type, object> cachedSearches = [];
    private readonly Observable<bool> isLoaded = new(false);
    private readonly Dictionary<string, HashSet<string>>? usedByMap;

    public ProtoDatabase()
        : this(enableUsedByMap: false)
    {
    }

    public ProtoDatabase(bool enableUsedByMap)
    {
        usedByMap = enableUsedByMap ? [] : null;
        Overrides = new ExperimentOverrides(this, trackOriginalValues: true);
    }

    /// <summary>Asked before every setting; a handler may answer in the database's place.</summary>
    public static event EventHandler<GetSettingRedirectEventArgs>? GetSettingRedirect;

    public event EventHandler? Changed;

    /// <summary>In the order of the file, on which some picks depend. A record is null where the file names an id and nothing else.</summary>
    [ProtoMember(1)] public Dictionary<string, ProtoData?> Data { get; set; } = [];

    public IObservable<bool> IsLoaded => isLoaded;

    public ExperimentOverrides Overrides { get; }

    public IReadOnlyDictionary<string, HashSet<string>>? UsedByMap => usedByMap;

    public void Clear()
    {
        Data.Clear();
        cachedSearches.Clear();
        isLoaded.Value = false;
    }

    /// <summary>Adds the records of one file; they replace held ones of the same id. Errors of the file's form reach the caller.</summary>
    public bool LoadStream(Stream stream)
    {
        isLoaded.Value = false;
        if (new GeneratedSerializer().Deserialize(stream, typeof(ProtoDatabase)) is not ProtoDatabase { Data: not null } loaded)
        {
            Log<ProtoDatabase>.Error("Cannot load protoDB from stream");
            return false;
        }

        MergeWith(loaded);
        Log<ProtoDatabase>.Info("Protocol buffer stream loaded, size {0} bytes.", stream.Length);
        FinishLoading();
        return true;
    }

    public bool LoadFile(string path) => LoadFiles([path]);

    /// <summary>Stops at the first file that fails; nothing of that one is taken.</summary>
    public bool LoadFiles(IEnumerable<string> paths)
    {
        isLoaded.Value = false;
        foreach (var path in paths)
        {
            if (!MergeFile(path))
            {
                Log<ProtoDatabase>.Error("Cannot load protoDB: {0}", path);
                return false;
            }
        }

        FinishLoading();
        return true;
    }

    public void LoadCustom(Func<ProtoDatabase, bool> loadData)
    {
        isLoaded.Value = false;
        if (loadData(this))
        {
            cachedSearches.Clear();
            FinishLoading();
        }
    }

    public IReadOnlyDictionary<string, T> GetDataByType<T>()
        where T : ProtoData
    {
        if (!cachedSearches.TryGetValue(typeof(T), out var view))
        {
            cachedSearches[typeof(T)] = view = new ReadOnlyDictionary<string, T>(GetDataByTypeUncached<T>());
        }

        return (IReadOnlyDictionary<string, T>)view;
    }

    public Dictionary<string, T> GetDataByTypeUncached<T>()
        where T : ProtoData
    {
        var found = new Dictionary<string, T>();
        foreach (var (key, record) in Data)
        {
            if (record is T match)
            {
                found.Add(key, match);
            }
        }

        return found;
    }

    public IEnumerable<T> EnumerateDataByType<T>()
        where T : ProtoData => Data.Values.OfType<T>();

    public T? GetDataByTypeAndId<T>(string id)
        where T : ProtoData => Data.TryGetValue(id, out var record) ? record as T : null;

    public T? GetDataByTypeAndId<T>(string id, string? usedById)
        where T : ProtoData
    {
        if (usedById is not null && usedByMap is not null)
        {
            if (!usedByMap.TryGetValue(id, out var users))
            {
                usedByMap[id] = users = [];
            }

            users.Add(usedById);
        }

        return GetDataByTypeAndId<T>(id);
    }

    public bool? IsUsedBy(string id, string usedById) =>
        usedByMap is null ? null : usedByMap.TryGetValue(id, out var users) && users.Contains(usedById);

    /// <summary>The record of that id and its variants "id@…", sorted by id.</summary>
    public List<T> GetTopLevelMultiscopeEntries<T>(string id)
        where T : ProtoData =>
        [.. Data.Where(e => e.Key == id || e.Key.StartsWith(id + "@", StringComparison.Ordinal))
            .Select(static e => e.Value)
            .OfType<T>()
            .OrderBy(static r => r.id, StringComparer.Ordinal)];

    public ProtoSetting? GetSetting(SettingName name)
    {
        if (GetSettingRedirect is { } redirect)
        {
            var question = new GetSettingRedirectEventArgs(name.Id);
            redirect(this, question);
            if (question.Result is not null)
            {
                return question.Result;
            }
        }

        return GetDataByTypeAndId<ProtoSetting>(name.Id);
    }

    public void ApplyOverrides(IReadOnlyDictionary<string, object?> variants)
    {
        try
        {
            var modified = Overrides.Apply(variants).Keys.ToHashSet();
            ApplyTransitiveClosureToModifiedProtoDataIds(modified);
            foreach (var id in modified)
            {
                Data.GetValueOrDefault(id)?.PostLoadFixup(this);
            }
        }
        finally
        {
            // After an error too: what was applied before is gone by then.
            Changed?.Invoke(this, EventArgs.Empty);
        }
    }

    public void RestoreOriginalOverrideValues()
    {
        Overrides.RestoreOriginalValues();
        Changed?.Invoke(this, EventArgs.Empty);
    }

    public void ApplyTransitiveClosureToModifiedProtoDataIds(HashSet<string> modifiedIds)
    {
        if (usedByMap is null)
        {
            return;
        }

        var open = new Queue<string>(modifiedIds);
        while (open.TryDequeue(out var id))
        {
            foreach (var user in usedByMap.GetValueOrDefault(id, []).Where(modifiedIds.Add))
            {
                open.Enqueue(user);
            }
        }
    }

    private bool MergeFile(string path)
    {
        try
        {
            using var stream = File.OpenRead(path);
            if (new GeneratedSerializer().Deserialize(stream, typeof(ProtoDatabase)) is not ProtoDatabase { Data: not null } loaded)
            {
                return false;
            }

            MergeWith(loaded);
            Log<ProtoDatabase>.Info("Protocol buffer file {0} loaded, size {1} bytes.", path, stream.Length);
            return true;
        }
        catch (Exception exception)
        {
            Log<ProtoDatabase>.Error(exception, "Cannot read {0}", path);
            return false;
        }
    }

    private void MergeWith(ProtoDatabase loaded)
    {
        foreach (var (id, record) in loaded.Data)
        {
            Data[id] = record;
        }

        cachedSearches.Clear();
    }

    private void FinishLoading()
    {
        if (Data.Count == 0)
        {
            Log<ProtoDatabase>.Error(EmptyMessage);
        }

        foreach (var (id, record) in Data)
        {
            record?.id = id;
        }

        // Some are completed with the ids of others.
        foreach (var record in Data.Values)
        {
            record?.PostLoadFixup(this);
        }

        isLoaded.Value = true;
    }
}
