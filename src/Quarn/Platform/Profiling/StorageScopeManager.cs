using Quarn.Core.QLogger;
using Quarn.Core.Util.Profiling;

namespace Quarn.Core.Util.Storage.Profiling;

/// <summary>Records the transfers of files, by their full paths.</summary>
public sealed class StorageScopeManager : ScopeManager
{
    private static readonly Lazy<StorageScopeManager> Lazy = new(static () => new StorageScopeManager());

    private StorageScopeManager()
        : base(ProfilerWording.Storage)
    {
    }

    /// <summary>Made at its first use; null for good once it has been disposed.</summary>
    public static StorageScopeManager? StorageScopeManagerInstance => Lazy.Value.IsDisposed ? null : Lazy.Value;

    public static string? GetFileId(string? filePath)
    {
        try
        {
            return new Uri(Path.GetFullPath(filePath!)).LocalPath.TrimEnd(Path.DirectorySeparatorChar, Path.AltDirectorySeparatorChar);
        }
        catch (Exception e)
        {
            Log<StorageScopeManager>.Error(e, "Cannot get full path for {0}", filePath);
            return null;
        }
    }

    /// <inheritdoc cref="ProfilingResult.GetScopeInfo"/>
    public ScopeInfo? GetStorageScopeInfo(string scopeName) => GetProfilingResult().GetScopeInfo(scopeName);

    protected override string? GetId(string? name) => GetFileId(name);
}
