using System.Globalization;
using Quarn.Qdk.Services.Track;

namespace Quarn.Qdk.Services.QTrack;

// What the tracking service knows of advertising on telephones. The game sends none of it.

public sealed class QTrackIosAdNetworkAttributionRegistration : QTrackEvent
{
    private const string Name = "count.ios_adnetwork_attribution_registration";

    public int? IosAdAttributionInstallCallCount { get; set; }

    public long AppInstallTs { get; set; }

    public long? ClientDeviceTs { get; set; }

    public override TrackEventBase? ToTrackEvent() => new TrackEventBuilder(Name, "1.0.0")
        .Datum("counter", Name)
        .DatumIfSet("value", IosAdAttributionInstallCallCount)
        .DatumIfSet("class", (long?)AppInstallTs, asString: true)
        .ClientDeviceTs(ClientDeviceTs)
        .Build();
}

public sealed class QTrackIosAppAdCv : QTrackEvent
{
    private const string Name = "count.ios_app_ad_cv";

    public long InstallTime { get; set; }

    public int ConversionValue { get; set; }

    public long? ClientDeviceTs { get; set; }

    public override TrackEventBase? ToTrackEvent() => new TrackEventBuilder(Name, "1.0.0")
        .Datum("counter", Name)
        .DatumIfSet("class", (long?)InstallTime, asString: true)
        .Datum("value", ConversionValue)
        .ClientDeviceTs(ClientDeviceTs)
        .Build();
}

/// <summary>Whether the player lets advertisers follow, as the device asked it.</summary>
public class QTrackIosAppTrackingTransparencyConsentCapture : QTrackEvent
{
    public const string AuthorizationStatusAuthorized = "authorized";
    public const string AuthorizationStatusDenied = "denied";
    public const string AuthorizationStatusNotDetermined = "notDetermined";
    public const string AuthorizationStatusRestricted = "restricted";
    public const string SurfaceInApp = "in_app";
    public const string SurfaceOutApp = "out_app";

    public string? AuthorizationStatus { get; set; }

    public string? Surface { get; set; }

    public long AppInstallTs { get; set; }

    public long? ClientDeviceTs { get; set; }

    protected virtual string EventName => "count.ios_att_consent_capture";

    public override TrackEventBase? ToTrackEvent() => new TrackEventBuilder(EventName, "1.0.0")
        .Datum("counter", EventName)
        .DatumIfSet("kingdom", AuthorizationStatus)
        .DatumIfSet("phylum", Surface)
        .Datum("class", AppInstallTs.ToString(CultureInfo.InvariantCulture))
        .ClientDeviceTs(ClientDeviceTs)
        .Build();
}

public sealed class QTrackIosAppTrackingTransparencyConsentUpdate : QTrackIosAppTrackingTransparencyConsentCapture
{
    protected override string EventName => "count.ios_att_consent_update";
}
