using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// Finds assets by name, wherever they are: in the cache, in the bundles of the content, or in the program itself.
/// Everything is static; the component on the boot object ends it all with the game.
/// </summary>
public sealed partial class KvAssetManager : Component
{
    private static readonly SODictionary<object>[] Cache = [new(), new(), new()];
    private static readonly PerHost<string?> DefaultGroup = new();
    private static readonly PerHost<bool> HasGroups = new(static () => true);

    public enum CachePolicy
    {
        DoNotCache = -1,
        EvictOnLevelEntryAndExit = 0,
        EvictOnRegionChange = 1,
        EvictManually = 2,

        /// <summary>Only for clearing.</summary>
        EvictAll = 3,
    }

    /// <summary>Told after the cache was cleared, with what it was cleared for.</summary>
    public static event Action<CachePolicy>? OnAssetCacheDestroyed;

    /// <summary>Where names are looked up first when a load names no group.</summary>
    public static string? DefaultAssetGroup
    {
        get => DefaultGroup.Value;
        set => DefaultGroup.Value = value;
    }

    public static bool EnableAssetGroups
    {
        get => HasGroups.Value;
        set => HasGroups.Value = value;
    }

    /// <summary>
    /// The asset, or null when there is none of that name and type. Only the last part of a path counts; the whole path finds what the
    /// program itself brings. For a component: the one on the template's root.
    /// </summary>
    public static T? Load<T>(string? path)
        where T : EngineObject => Load<T>(path, CachePolicy.EvictOnLevelEntryAndExit);

    public static T? Load<T>(string? path, CachePolicy policy, string? assetGroup = null)
        where T : EngineObject
    {
        if (string.IsNullOrEmpty(path))
        {
            return null;
        }

        assetGroup ??= DefaultAssetGroup;
        var name = NameOf(path);
        if (LoadFromAssetGroup<T>(name, policy, assetGroup) is { } grouped)
        {
            return grouped;
        }

        NoteLoad(path);
        return CachedAsset<T>(name)
            ?? (name == path ? null : CachedAsset<T>(path))
            ?? AddAssetToCache(name, LoadFromBundles<T>(name), policy)
            ?? AddAssetToCache(name, BuiltInAssets.Load<T>(name), policy)
            ?? (name == path ? null : AddAssetToCache(path, BuiltInAssets.Load<T>(path), policy));
    }

    /// <summary>What has been loaded before, or lies in a group; nothing else is looked up.</summary>
    public static T? GetCachedAsset<T>(string key, CachePolicy policy = CachePolicy.EvictOnLevelEntryAndExit, string? assetGroup = null)
        where T : EngineObject
    {
        var name = NameOf(key);
        return CachedAsset<T>(name) ?? LoadFromAssetGroup<T>(name, policy, assetGroup ?? DefaultAssetGroup);
    }

    /// <summary>Loads what the variable does not hold yet.</summary>
    public static void InitPrefabReference<T>(string? name, ref T? variable)
        where T : EngineObject
    {
        if (variable == null && !string.IsNullOrEmpty(name))
        {
            variable = Load<T>(name);
        }
    }

    public static bool CacheContains(string key) => Array.Exists(Cache, level => level.ContainsKey(key));

    /// <summary>Forgets the assets that were cached with this policy or a shorter-lived one. They live on where they are used.</summary>
    public static void ClearAssetCache(CachePolicy policy)
    {
        for (var level = 0; level < Cache.Length && level <= (int)policy; level++)
        {
            Cache[level].Clear();
        }

        OnAssetCacheDestroyed?.Invoke(policy);
    }

    /// <summary>Gives back the memory of decoded sounds. The clips stay, and decode again when they are heard.</summary>
    public static void UnloadAllSoundAssets()
    {
        foreach (var clip in Cache.SelectMany(static level => level.Values).OfType<SoundClip>())
        {
            clip.Unload();
        }
    }

    protected override void OnEnable() => TextSprites.FindElsewhere = Load<Sprite>;

    protected override void OnDisable() => TextSprites.FindElsewhere = null;

    protected override void OnDestroy()
    {
        ForgetBundles();
        ForgetLocales();
        ClearAssetCache(CachePolicy.EvictAll);
        (DefaultAssetGroup, EnableAssetGroups, OnAssetCacheDestroyed) = (null, true, null);
    }

    private static string NameOf(string path) => path[(path.LastIndexOf('/') + 1)..];

    private static T? LoadFromAssetGroup<T>(string name, CachePolicy policy, string? assetGroup)
        where T : EngineObject
    {
        // A group is an asset too, and must not be looked for in itself.
        return EnableAssetGroups && !string.IsNullOrEmpty(assetGroup) && assetGroup != name
            ? Load<AssetGroup>(assetGroup, policy)?.GetAsset(name) as T
            : null;
    }

    private static T? CachedAsset<T>(string key)
        where T : EngineObject
    {
        foreach (var level in Cache)
        {
            if (level.TryGetValue(key, out var found) && found is T asset && asset != null)
            {
                return asset;
            }
        }

        return null;
    }

    private static T? AddAssetToCache<T>(string key, T? asset, CachePolicy policy)
        where T : EngineObject
    {
        if (asset != null && policy != CachePolicy.DoNotCache)
        {
            NoteCached(key);
            Cache[(int)policy][key] = asset;
        }

        return asset;
    }
}
