namespace Spirefold;

public sealed partial class ModelRoot
{
    public RoutingSystem RoutingSystem { get; internal set; } = null!;

    public CitySim CitySim { get; internal set; } = null!;

    /// <summary>Moves on by the wall clock, once a frame.</summary>
    public Timeline RealtimeTimeline { get; init; } = null!;

    /// <summary>Moves on by game time, once a frame.</summary>
    public Timeline BogTimeline { get; init; } = null!;
}
