/*
 * Puts the metrics packages into the service container and decides which tracker reports where
 * players come from. RegisterMetrics fills the builder, and CreateAttributionSettings supplies the
 * token, the secret and the table of event names from which the tracker's settings are made.
 */
using Quarn.Core.Platform;
using Quarn.Metrics.Analytics;
using Quarn.Metrics.QTrack;
using Quarn.Metrics.UserAcquisition;
using Quarn.Metrics.UserAcquisition.Adjust;
using Container = Quarn.Core.Qdk;

namespace Spirefold;

// Sessions, and who has brought the player.
public sealed partial class ClientPackages
{
    /// <summary>
    /// Works on the builder alone, so it must be called before the container is built from it.
    /// </summary>
    private static void RegisterMetrics(Container.Builder builder)
    {
        builder.Register<QdkDependencyMetricsAnalytics>();
        builder.Register<QdkDependencyMetricsAnalyticsServicesLog>();
        builder.Register<QdkDependencyMetricsQTrack>();
        builder.Register<QdkDependencyMetricsUserAcquisitionAnalyticsEngine>();
        builder.Register<QdkDependencyMetricsUserAcquisitionAuthenticationEngine>();
        builder.Register<QdkDependencyMetricsUserAcquisitionPaymentsIapEngine>();
        // Kept in a local because the token is tested again below. The secret is split at spaces
        // into numbers, in their order; a part that is no number becomes 0 and does not stop the
        // start.
        var attribution = CreateAttributionSettings();
        builder.Set(attribution);
        builder.Set(new UATrackerSettings(TrackerEnvironment.Production, TrackerLogLevel.Error));
        if (attribution.AppToken is null)
        {
            // Without a token a stub stands in. It is set under the base type, since that is the
            // type by which UserAcquisitionTracker asks the container.
            builder.Set<UATrackerBase>(new StubUATracker());
        }
    }

    /// <summary>The game's events, and the names that the attribution service has given them.</summary>
    private static AdjustSettings CreateAttributionSettings() => new AdjustSettings
    {
        AppToken = BuildSettings.Get("ATTRIBUTION_TOKEN"),
        AppSecret = [.. (BuildSettings.Get("ATTRIBUTION_SECRET") ?? "").Split(' ').Select(static part => long.TryParse(part, out var number) ? number : 0)],
    }
        .Add(TrackerEvent.AdjustDeviceTracking, "b4tq8w")
        .Add(TrackerEvent.AppOpen, "m7c2xe")
        .Add(TrackerEvent.FTUEComplete, "p9kd3v")
        .Add(TrackerEvent.GameUpdated, "r5hn1z")
        .Add(TrackerEvent.Purchase, "t8fw6j")
        .Add(TrackerEvent.PurchaseFailed, "v3lx9c")
        .Add(TrackerEvent.PurchaseUnknown, "x6gm2q")
        .Add(TrackerEvent.PurchaseNotVerified, "z1pr7k")
        .Add(TrackerEvent.Registration, "c5vj8t")
        .AddCustomEvent("CityScore_Early", "f2nw4b")
        .AddCustomEvent("CityScore_Mid", "h9qz6m")
        .AddCustomEvent("CityScore_Elder", "j7dx3r");
}
