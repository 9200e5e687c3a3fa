/*
 * Holds a width for each side, and adds up opposite sides so that layouts can take them off a
 * length.
 */
namespace Spirefold.Engine;

/// <summary>Widths along the four sides.</summary>
public readonly record struct Edges(float Left, float Right, float Top, float Bottom)
{
    public Edges(float all)
        : this(all, all, all, all)
    {
    }

    public Edges(float sides, float topAndBottom)
        : this(sides, sides, topAndBottom, topAndBottom)
    {
    }

    public float Along(Axis axis) => axis == Axis.Horizontal ? Left + Right : Top + Bottom;
}
