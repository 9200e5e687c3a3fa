using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Track;

namespace Quarn.Qdk.Services.QTrack;

/// <summary>A message was sent to a player, or opened.</summary>
public sealed class QTrackLocalNotificationAction : QTrackEvent
{
    public Pid Sender { get; set; }

    public string? SourceChannel { get; set; }

    public string? Status { get; set; }

    public override TrackEventBase? ToTrackEvent() => new TrackEventBuilder("message.messaging_notification_local", "1.0.0")
        .Datum("sender", Sender.Value)
        .Datum("sourceChannel", SourceChannel)
        .Datum("status", Status)
        .Build();
}
