/*
 * Defines records that each turn their properties into a track event with a fixed name. A caller
 * fills in a record and gives it to the QTrackModule of its type, which calls ToTrackEvent and
 * passes the result to the tracking service. The properties are read at that call, so a later
 * change to the record doesn't reach the event.
 */
using Quarn.Qdk.Services.QTrack;
using Quarn.Qdk.Services.Track;

namespace Quarn.Metrics.QTrack;

// The small records that the program itself sends.

/// <summary>An advertiser claims the install.</summary>
public sealed class QTrackAdjustAttributionEvent : QTrackEvent
{
    public string? AdjustId { get; set; }

    public long? ClientDeviceTs { get; set; }

    /// <summary>
    /// AdjustId "abc" gives counter "adjust_id" and kingdom "abc": the counter is constant and the
    /// kingdom carries the value.
    /// </summary>
    public override TrackEventBase? ToTrackEvent() => new TrackEventBuilder("count.adjust_attribution", "1.0.0")
        .Datum("counter", "adjust_id")
        .Datum("kingdom", AdjustId)
        .ClientDeviceTs(ClientDeviceTs)
        .Build();
}

/// <summary>A player has signed in here for the first time.</summary>
public sealed class QTrackPlayerAuthEvent : QTrackEvent
{
    /// <summary>
    /// Nothing here checks Channel against these constants; QTrackCore fills it with the text of
    /// the session's Snid.
    /// </summary>
    public const string ChannelPn = "pn";
    public const string ChannelEmail = "email";
    public const string ChannelA2U = "a2u";
    public const string ChannelSms = "sms";
    public const string ChannelFacebook = "facebook";
    public const string ChannelTwitter = "twitter";
    public const string ChannelFeed = "feed";
    public const string ChannelQisGameAccount = "QisGameAccount";

    public long ClientId { get; set; }

    public string? Channel { get; set; }

    public long? ClientDeviceTs { get; set; }

    public override TrackEventBase? ToTrackEvent() => new TrackEventBuilder("install.player_auth", "1.0.0")
        .Datum("clientId", ClientId)
        .Datum("channel", Channel)
        .ClientDeviceTs(ClientDeviceTs)
        .Build();
}

/// <summary>A player has seen the terms of service, or accepted them.</summary>
public sealed class QTrackTermsOfServiceAction : QTrackEvent
{
    /// <summary>
    /// Sent as the kingdom under the constant counter "TOS", so this value alone tells one action
    /// from another.
    /// </summary>
    public string? Action { get; set; }

    public long? ClientDeviceTs { get; set; }

    public override TrackEventBase? ToTrackEvent() => new TrackEventBuilder("count.terms_of_service", "1.0.0")
        .Datum("counter", "TOS")
        .Datum("kingdom", Action)
        .ClientDeviceTs(ClientDeviceTs)
        .Build();
}

/// <summary>A player is here.</summary>
public sealed class QTrackPlayerActiveEvent : QTrackEvent
{
    /// <summary>
    /// QTrackCore copies its interactive flag here, so a visit logged before OnStartInteractive
    /// goes out with false.
    /// </summary>
    public bool Active { get; set; }

    public string? SNUId { get; set; }

    public long? ClientDeviceTs { get; set; }

    public override TrackEventBase? ToTrackEvent() => new TrackEventBuilder("visit.player_active", "1.0.0")
        .Datum("SNUid", SNUId)
        .Datum("isActive", Active)
        .ClientDeviceTs(ClientDeviceTs)
        .Build();
}
