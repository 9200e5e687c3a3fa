using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.QTrack;

namespace Quarn.Qdk.Services.Track;

/// <summary>What a telephone's system is told of an install that an advertiser has brought, and asked of the player's consent to it.</summary>
public abstract class TrackAppTransparencyProviderBase
{
    public abstract void LogConversionValue(TrackServiceBase trackService, int value);

    public abstract void LogIosAppTrackingTransparencyConsent(TrackServiceBase trackService, string? attAuthStatus, string? attSurface);

    /// <summary>With the status that the system has now.</summary>
    public abstract void LogIosAppTrackingTransparencyConsent(TrackServiceBase trackService, string? attSurface);

    public abstract void LogIosAdNetworkAttributionRegistration(TrackServiceBase trackService);
}

/// <summary>Knows when the program was first started. No other system than a telephone's has anything to be told, so the rest is only traced.</summary>
public sealed class TrackAppTransparencyProvider(PreferencesBase prefs) : TrackAppTransparencyProviderBase
{
    private const string InstallTimeKey = "Quarn_QDK_Services_Track_install_app_load_timestamp_seconds";

    /// <summary>In Unix seconds; null before <see cref="InitializeAppTransparency"/>.</summary>
    public long? FirstColdStartInstallTimestampInSecondsSinceEpoch => prefs.HasKey(InstallTimeKey) ? prefs.GetLong(InstallTimeKey, 0) : null;

    /// <summary>The first call counts.</summary>
    public void InitializeAppTransparency()
    {
        if (!prefs.HasKey(InstallTimeKey))
        {
            prefs.SetLong(InstallTimeKey, TimeUtil.CurrentTimestamp());
            prefs.Save();
        }
    }

    public string GetAuthStatus() => QTrackIosAppTrackingTransparencyConsentCapture.AuthorizationStatusNotDetermined;

    public override void LogConversionValue(TrackServiceBase trackService, int value) => Trace("LogConversionValue({0}) called", value);

    public override void LogIosAppTrackingTransparencyConsent(TrackServiceBase trackService, string? attAuthStatus, string? attSurface) =>
        Trace("LogIosAppTrackingTransparencyConsent({0}, {1}) called", attAuthStatus, attSurface);

    public override void LogIosAppTrackingTransparencyConsent(TrackServiceBase trackService, string? attSurface) =>
        Trace("LogIosAppTrackingTransparencyConsent({0}) called", attSurface);

    public override void LogIosAdNetworkAttributionRegistration(TrackServiceBase trackService) => Trace("LogIosAdNetworkAttributionRegistration called");

    private static void Trace(string format, params object?[] values) => Log<TrackAppTransparencyProvider>.Trace(format, values);
}
