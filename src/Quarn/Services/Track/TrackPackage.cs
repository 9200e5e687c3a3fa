/*
 * Builds the tracking client from the parts that the caller hands over and owns what it builds.
 * One set of hooks is shared by the id provider, the raw transport, the batching service and the
 * heartbeat. Callers who take Service get the batching one, which is built over the transport that
 * RawService exposes.
 */
using Quarn.Core.Net;
using Quarn.Core.Util;
using Quarn.Core.Util.Storage;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Track;

/// <summary>The whole tracking client, put together.</summary>
public sealed class TrackPackage : TrackPackageBase, IDisposable
{
    /// <summary>In the settings' folder.</summary>
    public const string NormalFolder = "trackCallsNormal";

    /// <inheritdoc cref="NormalFolder"/>
    public const string HighFolder = "trackCallsHigh";

    private readonly TrackHeartbeat heartbeat;

    public TrackPackage(
        ServiceClientBase serviceClient,
        NetStatusBase netStatus,
        IHeartBeat heartBeat,
        ThreadDispatcherBase mainThreadDispatcher,
        PreferencesBase prefs,
        TrackingConsent consent,
        TrackSettings settings)
    {
        // The order matters: the hooks go into the constructors that follow, the ids into the
        // transport, and the transport into the batching service.
        var hooks = new TrackHooks();
        var ids = new TrackAppLoadIdProvider(prefs, serviceClient, hooks, settings.AppVersion, settings.InitializeForServer);
        var transport = new TrackServiceJson(serviceClient, ids, hooks, settings.StandardPropsStrategy);
        (TrackHooks, RawService, AppTransparencyProvider) = (hooks, transport, ids.AppTransparencyProvider);
        BatchedService = new BatchedTrackService(
            transport,
            serviceClient,
            netStatus,
            heartBeat,
            settings,
            MakeStorage(NormalFolder, settings.NormalPrioritySettings),
            MakeStorage(HighFolder, settings.HighPrioritySettings),
            ids,
            hooks,
            consent);
        heartbeat = new TrackHeartbeat(BatchedService, heartBeat, hooks, serviceClient, settings);

        // The file storage needs the transport's call factory to build its serializer, so this may
        // run only once transport is assigned. Each priority has its own folder and limits, which
        // keeps the two sets of stored events apart.
        FileJobStorage<TrackEventBase> MakeStorage(string folder, BatcherSettings limits) => JobJournal<TrackEventBase>.MakeStorage(
            mainThreadDispatcher,
            Path.Combine(settings.StoragePath, folder),
            "trackCalls",
            "TrackCalls",
            limits,
            new TrackJobSerializer(transport.GetTrackCallFactory()));
    }

    public override TrackServiceBase Service => BatchedService;

    public override BatchedTrackServiceBase BatchedService { get; }

    public override TrackServiceBase RawService { get; }

    public override TrackHooksBase TrackHooks { get; }

    public override TrackAppTransparencyProviderBase AppTransparencyProvider { get; }

    public void Dispose()
    {
        // Users go before what they use: the heartbeat was given the batching service, and both
        // were given the hooks.
        heartbeat.Dispose();
        BatchedService.Dispose();
        TrackHooks.Dispose();
    }
}
