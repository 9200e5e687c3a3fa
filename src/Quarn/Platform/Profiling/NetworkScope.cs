using Quarn.Core.Util.Profiling;

namespace Quarn.Core.Net.Profiling;

/// <inheritdoc/>
public sealed class NetworkScope(string networkScopeName, string networkScopeUid)
    : ProfilerScope(NetworkScopeManager.NetworkScopeManagerInstance, networkScopeName, networkScopeUid);
