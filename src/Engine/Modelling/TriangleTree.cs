/*
 * Finds the nearest triangle that a ray meets, without testing them all. The constructor sorts the
 * triangles into ranges by halving them over and over, and writes one node for each range into a
 * flat array. FirstHit walks those nodes with a stack of its own and shortens its reach at each
 * hit, so that boxes farther off drop out. Nothing is written after construction, which lets
 * Openness cast rays from many threads at once.
 */
using System.Numerics;

namespace Spirefold.Engine;

/// <summary>Triangles in boxes within boxes, so that a ray looks only at those near its way.</summary>
internal sealed class TriangleTree
{
    private const int LeafSize = 4;

    private readonly Triangle[] triangles;
    private readonly Node[] nodes;
    private int nodeCount;

    public TriangleTree(IEnumerable<(Vector3 A, Vector3 B, Vector3 C)> corners)
    {
        triangles = [.. corners.Select(t => new Triangle(t.A, t.B - t.A, t.C - t.A, (t.A + t.B + t.C) / 3))];
        // Halving ends at leaves of two triangles or more, unless there is only one in all, so
        // twice their number is room enough.
        nodes = new Node[Math.Max(1, triangles.Length * 2)];
        if (triangles.Length > 0)
        {
            Split(0, triangles.Length);
        }
    }

    /// <summary>How far the first triangle on the way is, or the reach when there is none.</summary>
    /// <param name="isBack">Whether it is seen from behind.</param>
    public float FirstHit(Vector3 origin, Vector3 direction, float reach, out bool isBack)
    {
        isBack = false;
        if (nodeCount == 0)
        {
            return reach;
        }

        var inverse = Vector3.One / direction;
        // Each step takes one node and adds at most two, so the stack grows by one per level;
        // halving by count keeps the levels few.
        Span<int> open = stackalloc int[64];
        var count = 0;
        open[count++] = 0;
        while (count > 0)
        {
            var index = open[--count];
            ref readonly var node = ref nodes[index];
            if (!node.IsMet(origin, inverse, reach))
            {
                continue;
            }

            if (node.Count == 0)
            {
                // The nearer one first: what it holds may hide the other.
                var isTurned = direction[node.Axis] < 0;
                // The last one added is taken first. Against the axis, the upper half at Second is
                // nearer.
                open[count++] = isTurned ? index + 1 : node.Second;
                open[count++] = isTurned ? node.Second : index + 1;
                continue;
            }

            foreach (ref readonly var triangle in triangles.AsSpan(node.First, node.Count))
            {
                var distance = triangle.DistanceFrom(origin, direction);
                if (distance < reach)
                {
                    reach = distance;
                    // The cross product is the normal that MeshKit.Face gives the same corners; a
                    // ray that runs along with it comes from inside the solid.
                    isBack = Vector3.Dot(Vector3.Cross(triangle.EdgeB, triangle.EdgeC), direction) > 0;
                }
            }
        }

        return reach;
    }

    private void Split(int first, int count)
    {
        var (low, high) = (new Vector3(float.PositiveInfinity), new Vector3(float.NegativeInfinity));
        foreach (ref readonly var t in triangles.AsSpan(first, count))
        {
            low = Vector3.Min(low, Vector3.Min(t.Corner, Vector3.Min(t.Corner + t.EdgeB, t.Corner + t.EdgeC)));
            high = Vector3.Max(high, Vector3.Max(t.Corner, Vector3.Max(t.Corner + t.EdgeB, t.Corner + t.EdgeC)));
        }

        var size = high - low;
        var axis = size.X >= size.Y && size.X >= size.Z ? 0 : size.Y >= size.Z ? 1 : 2;
        var node = nodeCount++;
        nodes[node] = new Node(low, high, first, count <= LeafSize ? count : 0, axis, 0);
        if (count <= LeafSize)
        {
            return;
        }

        // Halves are cut by count, not by place, so splitting ends even when all middles coincide.
        triangles.AsSpan(first, count).Sort((a, b) => a.Middle[axis].CompareTo(b.Middle[axis]));
        Split(first, count / 2);
        // The first half's nodes directly follow their parent, so the second half begins at the
        // next free index. With 10 triangles the first half fills nodes 1 to 3, and the root's
        // Second is 4.
        nodes[node] = nodes[node] with { Second = nodeCount };
        Split(first + (count / 2), count - (count / 2));
    }

    /// <param name="Count">0 when it holds two other boxes: the next node, and <paramref name="Second"/>.</param>
    private readonly record struct Node(Vector3 Low, Vector3 High, int First, int Count, int Axis, int Second)
    {
        public bool IsMet(Vector3 origin, Vector3 inverse, float reach)
        {
            var (a, b) = ((Low - origin) * inverse, (High - origin) * inverse);
            var (near, far) = (Vector3.Min(a, b), Vector3.Max(a, b));
            // Not below 0, so that a ray starting inside the box meets it.
            var enter = MathF.Max(MathF.Max(near.X, near.Y), MathF.Max(near.Z, 0));
            // Flat boxes are entered and left at once, give or take the last digits.
            return enter <= MathF.Min(MathF.Min(far.X, far.Y), far.Z) + 1e-5f && enter < reach;
        }
    }

    private readonly record struct Triangle(Vector3 Corner, Vector3 EdgeB, Vector3 EdgeC, Vector3 Middle)
    {
        public float DistanceFrom(Vector3 origin, Vector3 direction)
        {
            var p = Vector3.Cross(direction, EdgeC);
            var determinant = Vector3.Dot(EdgeB, p);
            // The ray runs along the triangle's plane, or the triangle has hardly any area.
            if (MathF.Abs(determinant) < 1e-9f)
            {
                return float.PositiveInfinity;
            }

            var offset = origin - Corner;
            var u = Vector3.Dot(offset, p) / determinant;
            var q = Vector3.Cross(offset, EdgeB);
            var v = Vector3.Dot(direction, q) / determinant;
            var distance = Vector3.Dot(EdgeC, q) / determinant;
            // u and v are shares of the two edges. Distance counts in lengths of direction, as
            // does reach.
            return u >= 0 && v >= 0 && u + v <= 1 && distance > 0 ? distance : float.PositiveInfinity;
        }
    }
}
