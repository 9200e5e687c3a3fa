using Quarn.Core;
using Quarn.Core.EngineUtil;
using Quarn.Core.Net;
using Quarn.Core.Platform;
using Quarn.Core.Util;
using Quarn.Core.Util.Storage;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Track;

/// <summary>The tracking client. It does nothing before the <see cref="TrackingConsent"/> is given.</summary>
public sealed class QdkDependencyServicesTrack : Core.Qdk.Dependency<QdkDependencyCoreUtilEngine, QdkDependencyServicesCommon>
{
    /// <summary>In the program's data folder.</summary>
    public const string NormalFolder = "trackCallsNormal";

    /// <inheritdoc cref="NormalFolder"/>
    public const string HighFolder = "trackCallsHigh";

    public override void Init(Core.Qdk.Builder qdkBuilder)
    {
        qdkBuilder.SetFactory(static qdk => new TrackSettings
        {
            AppVersion = qdk.Get<QdkSettings>().AppVersion,
            StoragePath = qdk.Get<DeviceInformation>().PersistentDataPath,
        });
        qdkBuilder.SetFactory<TrackPackageBase?>(static qdk => new TrackContainerPackage(
            qdk.Get<BatchedTrackServiceBase>(), qdk.Get<TrackServiceJson>(), qdk.Get<TrackHooksBase>()));
        qdkBuilder.SetFactory(static _ => new TrackHooks());
        qdkBuilder.SetFactory<TrackHooksBase>(static qdk => qdk.Get<TrackHooks>());
        qdkBuilder.SetFactory<TrackAppLoadIdProviderBase>(static qdk => new TrackAppLoadIdProvider(
            qdk.Get<GatheredPreferences>(),
            qdk.Get<ServiceClientBase>(),
            qdk.Get<TrackHooks>(),
            qdk.Get<TrackSettings>().AppVersion,
            qdk.Get<TrackSettings>().InitializeForServer));
        qdkBuilder.SetFactory(static qdk => new TrackServiceJson(
            qdk.Get<ServiceClientBase>(),
            qdk.Get<TrackAppLoadIdProviderBase>(),
            qdk.Get<TrackHooks>(),
            qdk.Get<TrackSettings>().StandardPropsStrategy));
        qdkBuilder.SetFactory<BatchedTrackServiceBase>(static qdk => new BatchedTrackService(
            qdk.Get<TrackServiceJson>(),
            qdk.Get<ServiceClientBase>(),
            qdk.Get<NetStatusBase>(),
            qdk.Get<IHeartBeat>(),
            qdk.Get<TrackSettings>(),
            MakeStorage(qdk, NormalFolder, qdk.Get<TrackSettings>().NormalPrioritySettings),
            MakeStorage(qdk, HighFolder, qdk.Get<TrackSettings>().HighPrioritySettings),
            qdk.Get<TrackAppLoadIdProviderBase>(),
            qdk.Get<TrackHooks>(),
            qdk.Get<TrackingConsent>()));
        qdkBuilder.SetFactory<TrackServiceBase>(static qdk => qdk.Get<BatchedTrackServiceBase>());
        qdkBuilder.SetFactory(static qdk => new TrackHeartbeat(
            qdk.Get<BatchedTrackServiceBase>(),
            qdk.Get<IHeartBeat>(),
            qdk.Get<TrackHooksBase>(),
            qdk.Get<ServiceClientBase>(),
            qdk.Get<TrackSettings>()));
    }

    private static FileJobStorage<TrackEventBase> MakeStorage(Core.Qdk.Initializer qdk, string folder, BatcherSettings limits) =>
        JobJournal<TrackEventBase>.MakeStorage(
            qdk.Get<ThreadDispatcherBase>(),
            Path.Combine(qdk.Get<TrackSettings>().StoragePath, folder),
            "trackCalls",
            "TrackCalls",
            limits,
            new TrackJobSerializer(qdk.Get<TrackServiceJson>().GetTrackCallFactory()));
}
