using Spirefold.Engine;

namespace Spirefold;

/// <summary>How one kind of car or walker turns back. Game data names it by its path.</summary>
public sealed class RouteShapesAsset : DataAsset
{
    [Authored]
    public UTurn OnRoadUTurn { get; set; } = new();

    [Authored]
    public UTurn OffRoadUTurn { get; set; } = new();
}
