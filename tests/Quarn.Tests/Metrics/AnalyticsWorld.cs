using Quarn.Core.Platform;
using Quarn.Core.Util;
using Quarn.Metrics.Analytics;
using Quarn.Metrics.Analytics.Adapters;
using Quarn.Qdk.Services.Common;
using Quarn.Tests.Services;

namespace Quarn.Tests.Metrics;

/// <summary>A program with analytics, a clock, and a device that remembers what was kept after each end.</summary>
internal sealed class AnalyticsWorld
{
    private ApplicationLifecycle lifecycle = new();

    public DateTime Now { get; private set; } = new(2030, 1, 7, 9, 0, 0, DateTimeKind.Utc);

    public InMemoryPreferences Preferences { get; } = new();

    public RecordingTrackService Track { get; } = new();

    public TrackingConsent Consent { get; private set; } = new() { IsGiven = true };

    public LogServiceBase? Log { get; init; }

    public SharedState State { get; private set; } = null!;

    public AnalyticsHooks Hooks { get; private set; } = null!;

    public AnalyticsTelemetry Telemetry { get; private set; } = null!;

    public AnalyticsService Service { get; private set; } = null!;

    /// <summary>The program begins. If it ran, it was killed.</summary>
    public void Start(bool hasConsent = true)
    {
        Consent = new TrackingConsent { IsGiven = hasConsent };
        lifecycle = new ApplicationLifecycle();
        Hooks = new AnalyticsHooks();
        var settings = new AnalyticsSettings.Builder("7", "1.0") { LogServiceFacade = Log }.Build()!;
        State = new SharedState(settings, Track, Preferences, Consent) { UtcNowFunction = () => Now };
        Telemetry = new AnalyticsTelemetry(State, Hooks) { ElapsedTimeFunction = () => Now - DateTime.UnixEpoch };
        Service = new AnalyticsService(State, Hooks, new AnalyticsSampler(true), Telemetry, new RecordingClient(), lifecycle, DeviceInformation.Get());
        lifecycle.Start();
    }

    public void Pause(bool paused) => lifecycle.Pause(paused);

    public void End() => lifecycle.Stop();

    /// <summary>Frames of a second each.</summary>
    public void Pass(TimeSpan time)
    {
        for (var end = Now + time; Now < end;)
        {
            Now += TimeSpan.FromSeconds(1);
            lifecycle.Update(1);
            Service.OnHeartBeat();
        }
    }

    public void PassAway(TimeSpan time) => Now += time;
}
