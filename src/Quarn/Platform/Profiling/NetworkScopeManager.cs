using Quarn.Core.Util.Profiling;

namespace Quarn.Core.Net.Profiling;

/// <summary>Records the transfers of URLs, without their queries.</summary>
public sealed class NetworkScopeManager : ScopeManager
{
    private static readonly Lazy<NetworkScopeManager> Lazy = new(static () => new NetworkScopeManager());

    private NetworkScopeManager()
        : base(ProfilerWording.Network)
    {
    }

    /// <summary>Made at its first use; null for good once it has been disposed.</summary>
    public static NetworkScopeManager? NetworkScopeManagerInstance => Lazy.Value.IsDisposed ? null : Lazy.Value;

    public static string GetUrlId(string? url) =>
        url is null ? "null"
        : url.IndexOf('?') is > 0 and var query ? url[..query]
        : url;

    /// <inheritdoc cref="ProfilingResult.GetScopeInfo"/>
    public ScopeInfo? GetNetworkScopeInfo(string scopeName) => GetProfilingResult().GetScopeInfo(scopeName);

    protected override string? GetId(string? name) => GetUrlId(name);
}
