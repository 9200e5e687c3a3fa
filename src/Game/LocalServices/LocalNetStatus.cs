using System.Net;
using Quarn.Core.Net;
using Quarn.Core.Util;

namespace Spirefold;

/// <summary>Online as long as the local services are within reach.</summary>
public sealed class LocalNetStatus(LocalServices services, WebClientBase webClient, ThreadDispatcherBase threadDispatcher, NetSettings settings)
    : NetStatus(webClient, threadDispatcher, settings, new Lookup())
{
    protected override Task<bool> TestConnect(string host, int port, TimeSpan timeout) => Task.FromResult(services.IsReachable);

    private sealed class Lookup : IDnsResolver
    {
        public Task<IPAddress[]> GetHostAddressesAsync(string host) => Task.FromResult<IPAddress[]>([IPAddress.Loopback]);
    }
}
