namespace Quarn.Core.Util.Storage.Profiling;

/// <summary>Told of every file transfer. Profiling is switched off: the hooks do nothing.</summary>
public static class StorageProfiler
{
    public static bool IsEnabled => false;

    public static void RegisterStorageInputTransfer(string file, ulong dataSize) { }

    public static void RegisterStorageInputTransfer(Stream inputStream) { }

    public static void RegisterStorageOutputTransfer(string file, ulong dataSize) { }

    public static void RegisterStorageOutputTransfer(Stream outputStream) { }
}
