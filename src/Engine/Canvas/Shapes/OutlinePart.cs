using System.Numerics;

namespace Spirefold.Engine;

/// <summary>Closed contours; a hole runs the other way round. Those of letters may cross, themselves too: all that they run around is solid.</summary>
internal sealed record OutlinePart(bool Cuts, bool Crosses)
{
    public List<List<Vector2>> Contours { get; } = [];

    /// <summary>Whether a point of a contour lies within the solid, so that no edge is to be seen there.</summary>
    public bool IsInner(Vector2 point, Vector2 across) => IsSolid(point + across) && IsSolid(point - across);

    private bool IsSolid(Vector2 point)
    {
        var turns = 0;
        foreach (var contour in Contours)
        {
            var last = contour[^1];
            foreach (var next in contour)
            {
                if (next.Y > point.Y != last.Y > point.Y
                    && point.X < next.X + ((last.X - next.X) * (point.Y - next.Y) / (last.Y - next.Y)))
                {
                    turns += next.Y > last.Y ? 1 : -1;
                }

                last = next;
            }
        }

        return turns != 0;
    }
}
