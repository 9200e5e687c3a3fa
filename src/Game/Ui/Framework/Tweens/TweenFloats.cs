namespace Spirefold;

/// <summary>A way from one number to another, with an offset at each end.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public sealed class TweenFloats
{
    public float From { get; set; }

    public float To { get; set; }

    public float FromOffset { get; set; }

    public float ToOffset { get; set; }

    public void Set(float from, float to, float toOffset) => (From, To, FromOffset, ToOffset) = (from, to, 0, toOffset);
}
