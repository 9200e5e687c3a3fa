namespace Quarn.Core.Net;

public sealed class TcpTransportFactory : TransportFactoryBase
{
    public override TransportBase CreateTransport() => new TcpTransport();

    /// <summary>Over another client than the runtime's.</summary>
    public static TransportBase CreateTransport(TcpWrapperFactoryBase tcpWrapperFactory) => new TcpTransport(tcpWrapperFactory);
}
