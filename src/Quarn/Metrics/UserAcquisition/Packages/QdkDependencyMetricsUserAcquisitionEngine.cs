/*
 * Registers the tracker and its parts with the container, then ties them to the rest of the
 * program through decorators. The factories build a chain: the wrapper and track service go into
 * the Adjust strategy, the strategy into an array, and the array into the tracker. Two decorators
 * then make the tracker follow pauses and start its session, and two make the strategy follow the
 * app load id and log attribution. Each decorator returns the object it was given.
 */
using Quarn.Core;
using Quarn.Core.EngineUtil;
using Quarn.Core.Platform;
using Quarn.Core.Util;
using Quarn.Metrics.QTrack;
using Quarn.Metrics.UserAcquisition.Adjust;
using Quarn.Metrics.UserAcquisition.ExternalFacades;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Track;

namespace Quarn.Metrics.UserAcquisition;

/// <summary>
/// The tracker, its one strategy, and what both follow. The program sets <see cref="AdjustSettings"/>. The tracker's session begins when a player
/// is signed in who has accepted the terms.
/// </summary>
public sealed class QdkDependencyMetricsUserAcquisitionEngine : Core.Qdk.Dependency<
    QdkDependencyCorePlatform, QdkDependencyCoreUtilEngine, QdkDependencyServicesTrack, QdkDependencyMetricsQTrack>
{
    public override void Init(Core.Qdk.Builder qdkBuilder)
    {
        // Without a program's own settings the tracker runs with the record's defaults, Sandbox
        // and Verbose.
        qdkBuilder.SetFactory(static _ => new UATrackerSettings());
        qdkBuilder.SetFactory<AdjustWrapperBase>(static _ => new AdjustWrapper());
        qdkBuilder.SetFactory(static qdk => new TrackService(qdk.Get<TrackServiceBase>()));
        qdkBuilder.SetFactory(static qdk => new AdjustTrackerStrategy(qdk.Get<TrackService>(), qdk.Get<AdjustSettings>(), qdk.Get<AdjustWrapperBase>()));
        // The tracker takes an array of strategies, so a further one is added here and needs a
        // factory of its own.
        qdkBuilder.SetFactory<TrackerStrategyBase[]>(static qdk => [qdk.Get<AdjustTrackerStrategy>()]);
        qdkBuilder.SetFactory<UATrackerBase>(static qdk => new UATracker(
            qdk.Get<GatheredPreferences>(), qdk.Get<TrackingConsent>(), qdk.Get<TrackerStrategyBase[]>()));
        qdkBuilder.AddDecorator<UATrackerBase>(FollowLifecycle);
        qdkBuilder.AddDecorator<UATrackerBase>(StartWhenReady);
        qdkBuilder.AddDecorator<AdjustTrackerStrategy>(FollowAppLoadId);
        qdkBuilder.AddDecorator<AdjustTrackerStrategy>(MirrorAttribution);
    }

    private static UATrackerBase FollowLifecycle(Core.Qdk.Initializer qdk, UATrackerBase tracker)
    {
        var lifecycle = qdk.Get<IApplicationLifecycleConsumer>();
        lifecycle.Paused += Pause;
        qdk.OnDispose<UATrackerBase>(() => lifecycle.Paused -= Pause);
        return tracker;

        // One event carries both directions: true means paused and false means resumed. What the
        // tracker returns is discarded.
        void Pause(bool paused) => _ = paused ? tracker.OnApplicationPaused() : tracker.OnApplicationResumed();
    }

    private static UATrackerBase StartWhenReady(Core.Qdk.Initializer qdk, UATrackerBase tracker)
    {
        var (client, consent, settings, program) =
            (qdk.Get<ServiceClientBase>(), qdk.Get<TrackingConsent>(), qdk.Get<UATrackerSettings>(), qdk.Get<QdkSettings>());
        // The waits are nested, so consent is only looked at once the client has been ready, and
        // the session starts after both.
        client.WhenFirstReady(qdk.OnDispose<UATrackerBase>, () => consent.WhenGiven(() =>
        {
            // Read inside the inner callback because consent may come long after the client was
            // ready; with no session at that moment, nothing is started.
            if (client.Session is { } session)
            {
                // The account id is written as invariant digits because SessionStartSettings
                // parses it back into a number and leaves its values unset if that fails.
                tracker.StartTrackingSession(new SessionStartSettings(
                    StringUtil.ToStringInvariant(session.Qid.Value), client.Settings.QuarnAppId, settings.TrackerEnvironment, program.AppVersion)
                {
                    LogLevel = settings.TrackerLogLevel,
                });
            }
        }));
        return tracker;
    }

    private static AdjustTrackerStrategy FollowAppLoadId(Core.Qdk.Initializer qdk, AdjustTrackerStrategy strategy)
    {
        var hooks = qdk.Get<TrackHooksBase>();
        hooks.AppLoadIdInitialized += Initialize;
        hooks.AppLoadIdRefreshed += Refresh;
        // The hooks are a separate object that would otherwise keep calling the strategy after its
        // disposal, so both handlers are taken off again.
        qdk.OnDispose<AdjustTrackerStrategy>(() =>
        {
            hooks.AppLoadIdInitialized -= Initialize;
            hooks.AppLoadIdRefreshed -= Refresh;
        });
        return strategy;

        void Initialize(object? sender, AppLoadIdInitializedEventArgs args) => strategy.UpdateAppLoadId(args.AppLoadId);

        void Refresh(object? sender, AppLoadIdRefreshedEventArgs args) => strategy.UpdateAppLoadId(args.AppLoadId);
    }

    private static AdjustTrackerStrategy MirrorAttribution(Core.Qdk.Initializer qdk, AdjustTrackerStrategy strategy)
    {
        var records = qdk.Get<QTrackPackageBase>().Adjust;
        // This handler hangs on the strategy itself and not on another object's event, so no
        // removal is registered for it.
        strategy.OnAttributionChange += attribution => records.LogEvent(new QTrackAdjustAttributionEvent { AdjustId = attribution.Adid });
        return strategy;
    }
}
