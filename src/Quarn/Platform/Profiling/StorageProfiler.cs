using Quarn.Core.Util.Profiling;

namespace Quarn.Core.Util.Storage.Profiling;

/// <summary>Is told of every file transfer. Profiling is switched off, so the hooks record nothing and there is no result.</summary>
public static class StorageProfiler
{
    public static bool IsEnabled => false;

    public static bool TryActivate() => false;

    public static void RegisterStorageInputTransfer(string file, ulong dataSize) { }

    public static void RegisterStorageInputTransfer(Stream inputStream) { }

    public static void RegisterStorageOutputTransfer(string file, ulong dataSize) { }

    public static void RegisterStorageOutputTransfer(Stream outputStream) { }

    public static ProfilingResult? GetStorageProfilingResult() => null;

    public static ProfilerState? SaveState() => null;

    public static void SetState(ProfilerState? profilerState) { }

    public static void Reset() => StorageScopeManager.StorageScopeManagerInstance?.Reset();

    public static void Dispose() => StorageScopeManager.StorageScopeManagerInstance?.Dispose();
}
