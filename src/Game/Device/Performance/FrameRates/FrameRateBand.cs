namespace Spirefold;

/// <summary>Frames a second: below 15, 30, 45 and 53, and from there on.</summary>
public enum FrameRateBand
{
    Poor = 0,
    Low = 1,
    Medium = 2,
    High = 3,
    Best = 4,
}
