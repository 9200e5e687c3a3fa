namespace Quarn.Qdk.Services.Track;

/// <summary>A named, versioned record for the tracking service.</summary>
public abstract class TrackEventBase(string eventName, string eventVersion)
{
    public string EventName { get; } = eventName;

    public string EventVersion { get; } = eventVersion;

    public abstract string SerializeData();
}
