using System.Numerics;

namespace Spirefold.Engine;

/// <summary>Looks around from the corners of a model: what is near and in the way takes light from them.</summary>
internal sealed class Openness
{
    private const int RayCount = 40;

    // What lies farther off than this shades nothing.
    private const float Reach = 0.45f;

    // The ground gives some of the light back.
    private const float GroundShade = 0.55f;

    private const float Hidden = -1;

    private static readonly Vector3[] Directions = SpreadDirections();

    private readonly MeshDraft draft;
    private readonly bool onGround;
    private readonly List<(Vector3 Corner, Vector3 EdgeB, Vector3 EdgeC)> triangles = [];

    public Openness(MeshDraft draft, bool onGround)
    {
        this.draft = draft;
        this.onGround = onGround;
        foreach (var face in draft.Faces)
        {
            for (var i = 1; i + 1 < face.Count; i++)
            {
                var corner = draft.Points[face.First];
                triangles.Add((corner, draft.Points[face.First + i] - corner, draft.Points[face.First + i + 1] - corner));
            }
        }
    }

    /// <summary>One value for each point of the draft; 255 is an open sky.</summary>
    public byte[] OfCorners(DraftFace[] faces)
    {
        var result = new byte[draft.Points.Count];
        Parallel.ForEach(faces, face =>
        {
            var middle = Vector3.Zero;
            for (var i = 0; i < face.Count; i++)
            {
                middle += draft.Points[face.First + i] / face.Count;
            }

            var (sum, seen) = (0f, 0);
            Span<float> shades = stackalloc float[face.Count];
            for (var i = 0; i < face.Count; i++)
            {
                // From a little inside the face, or neighbours at the edge would block it wholly.
                var point = Vector3.Lerp(draft.Points[face.First + i], middle, 0.04f) + (face.Normal * 0.003f);
                shades[i] = Shade(point, face.Normal);
                if (shades[i] != Hidden)
                {
                    sum += shades[i];
                    seen++;
                }
            }

            // A corner inside another solid is never seen, but would darken the face as far as the others.
            var typical = seen == 0 ? 0 : sum / seen;
            for (var i = 0; i < face.Count; i++)
            {
                result[face.First + i] = (byte)(255 * (1 - (shades[i] == Hidden ? typical : shades[i])));
            }
        });
        return result;
    }

    private static Vector3[] SpreadDirections()
    {
        var directions = new Vector3[RayCount];
        for (var i = 0; i < RayCount; i++)
        {
            // A spiral over the upper half, denser towards the pole as light counts more there.
            var height = MathF.Sqrt(1 - ((i + 0.5f) / RayCount));
            var radius = MathF.Sqrt(1 - (height * height));
            var angle = i * 2.399963f;
            directions[i] = new Vector3(MathF.Cos(angle) * radius, height, MathF.Sin(angle) * radius);
        }

        return directions;
    }

    private float Shade(Vector3 point, Vector3 normal)
    {
        var side = Vector3.Normalize(MathF.Abs(normal.Y) < 0.9f ? Vector3.Cross(normal, Vector3.UnitY) : Vector3.Cross(normal, Vector3.UnitX));
        var across = Vector3.Cross(normal, side);
        var shade = 0f;
        var fromInside = 0;
        foreach (var d in Directions)
        {
            shade += ShadeAlong(point, (side * d.X) + (normal * d.Y) + (across * d.Z), ref fromInside);
        }

        return fromInside > RayCount / 2 ? Hidden : shade / RayCount;
    }

    private float ShadeAlong(Vector3 origin, Vector3 direction, ref int fromInside)
    {
        var nearest = Reach;
        var isBack = false;
        foreach (var triangle in triangles)
        {
            var distance = DistanceTo(triangle, origin, direction);
            if (distance < nearest)
            {
                nearest = distance;
                isBack = Vector3.Dot(Vector3.Cross(triangle.EdgeB, triangle.EdgeC), direction) > 0;
            }
        }

        fromInside += isBack ? 1 : 0;

        var shade = 1 - (nearest / Reach);
        if (onGround && direction.Y < 0 && -origin.Y / direction.Y is var toGround && toGround < nearest)
        {
            shade = GroundShade * (1 - (MathF.Max(toGround, 0) / Reach));
        }

        return shade;
    }

    private static float DistanceTo(in (Vector3 Corner, Vector3 EdgeB, Vector3 EdgeC) triangle, Vector3 origin, Vector3 direction)
    {
        var p = Vector3.Cross(direction, triangle.EdgeC);
        var determinant = Vector3.Dot(triangle.EdgeB, p);
        if (MathF.Abs(determinant) < 1e-9f)
        {
            return float.PositiveInfinity;
        }

        var offset = origin - triangle.Corner;
        var u = Vector3.Dot(offset, p) / determinant;
        var q = Vector3.Cross(offset, triangle.EdgeB);
        var v = Vector3.Dot(direction, q) / determinant;
        var distance = Vector3.Dot(triangle.EdgeC, q) / determinant;
        return u >= 0 && v >= 0 && u + v <= 1 && distance > 0 ? distance : float.PositiveInfinity;
    }
}
