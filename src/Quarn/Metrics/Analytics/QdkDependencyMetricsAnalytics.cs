/*
 * Tells the container how to build the analytics settings, shared state, hooks, sampler,
 * telemetry, service and package, each factory asking the container for what it needs. When the
 * service is built, a decorator ties it to its surroundings: the first sign-in and each heartbeat
 * are passed on to it until it is disposed of. A second dependency, for containers that also have
 * the log service, decorates the settings so that records reach that log.
 */
using Quarn.Core;
using Quarn.Core.EngineUtil;
using Quarn.Core.Platform;
using Quarn.Core.Util;
using Quarn.Metrics.Analytics.Adapters;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Log;
using Quarn.Qdk.Services.Track;

namespace Quarn.Metrics.Analytics;

/// <summary>Follows the container's lifecycle from the moment it is built.</summary>
public sealed class QdkDependencyMetricsAnalytics
    : Core.Qdk.Dependency<QdkDependencyCorePlatform, QdkDependencyCoreUtilEngine, QdkDependencyServicesCommon, QdkDependencyServicesTrack>
{
    public override void Init(Core.Qdk.Builder qdkBuilder)
    {
        qdkBuilder.SetFactory(static qdk =>
            new AnalyticsSettings.Builder(qdk.Get<QdkSettings>().AppId, qdk.Get<QdkSettings>().AppVersion).Build()!);
        qdkBuilder.SetFactory<AnalyticsPackageBase>(static qdk => new AnalyticsContainerPackage(
            qdk.Get<AnalyticsHooks>(), qdk.Get<AnalyticsSampler>(), qdk.Get<AnalyticsTelemetry>(), qdk.Get<AnalyticsServiceBase>()));
        qdkBuilder.SetFactory(static qdk => new SharedState(
            qdk.Get<AnalyticsSettings>(), qdk.Get<TrackServiceBase>(), qdk.Get<GatheredPreferences>(), qdk.Get<TrackingConsent>()));
        qdkBuilder.SetFactory(static _ => new AnalyticsHooks());
        // The base type leads to the factory above, so asking for it does not construct hooks in a
        // second place. Sampler and telemetry do the same.
        qdkBuilder.SetFactory<AnalyticsHooksBase>(static qdk => qdk.Get<AnalyticsHooks>());
        qdkBuilder.SetFactory(static qdk => new AnalyticsSampler(qdk.Get<AnalyticsSettings>().TrackNonCritical));
        qdkBuilder.SetFactory<AnalyticsSamplerBase>(static qdk => qdk.Get<AnalyticsSampler>());
        qdkBuilder.SetFactory(static qdk => new AnalyticsTelemetry(qdk.Get<SharedState>(), qdk.Get<AnalyticsHooks>()));
        qdkBuilder.SetFactory<AnalyticsTelemetryBase>(static qdk => qdk.Get<AnalyticsTelemetry>());
        qdkBuilder.SetFactory<AnalyticsServiceBase>(static qdk => new AnalyticsService(
            qdk.Get<SharedState>(),
            qdk.Get<AnalyticsHooks>(),
            qdk.Get<AnalyticsSampler>(),
            qdk.Get<AnalyticsTelemetry>(),
            qdk.Get<ServiceClientBase>(),
            qdk.Get<IApplicationLifecycleConsumer>(),
            qdk.Get<DeviceInformation>()));
        qdkBuilder.AddDecorator<AnalyticsServiceBase>(static (qdk, service) =>
        {
            var client = qdk.Get<ServiceClientBase>();
            // Snid is read when Ready is raised, not here, where there may be no session yet. The
            // listener removes itself before it runs, so a later sign-in does not repeat the call.
            client.WhenFirstReady(qdk.OnDispose<AnalyticsServiceBase>, () => service.OnUserAuthenticated(client.Session!.Snid));
            var heart = qdk.Get<IHeartBeat>();
            heart.HeartBeat += Beat;
            // The removal finds its handler because both uses of Beat give equal delegates: same
            // method, same captured service. Without it the heartbeat would go on calling a
            // disposed service.
            qdk.OnDispose<AnalyticsServiceBase>(() => heart.HeartBeat -= Beat);
            return service;

            void Beat() => service.OnHeartBeat();
        });
    }
}

/// <summary>Reports statistics to the remote log.</summary>
public sealed class QdkDependencyMetricsAnalyticsServicesLog : Core.Qdk.Dependency<QdkDependencyMetricsAnalytics, QdkDependencyServicesLog>
{
    private const int BatchLimit = 500;

    /// <summary>
    /// A facade already in the settings wins, and the log service is then not even resolved.
    /// </summary>
    public override void Init(Core.Qdk.Builder qdkBuilder) => qdkBuilder.AddDecorator<AnalyticsSettings>(static (qdk, settings) =>
        settings.LogServiceFacade is not null
            ? settings
            : new AnalyticsSettings.Builder(settings)
            {
                LogServiceFacade = new QdkLogServiceAdapter(qdk.Get<Qdk.Services.Log.LogServiceBase>(), BatchLimit),
                UserAcquisitionAdapter = null,
            }.Build()!);
}
