namespace Quarn.Core.Net.Profiling;

/// <summary>Told of every HTTP transfer. Profiling is switched off: the hooks do nothing.</summary>
public static class NetworkProfiler
{
    public static bool IsEnabled => false;

    public static void RegisterNetworkIncomingTransfer(string? url, ulong dataSize) { }

    public static void RegisterNetworkOutgoingTransfer(string? url, ulong dataSize) { }
}
