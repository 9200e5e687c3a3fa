/*
 * Registers EngineWebClient as the web client. The settings come from QdkDependencyCoreNet, which
 * is therefore listed as a dependency beside QdkDependencyCoreUtil.
 */
using Quarn.Core.Net.EngineWebRequestImplementation;
using Quarn.Core.Util;

namespace Quarn.Core.Net;

/// <summary>The network layer with the engine's web client.</summary>
public sealed class QdkDependencyCoreNetEngine : Qdk.Dependency<QdkDependencyCoreUtil, QdkDependencyCoreNet>
{
    public override void Init(Qdk.Builder qdkBuilder) =>
        qdkBuilder.SetFactory<WebClientBase>(static qdk => new EngineWebClient(qdk.Get<NetSettings>(), qdk.Get<ThreadDispatcherBase>()));
}
