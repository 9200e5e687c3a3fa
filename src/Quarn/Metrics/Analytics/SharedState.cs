using Quarn.Core.Platform;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Metrics.Analytics.Adapters;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Track;

namespace Quarn.Metrics.Analytics;

/// <summary>What the parts of the analytics package know together.</summary>
/// <param name="preferences">They save often: take such as don't hold up a frame.</param>
public sealed class SharedState(AnalyticsSettings settings, TrackServiceBase trackService, PreferencesBase preferences, TrackingConsent consent)
{
    private readonly DeviceInformation device = DeviceInformation.Get();

    public bool EnableLoggerError { get; set; } = true;

    public AnalyticsSettings Settings { get; } = settings;

    public Func<DateTime> UtcNowFunction { get; set; } = TimeUtil.CurrentDateTime;

    public TrackServiceBase TrackService { get; } = trackService;

    public PreferencesBase Preferences { get; } = preferences;

    /// <summary>Before it is given, nothing about the player is kept either.</summary>
    public TrackingConsent Consent { get; } = consent;

    public bool IsOffline { get; set; }

    /// <summary>Null while no session is recorded.</summary>
    public string? SessionId { get; set; }

    public bool HasStarted { get; set; }

    public GamePhase CurrentGamePhase { get; set; }

    public string CurrentUserData { get; set; } = "";

    public DateTime UtcNow => UtcNowFunction();

    public LogServiceBase? LogServiceFacade => Settings.LogServiceFacade;

    public bool CheckStarted(string operation)
    {
        if (!HasStarted && EnableLoggerError)
        {
            Log<SharedState>.Error("{0}() has been called before OnAppStarted().", operation);
        }

        return HasStarted;
    }

    public static string GetPhaseText(GamePhase phase, string userData) => userData.Length == 0 ? phase.ToString() : $"{phase}-{userData}";

    /// <summary>Fills in what every record of the remote log tells.</summary>
    public T Describe<T>(T builder, GamePhase phase, string userData)
        where T : LogBuilderBase
    {
        builder.GamePhase = GetPhaseText(phase, userData);
        builder.AppVersion = Settings.AppVersion;
        builder.MemoryUsageMB = device.CurrentMemoryMB;
        builder.SessionId = SessionId;
        builder.DeviceModel = device.DeviceModel;
        builder.ClientId = device.ClientId;
        builder.DeviceMemoryMB = device.DeviceMemoryMB;
        builder.CarrierName = device.CarrierName;
        return builder;
    }

    public T Describe<T>(T builder)
        where T : LogBuilderBase => Describe(builder, CurrentGamePhase, CurrentUserData);
}
