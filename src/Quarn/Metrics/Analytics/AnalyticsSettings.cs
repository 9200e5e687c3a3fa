using Quarn.Core.ErrorHandling;
using Quarn.Metrics.Analytics.Adapters;

namespace Quarn.Metrics.Analytics;

public enum Environment
{
    Development,
    Sandbox,
    Production,
}

/// <summary>What the analytics service goes by. The <see cref="Builder"/> makes it, and checks it.</summary>
public record AnalyticsSettings
{
    public string? AppId { get; init; }

    public string? AppVersion { get; init; }

    public bool IsOffline { get; init; }

    public Environment Environment { get; init; } = Environment.Production;

    public UserAcquisitionAdapterBase? UserAcquisitionAdapter { get; init; }

    /// <summary>Seconds that the program had loaded before it knew of analytics.</summary>
    public int ColdStartLoadTime { get; init; }

    public bool TrackNonCritical { get; init; } = true;

    /// <summary>The install was reported by an older version.</summary>
    public bool WasAlreadyInstalled { get; init; }

    /// <summary>Takes load times, crashes and statistics; without it they are counts.</summary>
    public LogServiceBase? LogServiceFacade { get; init; }

    /// <summary>Whether calls of the remote log are measured too.</summary>
    public bool LogServiceAnalyticsRequired { get; init; } = true;

    public Demographic Demographic { get; init; } = new();

    public TimeSpan NewSessionAfterInactivityTimeSpan { get; init; } = TimeSpan.FromMinutes(15);

    public TimeSpan AutoSaveEndSessionAfterTimeSpan { get; init; } = TimeSpan.FromMinutes(1);

    public TimeSpan BetweenLanguageLogTimeSpan { get; init; } = TimeSpan.FromDays(7);

    public TimeSpan BetweenDemographicLogTimeSpan { get; init; } = TimeSpan.FromDays(7);

    public TimeSpan BetweenNotificationLogTimeSpan { get; init; } = TimeSpan.FromDays(7);

    public TimeSpan BetweenVisitLogTimeSpan { get; init; } = TimeSpan.FromHours(12);

    /// <summary>From this average on, frame times are reported four times as often.</summary>
    public float LowFrameRateInMs { get; init; } = 1000f / 15;

    /// <summary>How much longer each report of frame times waits than the one before.</summary>
    public float FrameRateLimiterMultiplier { get; init; } = 2;

    public TimeSpan SendFpsToBackendForHighFrameRatesTimeSpan { get; init; } = TimeSpan.FromSeconds(60);

    public TimeSpan SendFpsToBackendForLowFrameRatesTimeSpan { get; init; } = TimeSpan.FromSeconds(15);

    /// <summary>In milliseconds; 0 measures no frame times.</summary>
    public int MaxFrameTimeStored { get; init; } = 250;

    public TimeSpan DiscardRecordedEventTimeSpan { get; init; } = TimeSpan.FromMinutes(5);

    public TimeSpan MissingCodeFlowTimeSpan { get; init; } = TimeSpan.FromMinutes(5);

    public TimeSpan SendRecordedEventEveryTimeSpan { get; init; } = TimeSpan.FromSeconds(60);

    public float SentRecordedEventLimiterMultiplier { get; init; } = 2;

    public TimeSpan SendCodeFlowEveryTimeSpan { get; init; } = TimeSpan.FromSeconds(60);

    public float SentCodeFlowLimiterMultiplier { get; init; } = 2;

    public TimeSpan MaxRecordedEventTime { get; init; } = TimeSpan.FromMinutes(1);

    /// <summary>Each bucket of durations is this many times as wide as the one before.</summary>
    public double RecordedEventTimePowerBase { get; init; } = 1.5;

    public int TelemetryCodeFlowLimit { get; init; } = 500;

    public int TelemetryRecordEventLimit { get; init; } = 500;

    public TimeSpan TelemetryHeartBeatPeriod { get; init; } = TimeSpan.FromSeconds(1);

    public sealed record Builder : AnalyticsSettings
    {
        public Builder(string? appId, string? appVersion)
        {
            if (Preconditions.NotNull(appId, "appId") & Preconditions.NotNull(appVersion, "appVersion"))
            {
                (AppId, AppVersion) = (appId, appVersion);
            }
        }

        public Builder(AnalyticsSettings settings)
            : base(settings)
        {
        }

        /// <summary>Null, and a log line for each, when there are bad values.</summary>
        public AnalyticsSettings? Build()
        {
            var checks = new MultiPreconditions();
            checks.NotNull(Demographic, "Demographic");
            checks.True(ColdStartLoadTime >= 0, "ColdStartLoadTime >= 0");
            checks.True(LowFrameRateInMs >= 0, "LowFrameRateInMs >= 0");
            checks.True(FrameRateLimiterMultiplier > 0, "FrameRateLimiterMultiplier > 0");
            checks.True(MaxFrameTimeStored >= 0, "MaxFrameTimeStored >= 0");
            checks.True(SentRecordedEventLimiterMultiplier >= 0, "SentRecordedEventLimiterMultiplier >= 0");
            checks.True(SentCodeFlowLimiterMultiplier >= 0, "SentCodeFlowLimiterMultiplier >= 0");
            checks.True(RecordedEventTimePowerBase >= 0, "RecordedEventTimePowerBase >= 0");
            checks.True(TelemetryHeartBeatPeriod > TimeSpan.Zero, "TelemetryHeartBeatPeriod > TimeSpan.Zero");
            return checks.IsSuccessful ? new AnalyticsSettings(this) : null;
        }
    }
}
