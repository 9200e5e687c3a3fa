namespace Spirefold.Engine;

/// <summary>What something asks for on one axis: at least, at best, and its share of what is left over.</summary>
public readonly record struct LayoutLength(float Min, float Preferred, float Flexible = 0)
{
    public static LayoutLength Larger(LayoutLength a, LayoutLength b) =>
        new(Math.Max(a.Min, b.Min), Math.Max(a.Preferred, b.Preferred), Math.Max(a.Flexible, b.Flexible));
}

/// <summary>A component that has a natural size, as texts and images do.</summary>
internal interface ILayoutContent
{
    /// <summary>The height may depend on the width, which is settled first.</summary>
    LayoutLength Measure(Axis axis);
}
