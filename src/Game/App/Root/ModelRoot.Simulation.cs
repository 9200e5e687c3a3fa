namespace Spirefold;

public sealed partial class ModelRoot
{
    public required RoutingSystem RoutingSystem { get; init; }

    /// <summary>Moves on by the wall clock, once a frame.</summary>
    public Timeline RealtimeTimeline { get; } = new();

    /// <summary>Moves on by game time, once a frame.</summary>
    public Timeline BogTimeline { get; } = new();
}
