namespace Quarn.Core.Net;

/// <summary>The network layer, as the rest of the program reaches it.</summary>
public abstract class NetPackageBase : DisposableBase
{
    public abstract WebClientBase WebClient { get; }

    public abstract NetSettings Settings { get; }

    public abstract NetStatusBase NetStatus { get; }

    public abstract TransportFactoryBase TransportFactory { get; }
}
