namespace Quarn.Qdk.Services.Track;

/// <summary>A named, versioned record for the tracking service.</summary>
public abstract class TrackEventBase
{
    /// <summary>Empty when the event was made of bad arguments.</summary>
    public string EventName { get; protected init; } = "";

    public string EventVersion { get; protected init; } = "";

    /// <summary>Goes before the others, and is tried again more often.</summary>
    public bool HighPriority { get; protected init; }

    /// <summary>With <see cref="BatchIndex"/>, what the service knows a repeated event by. Empty until the event is queued.</summary>
    public string BatchUuid { get; protected set; } = "";

    public int BatchIndex { get; protected set; } = -1;

    /// <summary>The call that travels as this event, if it is one.</summary>
    public TrackCallBase? TrackCall { get; protected init; }

    /// <summary>The members of the event's JSON object, without its braces.</summary>
    public abstract string SerializeData();
}
