using Quarn.Qdk.Services.Track;

namespace Quarn.Qdk.Services.QTrack;

/// <summary>A record of a fixed schema.</summary>
public abstract class QTrackEvent
{
    public abstract TrackEventBase? ToTrackEvent();
}
