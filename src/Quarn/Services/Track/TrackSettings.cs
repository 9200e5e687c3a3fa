using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Track;

/// <summary>The limits of the tracking client. Those about floods are read at every call.</summary>
public sealed class TrackSettings
{
    /// <summary>Where what is still to be sent lies.</summary>
    public required string StoragePath { get; init; }

    public string? AppVersion { get; init; }

    /// <summary>Room for some hours without a network. A failed upload is tried again for two hours.</summary>
    public BatcherSettings NormalPrioritySettings { get; init; } = new(10000, 1, 1000, interval: 60, maxRetries: 120);

    public BatcherSettings HighPrioritySettings { get; init; } = new(10000, 1, 1000, interval: 60, maxRetries: 120);

    /// <summary>No limit when it isn't above 0, as for the two that follow.</summary>
    public int MaxBatchesSentBeforeFlood { get; set; } = 100;

    public int MaxCallsSentBeforeFlood { get; set; } = 50000;

    public int MaxCallsQueuedBeforeFlood { get; set; } = 50000;

    /// <summary>The time that the limits are for. Without one they don't hold.</summary>
    public TimeSpan FloodTime { get; set; } = TimeSpan.FromSeconds(60);

    /// <summary>What names the player in an upload: by default, the player id.</summary>
    public StandardPropsStrategyBase? StandardPropsStrategy { get; init; }

    public TimeSpan HeartbeatInterval { get; init; } = TimeSpan.FromSeconds(60);

    /// <summary>The program serves players, and is none itself.</summary>
    public bool InitializeForServer { get; init; }
}
