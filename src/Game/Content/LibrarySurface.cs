using System.Diagnostics;
using System.Globalization;
using Quarn.Core.QLogger;

namespace Spirefold;

// What the content framework offers to tools that make and publish content. The game uses none of it.

/// <summary>Writes every line to several loggers.</summary>
public sealed class CompositeLogger : ILogger
{
    public List<ILogger> Loggers { get; } = [];

    public void Log(LogLevel level, string message) => Loggers.ForEach(logger => logger.Log(level, message));

    public void Log(LogLevel level, string format, params object?[] args) => Loggers.ForEach(logger => logger.Log(level, format, args));
}

/// <summary>A step of a tool that generates data files.</summary>
public abstract class AbstractDataGenerator
{
    /// <summary>Of the last run that succeeded.</summary>
    public long ElapsedMilliseconds { get; private set; }

    /// <param name="clean">Deletes first what an earlier run has made.</param>
    /// <param name="dryRun">Looks only whether it would succeed.</param>
    public bool Generate(bool clean, bool dryRun)
    {
        var stopwatch = Stopwatch.StartNew();
        if (clean)
        {
            Clean();
        }

        Init();
        Preprocess();
        var result = EnumerateData(dryRun);
        PostProcess();
        ElapsedMilliseconds = stopwatch.ElapsedMilliseconds;
        return result;
    }

    public abstract string OutputPath();

    public abstract string Name();

    public abstract string GeneratedType();

    protected virtual void Preprocess()
    {
    }

    protected abstract bool EnumerateData(bool dryRun);

    protected virtual void PostProcess()
    {
    }

    protected abstract void Init();

    protected abstract void Clean();
}

public static class PathUtil
{
    /// <summary>Empty parts but the first are left out; null without any.</summary>
    public static string? Combine(params string[] paths) => Join(paths, Path.Combine);

    /// <summary>For paths that are none of this computer's.</summary>
    public static string? CombineWithExplicitSeparator(char separator, params string[] paths) => Join(paths, (path, part) => path + separator + part);

    private static string? Join(string[] paths, Func<string, string, string> join) =>
        paths.Length == 0 ? null : paths.Skip(1).Where(static part => !string.IsNullOrEmpty(part)).Aggregate(paths[0], join);
}

public static class DLCFileHelper
{
    /// <summary>A name that no cache knows, or none that is older than an hour.</summary>
    public static string TimestampFilename(string filename, bool useHoursInsteadOfTicks) => string.Create(
        CultureInfo.InvariantCulture, $"{filename}?t={DateTime.UtcNow.Ticks / (useHoursInsteadOfTicks ? TimeSpan.TicksPerHour : 1)}");
}

/// <summary>Levels that a manifest lists in the meta data of its game data: a path has regions, and a region its levels.</summary>
public static class DLCLevelHelper
{
    /// <summary>Null where the manifest has something else in its place.</summary>
    public static List<object?>? GetProgressionPathFromManifest(Manifest manifest, string pathId) =>
        manifest.GetGroupByName(GlobalDataDLCSystem.kProtoDBAssetGroup)!.Meta is IDictionary<string, object?> meta
        && meta["progressionPaths"] is IDictionary<string, object?> paths
            ? paths[pathId] as List<object?>
            : null;

    /// <summary>Empty without a level.</summary>
    public static string GetLastLevelFromManifest(Manifest manifest, string pathId) => Walk(manifest, pathId).LastOrDefault().Level ?? "";

    /// <summary>The level after the one that the player has done; the last one stays.</summary>
    /// <param name="currentLevel">Null before the first.</param>
    /// <param name="lastLevel">Null for that of the manifest.</param>
    public static string? GetCurrentLevelFromManifest(Manifest manifest, string pathId, string? currentLevel, string? lastLevel) =>
        FindNext(manifest, pathId, currentLevel, lastLevel).Level;

    /// <inheritdoc cref="GetCurrentLevelFromManifest"/>
    /// <summary>Where that level lies.</summary>
    public static string? GetCurrentLevelRegionFromManifest(Manifest manifest, string pathId, string? currentLevel, string? lastLevel) =>
        FindNext(manifest, pathId, currentLevel, lastLevel).Region;

    private static (string? Region, string? Level) FindNext(Manifest manifest, string pathId, string? currentLevel, string? lastLevel)
    {
        List<(string? Region, string? Level)> levels = [.. Walk(manifest, pathId)];
        var known = levels.FindIndex(l => l.Level == currentLevel);
        return currentLevel is null ? levels.FirstOrDefault()
            : known < 0 ? default
            : levels.ElementAtOrDefault(currentLevel == (lastLevel ?? levels[^1].Level) ? known : known + 1);
    }

    private static IEnumerable<(string? Region, string? Level)> Walk(Manifest manifest, string pathId) =>
        from region in (GetProgressionPathFromManifest(manifest, pathId) ?? []).OfType<IDictionary<string, object?>>()
        from level in region["levels"] as List<object?> ?? []
        select (region["id"] as string, level as string);
}
