using Quarn.Core.Net;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Vantle;

/// <summary>The realtime channel, as the rest of the program reaches it.</summary>
public abstract class VantlePackageBase : DisposableBase
{
    public abstract VantleServiceBase Service { get; }

    public abstract VantleClientBase Client { get; }
}

/// <summary>Service and client belong to the container.</summary>
public sealed class VantleContainerPackage(VantleServiceBase service, VantleClientBase client) : VantlePackageBase
{
    public override VantleServiceBase Service { get; } = service;

    public override VantleClientBase Client { get; } = client;
}

/// <summary>Makes a channel of its own, for a program without a container.</summary>
public sealed class VantlePackage(ServicesCommonPackageBase servicesCommon, Vantle.TransportBase transport, ThreadDispatcherBase threadDispatcher, VantleSettings settings)
    : VantlePackageBase
{
    public VantlePackage(ServicesCommonPackageBase servicesCommon, ThreadDispatcherBase threadDispatcher, VantleSettings settings)
        : this(servicesCommon, new TransportTcp(new TcpTransportFactory(), threadDispatcher, settings), threadDispatcher, settings)
    {
    }

    public override VantleServiceBase Service { get; } = new VantleService(servicesCommon.Client);

    public override VantleClientBase Client { get; } = new VantleClient(transport, threadDispatcher, settings);

    protected override void Dispose(bool disposing)
    {
        if (disposing)
        {
            Client.Dispose();
        }
    }
}
