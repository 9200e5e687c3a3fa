/*
 * Registers the settings and the tracking package with the container, and ties the package's core
 * to the program's lifecycle. The decorator takes the package that the factory has made and
 * subscribes its Core to start, pause and stop, and to the service client's first readiness. On
 * disposal the lifecycle handlers are taken off again. OnCrash and the interactive calls aren't
 * wired here.
 */
using Quarn.Core;
using Quarn.Core.EngineUtil;
using Quarn.Core.Platform;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Track;

namespace Quarn.Metrics.QTrack;

/// <summary>Follows the container's lifecycle from the moment it is built.</summary>
public sealed class QdkDependencyMetricsQTrack
    : Core.Qdk.Dependency<QdkDependencyCorePlatform, QdkDependencyCoreUtilEngine, QdkDependencyServicesCommon, QdkDependencyServicesTrack>
{
    public override void Init(Core.Qdk.Builder qdkBuilder)
    {
        qdkBuilder.SetFactory(static qdk => new QTrackSettings(qdk.Get<QdkSettings>().AppId, qdk.Get<QdkSettings>().AppVersion));
        qdkBuilder.SetFactory<QTrackPackageBase>(static qdk => new QTrackPackage(new QTrackSharedState(
            qdk.Get<QTrackSettings>(),
            qdk.Get<TrackServiceBase>(),
            qdk.Get<GatheredPreferences>(),
            qdk.Get<ServicesCommonPackageBase>(),
            qdk.Get<TrackingConsent>())));
        qdkBuilder.AddDecorator<QTrackPackageBase>(static (qdk, package) =>
        {
            var core = package.Core;
            // The client's first readiness is what counts as sign-in, and leads to the install
            // check.
            qdk.Get<ServiceClientBase>().WhenFirstReady(qdk.OnDispose<QTrackPackageBase>, core.OnUserAuthenticated);
            var lifecycle = qdk.Get<IApplicationLifecycleConsumer>();
            lifecycle.Started += core.OnAppStarted;
            lifecycle.Paused += Pause;
            lifecycle.Stopped += core.OnAppShutdown;
            // Removal works because both sides name the same methods on the same targets. A new
            // lambda in place of Pause would not match, and the lifecycle would go on calling the
            // core.
            qdk.OnDispose<QTrackPackageBase>(() =>
            {
                lifecycle.Started -= core.OnAppStarted;
                lifecycle.Paused -= Pause;
                lifecycle.Stopped -= core.OnAppShutdown;
            });
            return package;

            // One event carries both directions: true pauses, false resumes, and just the resume
            // logs a visit.
            void Pause(bool paused)
            {
                if (paused)
                {
                    core.OnAppPaused();
                }
                else
                {
                    core.OnAppResumed();
                }
            }
        });
    }
}
