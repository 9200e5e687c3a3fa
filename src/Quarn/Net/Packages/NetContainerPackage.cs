/*
 * Hands out the four network services it was given. It doesn't override Dispose, so disposing the
 * package leaves them running for the container to end.
 */
namespace Quarn.Core.Net;

/// <summary>The parts belong to the container.</summary>
public sealed class NetContainerPackage(
    WebClientBase webClient, NetSettings settings, NetStatusBase netStatus, TransportFactoryBase transportFactory) : NetPackageBase
{
    public override WebClientBase WebClient { get; } = webClient;

    public override NetSettings Settings { get; } = settings;

    public override NetStatusBase NetStatus { get; } = netStatus;

    public override TransportFactoryBase TransportFactory { get; } = transportFactory;
}
