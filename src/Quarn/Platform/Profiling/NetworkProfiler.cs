using Quarn.Core.Util.Profiling;

namespace Quarn.Core.Net.Profiling;

/// <summary>Is told of every HTTP transfer. Profiling is switched off, so the hooks record nothing and there is no result.</summary>
public static class NetworkProfiler
{
    public static bool IsEnabled => false;

    public static bool TryActivate() => false;

    public static void RegisterNetworkIncomingTransfer(string? url, ulong dataSize) { }

    public static void RegisterNetworkOutgoingTransfer(string? url, ulong dataSize) { }

    public static ProfilingResult? GetNetworkProfilingResult() => null;

    public static ProfilerState? SaveState() => null;

    public static void SetState(ProfilerState? profilerState) { }

    public static void Reset() => NetworkScopeManager.NetworkScopeManagerInstance?.Reset();

    public static void Dispose() => NetworkScopeManager.NetworkScopeManagerInstance?.Dispose();
}
