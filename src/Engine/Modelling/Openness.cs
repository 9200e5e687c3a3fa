using System.Numerics;

namespace Spirefold.Engine;

/// <summary>Looks around from the corners of a model: what is near and in the way takes light from them.</summary>
internal sealed class Openness
{
    private const int RayCount = 28;

    // What lies farther off than this shades nothing.
    private const float Reach = 0.45f;

    // The ground gives some of the light back.
    private const float GroundShade = 0.55f;

    private const float Hidden = -1;

    // How far off a face its rays begin.
    private const float Lift = 0.003f;

    // Shade hardly changes over a face of that size: one look is enough.
    private const float SmallFace = 0.07f;

    private static readonly Vector3[] Directions = SpreadDirections();

    private readonly MeshDraft draft;
    private readonly bool onGround;
    private readonly TriangleTree triangles;

    public Openness(MeshDraft draft, Predicate<DraftFace> blocks, bool onGround)
    {
        this.draft = draft;
        this.onGround = onGround;
        triangles = new TriangleTree(
            from face in draft.Faces
            where blocks(face)
            from i in Enumerable.Range(1, face.Count - 2)
            select (draft.Points[face.First], draft.Points[face.First + i], draft.Points[face.First + i + 1]));
    }

    /// <summary>Writes one value for each point of those faces; 255 is an open sky.</summary>
    public void Measure(IEnumerable<DraftFace> faces, byte[] result) =>
        Parallel.ForEach(faces, face =>
        {
            var (middle, low, high) = (Vector3.Zero, new Vector3(float.MaxValue), new Vector3(float.MinValue));
            for (var i = 0; i < face.Count; i++)
            {
                var point = draft.Points[face.First + i];
                middle += point / face.Count;
                low = Vector3.Min(low, point);
                high = Vector3.Max(high, point);
            }

            if ((high - low).LengthSquared() < SmallFace * SmallFace)
            {
                var shade = MathF.Max(Shade(middle + (face.Normal * Lift), face.Normal), 0);
                result.AsSpan(face.First, face.Count).Fill((byte)(255 * (1 - shade)));
                return;
            }

            var (sum, seen) = (0f, 0);
            Span<float> shades = stackalloc float[face.Count];
            for (var i = 0; i < face.Count; i++)
            {
                // From a little inside the face, or neighbours at the edge would block it wholly.
                var point = Vector3.Lerp(draft.Points[face.First + i], middle, 0.04f) + (face.Normal * Lift);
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

    private static Vector3[] SpreadDirections()
    {
        var directions = new Vector3[RayCount];
        for (var i = 0; i < RayCount; i++)
        {
            // A spiral over the upper half, denser towards the pole as light counts more there.
            var height = MathF.Sqrt(1 - ((i + 0.5f) / RayCount));
            var radius = MathF.Sqrt(1 - (height * height));
            var angle = (i + 0.5f) * 2.399963f;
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
        var nearest = triangles.FirstHit(origin, direction, Reach, out var isBack);
        fromInside += isBack ? 1 : 0;
        var shade = 1 - (nearest / Reach);
        if (onGround && direction.Y < 0 && -origin.Y / direction.Y is var toGround && toGround < nearest)
        {
            shade = GroundShade * (1 - (MathF.Max(toGround, 0) / Reach));
        }

        return shade;
    }
}
