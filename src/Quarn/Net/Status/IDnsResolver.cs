/*
 * Puts the address lookup behind an interface, so that NetStatus can be given another one.
 */
using System.Net;

namespace Quarn.Core.Net;

public interface IDnsResolver
{
    Task<IPAddress[]> GetHostAddressesAsync(string host);
}

public sealed class DnsResolver : IDnsResolver
{
    public Task<IPAddress[]> GetHostAddressesAsync(string host) => Dns.GetHostAddressesAsync(host);
}
