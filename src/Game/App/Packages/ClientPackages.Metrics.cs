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
    private static void RegisterMetrics(Container.Builder builder)
    {
        builder.Register<QdkDependencyMetricsAnalytics>();
        builder.Register<QdkDependencyMetricsAnalyticsServicesLog>();
        builder.Register<QdkDependencyMetricsQTrack>();
        builder.Register<QdkDependencyMetricsUserAcquisitionAnalyticsEngine>();
        builder.Register<QdkDependencyMetricsUserAcquisitionAuthenticationEngine>();
        builder.Register<QdkDependencyMetricsUserAcquisitionPaymentsIapEngine>();
        var attribution = CreateAttributionSettings();
        builder.Set(attribution);
        builder.Set(new UATrackerSettings(TrackerEnvironment.Production, TrackerLogLevel.Error));
        if (attribution.AppToken is null)
        {
            builder.Set<UATrackerBase>(new StubUATracker());
        }
    }

    /// <summary>The game's events, and the names that the attribution service has given them.</summary>
    private static AdjustSettings CreateAttributionSettings() => new AdjustSettings
    {
        AppToken = BuildSettings.Get("ATTRIBUTION_TOKEN"),
        AppSecret = [.. (BuildSettings.Get("ATTRIBUTION_SECRET") ?? "").Split(' ').Select(static part => long.TryParse(part, out var number) ? number : 0)],
    }
        .Add(TrackerEvent.AdjustDeviceTracking, "dv1ctk")
        .Add(TrackerEvent.AppOpen, "op3nap")
        .Add(TrackerEvent.FTUEComplete, "ftu3cp")
        .Add(TrackerEvent.GameUpdated, "upd4te")
        .Add(TrackerEvent.Purchase, "purch4")
        .Add(TrackerEvent.PurchaseFailed, "pfa1ld")
        .Add(TrackerEvent.PurchaseUnknown, "punkn0")
        .Add(TrackerEvent.PurchaseNotVerified, "pn0ver")
        .Add(TrackerEvent.Registration, "reg1st")
        .AddCustomEvent("CityScore_Early", "cs3rly")
        .AddCustomEvent("CityScore_Mid", "csm1dl")
        .AddCustomEvent("CityScore_Elder", "cs3ldr");
}
