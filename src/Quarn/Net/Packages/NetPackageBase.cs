namespace Quarn.Core.Net;

/// <summary>The network layer, as the rest of the program reaches it.</summary>
public abstract class NetPackageBase : IDisposable
{
    public abstract WebClientBase WebClient { get; }

    public abstract NetSettings Settings { get; }

    public abstract NetStatusBase NetStatus { get; }

    public abstract TransportFactoryBase TransportFactory { get; }

    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    protected virtual void Dispose(bool disposing)
    {
    }
}
