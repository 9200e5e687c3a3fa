/*
 * Registers how the tracking services are made. TrackPackage is put together from the client,
 * network, heartbeat, dispatcher, preferences, consent and settings, and the hooks, the batched
 * service and the direct service are then read from that package instead of being built on their
 * own.
 */
using Quarn.Core;
using Quarn.Core.EngineUtil;
using Quarn.Core.Net;
using Quarn.Core.Platform;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Track;

/// <summary>The tracking client. It does nothing before the <see cref="TrackingConsent"/> is given.</summary>
public sealed class QdkDependencyServicesTrack : Core.Qdk.Dependency<QdkDependencyCoreUtilEngine, QdkDependencyServicesCommon>
{
    public override void Init(Core.Qdk.Builder qdkBuilder)
    {
        qdkBuilder.SetFactory(static qdk => new TrackSettings
        {
            AppVersion = qdk.Get<QdkSettings>().AppVersion,
            StoragePath = qdk.Get<DeviceInformation>().PersistentDataPath,
        });
        qdkBuilder.SetFactory<TrackPackageBase?>(static qdk => new TrackPackage(
            qdk.Get<ServiceClientBase>(),
            qdk.Get<NetStatusBase>(),
            qdk.Get<IHeartBeat>(),
            qdk.Get<ThreadDispatcherBase>(),
            qdk.Get<GatheredPreferences>(),
            qdk.Get<TrackingConsent>(),
            qdk.Get<TrackSettings>()));
        // This factory and the two below only read a property of the package, so a change to how
        // these services are built belongs in TrackPackage.
        qdkBuilder.SetFactory<TrackHooksBase>(static qdk => qdk.Get<TrackPackageBase>().TrackHooks);
        qdkBuilder.SetFactory<BatchedTrackServiceBase>(static qdk => qdk.Get<TrackPackageBase>().BatchedService);
        qdkBuilder.SetFactory<TrackServiceBase>(static qdk => qdk.Get<TrackPackageBase>().Service);
    }
}
