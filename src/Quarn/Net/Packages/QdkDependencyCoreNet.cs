/*
 * Registers the factories of the network layer with the container. The status and the package ask
 * the container for their parts, so they use whichever web client is registered there. The
 * ThreadDispatcherBase that the status needs isn't registered here and must come from another
 * dependency.
 */
using Quarn.Core.Util;

namespace Quarn.Core.Net;

/// <summary>The network layer with a web client that never reaches anybody.</summary>
public sealed class QdkDependencyCoreNet : Qdk.Dependency<QdkDependencyCoreUtil>
{
    public override void Init(Qdk.Builder qdkBuilder)
    {
        qdkBuilder.SetFactory<WebClientBase>(static _ => new WebClientNoOp());
        qdkBuilder.SetFactory(static _ => new NetSettings.Builder().Build());
        qdkBuilder.SetFactory<NetPackageBase>(static qdk => new NetContainerPackage(
            qdk.Get<WebClientBase>(), qdk.Get<NetSettings>(), qdk.Get<NetStatusBase>(), qdk.Get<TransportFactoryBase>()));
        qdkBuilder.SetFactory<NetStatusBase>(static qdk => new NetStatus(
            qdk.Get<WebClientBase>(), qdk.Get<ThreadDispatcherBase>(), qdk.Get<NetSettings>()));
        qdkBuilder.SetFactory<TransportFactoryBase>(static _ => new TcpTransportFactory());
    }
}
