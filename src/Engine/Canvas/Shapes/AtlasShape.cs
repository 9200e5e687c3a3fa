using System.Numerics;

namespace Spirefold.Engine;

/// <summary>An outline as the shape atlas holds it: where its picture lies, and which box of the outline's own space it covers.</summary>
internal sealed class AtlasShape(Outline outline, float texelsPerUnit)
{
    private const int Margin = DistanceField.Range;

    private readonly (Vector2 Low, Vector2 High) bounds = outline.Measure();

    /// <summary>Whether there is nothing to draw, as for a space.</summary>
    public bool IsEmpty => bounds.Low.X >= bounds.High.X;

    public float TexelsPerUnit => texelsPerUnit;

    public int Width => (int)MathF.Ceiling((bounds.High.X - bounds.Low.X) * texelsPerUnit) + (2 * Margin);

    public int Height => (int)MathF.Ceiling((bounds.High.Y - bounds.Low.Y) * texelsPerUnit) + (2 * Margin);

    /// <summary>Lower left of the picture in the outline's space.</summary>
    public Vector2 Low => bounds.Low - new Vector2(Margin / texelsPerUnit);

    public Vector2 High => Low + (new Vector2(Width, Height) / texelsPerUnit);

    /// <summary>In texels of the atlas; set by it.</summary>
    public int X { get; set; }

    public int Y { get; set; }

    /// <summary>The filling of the atlas that the place belongs to.</summary>
    public int Filling { get; set; }

    public void Draw(Span<byte> picture) => DistanceField.Draw(outline, Low, texelsPerUnit, Width, Height, picture);
}
