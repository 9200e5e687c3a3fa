namespace Spirefold.Authoring.Models;

/// <summary>Which sides of a tile a road leaves it by, when it isn't turned.</summary>
[Flags]
internal enum RoadShape
{
    /// <summary>A place to turn, far from all others.</summary>
    Alone = 0,

    Left = 1,
    Far = 2,
    Right = 4,
    Near = 8,

    End = Left,
    Straight = Left | Right,
    Corner = Left | Near,
    Junction = Left | Far | Near,
    Crossing = Left | Far | Right | Near,
}
