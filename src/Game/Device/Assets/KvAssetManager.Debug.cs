using Spirefold.Engine;

namespace Spirefold;

// For developers who want to know what is loaded too late. Nothing is noted until they switch it on, and each start begins without.
public sealed partial class KvAssetManager
{
    private static readonly PerHost<LoadingNotes> Notes = new(static () => new LoadingNotes());

    public enum DebugLoadingState
    {
        Default = 0,
        Preloading = 1,
        PreloadingDone = 2,
    }

    /// <summary>Whoever preloads says so here.</summary>
    public static DebugLoadingState DebugLoadState
    {
        get => Notes.Value.State;
        set => Notes.Value.State = value;
    }

    public static bool DebugTrackLoadedAssets => Notes.Value.IsOn;

    public static bool DisplaySlowAssetWarning => Notes.Value.WarnsOfSlowAssets;

    /// <summary>What was cached while preloading.</summary>
    public static IReadOnlyList<string> DebugPreloadedAssets => Notes.Value.Preloaded;

    /// <summary>What was asked for after that.</summary>
    public static IReadOnlyList<string> DebugLoadedAssets => Notes.Value.Loaded;

    /// <summary>What had to be read for it, since it wasn't in the cache.</summary>
    public static IReadOnlyList<string> DebugUncachedAssets => Notes.Value.Uncached;

    /// <summary>The lines of <see cref="DebugLogLoadedAssets"/>.</summary>
    public static IReadOnlyList<string> DebugAllUncachedAssets => Notes.Value.Lines;

    public static void ToggleDebugTrackLoadedAssets() => Keep("KvAssetManagerDebug", Notes.Value.IsOn = !Notes.Value.IsOn);

    public static void ToggleSlowLoadAssetWarning() => Keep("KvAssetManagerLog", Notes.Value.WarnsOfSlowAssets = !Notes.Value.WarnsOfSlowAssets);

    public static void ToggleAssetGroups() => Keep("KvAssetManagerAssetGroups", EnableAssetGroups = !EnableAssetGroups);

    public static void DebugLogLoadedAssets(string prefix) => Note(Notes.Value.Lines, $"{prefix}Uncached assets={string.Join(',', Notes.Value.Uncached)}");

    public static void ClearDebugLoadedAssets()
    {
        var notes = Notes.Value;
        if (notes.IsOn)
        {
            notes.Preloaded.Clear();
            notes.Loaded.Clear();
            notes.Uncached.Clear();
        }
    }

    private static void NoteLoad(string path)
    {
        if (Notes.Value is { IsOn: true, State: DebugLoadingState.PreloadingDone } notes)
        {
            Note(notes.Loaded, path);
        }
    }

    private static void NoteCached(string key)
    {
        if (Notes.Value is { IsOn: true, State: not DebugLoadingState.Default } notes)
        {
            Note(notes.State == DebugLoadingState.Preloading ? notes.Preloaded : notes.Uncached, key);
        }
    }

    private static void Note(List<string> list, string line)
    {
        if (Notes.Value.IsOn && !list.Contains(line))
        {
            list.Add(line);
        }
    }

    private static void Keep(string key, bool isOn)
    {
        Preferences.Set(key, isOn ? 1 : 0);
        PlayerPrefsUtils.Save(key);
    }

    private sealed class LoadingNotes
    {
        public bool IsOn { get; set; }

        public bool WarnsOfSlowAssets { get; set; }

        public DebugLoadingState State { get; set; }

        public List<string> Preloaded { get; } = [];

        public List<string> Loaded { get; } = [];

        public List<string> Uncached { get; } = [];

        public List<string> Lines { get; } = [];
    }
}
