using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Track;

namespace Quarn.Qdk.Services.QTrack;

/// <summary>A message was sent to a player, or opened.</summary>
public abstract class QTrackDeviceNotificationAction : QTrackEvent
{
    public const string ChannelPn = "pn";
    public const string ChannelEmail = "email";
    public const string ChannelA2U = "a2u";
    public const string ChannelSms = "sms";
    public const string ChannelFacebook = "facebook";
    public const string ChannelTwitter = "twitter";
    public const string ChannelFeed = "feed";
    public const string StatusSent = "sent";
    public const string StatusFailed = "failed";
    public const string StatusReceived = "received";
    public const string StatusOpened = "opened";
    public const string StatusClicked = "clicked";
    public const string StatusCancelled = "canceled";
    public const string StatusScheduled = "scheduled";

    public Pid Sender { get; set; }

    public string? SourceChannel { get; set; }

    public string? Status { get; set; }

    public long? ClientDeviceTs { get; set; }
}

/// <summary>A message that the game itself has made.</summary>
public sealed class QTrackLocalNotificationAction : QTrackDeviceNotificationAction
{
    public override TrackEventBase? ToTrackEvent() => new TrackEventBuilder("message.messaging_notification_local", "1.0.0")
        .Datum("fromPlayerId", Sender.ToString())
        .Datum("channel", SourceChannel)
        .Datum("overrideKingdom", "local")
        .Datum("status", Status)
        .ClientDeviceTs(ClientDeviceTs)
        .Build();
}
