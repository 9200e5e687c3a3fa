using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using Quarn.Core.QLogger;
using Quarn.Core.Util;

namespace Quarn.Core.Net;

// What the network library offers beside the container's own package. The game uses none of it.

/// <summary>The network layer for a program without a container.</summary>
public sealed class NetPackage(WebClientBase webClient, ThreadDispatcherBase threadDispatcher, NetSettings settings, NetStatusBase? netStatus = null)
    : NetPackageBase
{
    public override WebClientBase WebClient { get; } = webClient;

    public override NetSettings Settings { get; } = settings;

    public override NetStatusBase NetStatus { get; } = netStatus ?? new NetStatus(webClient, threadDispatcher, settings);

    public override TransportFactoryBase TransportFactory { get; } = new TcpTransportFactory();

    protected override void Dispose(bool disposing)
    {
        if (disposing)
        {
            NetStatus.Dispose();
        }
    }
}

public enum InternetReachability
{
    None = 0,
    CarrierDataNet = 1,
    LocalAreaNet = 2,
}

/// <summary>For a platform that knows how the device is connected: its word counts, and no host is asked.</summary>
public sealed class ReachabilityNetStatus(NetSettings settings, ThreadDispatcherBase threadDispatcher, Func<InternetReachability> getReachability)
    : NetStatusCommon(settings, threadDispatcher)
{
    private InternetReachability known;

    public event Action? LostReachability;

    public event Action? GainedCarrierDataNet;

    public event Action? GainedLocalAreaNet;

    protected override Task ActiveCheck()
    {
        var before = known;
        known = getReachability();
        IsOnline = known != InternetReachability.None;
        if (known != before)
        {
            (known switch
            {
                InternetReachability.CarrierDataNet => GainedCarrierDataNet,
                InternetReachability.LocalAreaNet => GainedLocalAreaNet,
                _ => LostReachability,
            })?.Invoke();
        }

        return Task.CompletedTask;
    }
}

/// <summary>Names the logger of <see cref="NetUtils"/>.</summary>
public sealed class NetUtilsLog;

public static class NetUtils
{
    /// <summary>True for an address of either family.</summary>
    public static bool IsIPv4Address(string? text) => IPAddress.TryParse(text, out _);

    /// <summary>False on a network that gives its devices new addresses only.</summary>
    public static bool IsIPv4Available() => IsIPv4Available(static i => i.OperationalStatus != OperationalStatus.Down
        && i.NetworkInterfaceType is not (NetworkInterfaceType.Tunnel or NetworkInterfaceType.Loopback)
        && !i.Name.Contains("utun", StringComparison.Ordinal));

    /// <summary>The same for telephones, whose mobile network has interfaces of its own. True when they can't be listed.</summary>
    public static bool IsIPv4AvailableForAndroid()
    {
        try
        {
            // A colon is in the names of interfaces that another one has.
            return IsIPv4Available(static i => i.OperationalStatus == OperationalStatus.Up
                && i.NetworkInterfaceType is not (NetworkInterfaceType.Tunnel or NetworkInterfaceType.Loopback or NetworkInterfaceType.Ppp)
                && !i.Name.Contains(':'));
        }
        catch (Exception exception)
        {
            Log<NetUtilsLog>.Error(exception, "Error detecting IPV4.");
            return true;
        }
    }

    public static AddressFamily GetAddressFamilyFromHost(string host) =>
        !Socket.OSSupportsIPv6 || IsIPv4Address(host) || IsIPv4AvailableForAndroid() ? AddressFamily.InterNetwork : AddressFamily.InterNetworkV6;

    private static bool IsIPv4Available(Func<NetworkInterface, bool> counts)
    {
        var addresses = NetworkInterface.GetAllNetworkInterfaces()
            .Where(counts)
            .Select(static i => (i.NetworkInterfaceType, Addresses: i.GetIPProperties().UnicastAddresses.Select(static a => a.Address).ToList()))
            .ToList();
        return addresses.Any(static i => HasIPv4(i.Addresses))
            && !addresses.Any(static i => i.NetworkInterfaceType == NetworkInterfaceType.Ethernet
                && !HasIPv4(i.Addresses)
                && i.Addresses.Any(static a => !a.IsIPv6LinkLocal));
    }

    private static bool HasIPv4(List<IPAddress> addresses) => addresses.Exists(static a => a.AddressFamily == AddressFamily.InterNetwork);
}

public sealed class ConnectException(WebError error, string msg, int errorCode)
    : Exception($"Failed to connect to server: {error}, error code: {errorCode}, message: {msg}");
