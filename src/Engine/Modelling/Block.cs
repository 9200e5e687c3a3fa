namespace Spirefold.Engine;

/// <summary>A box that was built, to go on from: four walls to furnish, and a top for a roof.</summary>
public sealed class Block(MeshKit kit, float width, float height, float depth, Paint paint)
{
    public float Width => width;

    public float Height => height;

    public float Depth => depth;

    /// <summary>Towards -z.</summary>
    public Wall Front { get; } = new(kit.At(z: -depth / 2), width, height);

    public Wall Back { get; } = new(kit.At(z: depth / 2).Turned(180), width, height);

    /// <summary>Towards -x.</summary>
    public Wall Left { get; } = new(kit.At(x: -width / 2).Turned(90), depth, height);

    public Wall Right { get; } = new(kit.At(x: width / 2).Turned(-90), depth, height);

    /// <summary>The place in the middle of its top.</summary>
    public MeshKit Top { get; } = kit.At(y: height);

    /// <summary>Front, left, back and right.</summary>
    public Block Sides(Action<Wall> furnish)
    {
        furnish(Front);
        furnish(Left);
        furnish(Back);
        furnish(Right);
        return this;
    }

    /// <summary>A roof of two slopes; its ridge runs from left to right, or from front to back.</summary>
    public Block Gable(float rise, Paint roof, float overhang = 0.04f, bool frontToBack = false)
    {
        var place = frontToBack ? Top.Turned(90) : Top;
        var (length, span) = frontToBack ? (depth, width) : (width, depth);
        place.Gable(length, span, rise, roof, paint, overhang);
        return this;
    }

    /// <summary>A roof of four slopes; a pyramid over a square.</summary>
    public Block Hip(float rise, Paint roof, float overhang = 0.04f)
    {
        var place = depth > width ? Top.Turned(90) : Top;
        place.Hip(MathF.Max(width, depth), MathF.Min(width, depth), rise, roof, overhang);
        return this;
    }

    /// <summary>A flat roof behind a low wall.</summary>
    public Block Parapet(float rise, Paint rim, Paint deck, float thickness = 0.025f)
    {
        Top.Parapet(width, depth, rise, rim, deck, thickness);
        return this;
    }

    /// <summary>A ledge that runs all around.</summary>
    public Block Ledge(float y, float rise, float reach, Paint ledge)
    {
        kit.At(y: y).Closed(width + (2 * reach), rise, depth + (2 * reach), ledge);
        return this;
    }
}
