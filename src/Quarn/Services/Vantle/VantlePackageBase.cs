namespace Quarn.Qdk.Services.Vantle;

/// <summary>The realtime channel, as the rest of the program reaches it.</summary>
public abstract class VantlePackageBase : IDisposable
{
    public abstract VantleServiceBase Service { get; }

    public abstract VantleClientBase Client { get; }

    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    protected virtual void Dispose(bool disposing)
    {
    }
}

/// <summary>Service and client belong to the container.</summary>
public sealed class VantleContainerPackage(VantleServiceBase service, VantleClientBase client) : VantlePackageBase
{
    public override VantleServiceBase Service { get; } = service;

    public override VantleClientBase Client { get; } = client;
}
