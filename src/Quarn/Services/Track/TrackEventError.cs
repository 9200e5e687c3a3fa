namespace Quarn.Qdk.Services.Track;

/// <summary>Why the tracking service refused an event.</summary>
/// <param name="EventHasBeenLogged">It kept the event nevertheless.</param>
public sealed record TrackEventError(int ErrorCode, string? ErrorMsg, bool EventHasBeenLogged)
{
    public static TrackEventError UnknownTrackEventError { get; } = new(-1, "unknown error", false);
}
