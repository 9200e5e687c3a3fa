namespace Quarn.Core.Net;

public abstract class TransportFactoryBase
{
    public abstract TransportBase CreateTransport();
}
