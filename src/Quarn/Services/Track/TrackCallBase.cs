namespace Quarn.Qdk.Services.Track;

[Flags]
public enum TrackCallTag
{
    None = 0,

    /// <summary>Says how many calls this client made.</summary>
    HeartbeatStat = 1,

    /// <summary>Counted when it was queued.</summary>
    ProcessedThroughBatchedTrackService = 2,
}

/// <summary>One tracking call.</summary>
public abstract class TrackCallBase
{
    /// <summary>The <see cref="TrackApi.TrackType"/> of its kind. Null when the call was made of bad arguments.</summary>
    public string? TrackType { get; protected init; }

    /// <summary>With <see cref="BatchIndex"/>, what the service knows a repeated call by.</summary>
    public string? BatchUuid { get; set; }

    public int BatchIndex { get; set; }

    public TrackCallTag Tag { get; set; }

    /// <summary>The members of the call's JSON object, without its braces.</summary>
    public abstract string SerializeData();
}
