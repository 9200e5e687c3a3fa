namespace Spirefold.Engine;

/// <summary>How the windows of a building look. Sizes are shares of the wall that each window has for itself.</summary>
public sealed record WindowStyle
{
    public static WindowStyle Plain { get; } = new();

    public Paint Glass { get; init; } = Paint.Glass;

    public Paint Frame { get; init; } = 0xFFFFFF;

    public float Width { get; init; } = 0.46f;

    public float Height { get; init; } = 0.56f;

    /// <summary>Width of the frame, in tiles; 0 leaves it out.</summary>
    public float Border { get; init; } = 0.012f;

    public bool HasSill { get; init; } = true;

    /// <summary>How many of ten have the lamp on.</summary>
    public int LitOfTen { get; init; } = 1;
}
