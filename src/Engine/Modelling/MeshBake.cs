/*
 * Turns the polygons of a MeshDraft into the arrays of a Mesh, with one part for each material
 * slot and a run of triangles for each viewing distance. Run first narrows each face's Use by its
 * size, then gets the openness of the draft's points from the cache or from Measure, and last
 * writes vertices and triangles slot by slot. Openness is indexed by draft point, while triangles
 * count in mesh vertices; the starts list links the two. The draft itself is left as it was.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using System.Security.Cryptography;

namespace Spirefold.Engine;

/// <summary>Turns a draft into a mesh, and works out how much sky each corner sees.</summary>
internal static class MeshBake
{
    // Lengths in tiles from which a face is worth drawing from afar, and from farther still.
    private const float SmallestFar = 0.05f;
    private const float SmallestFarthest = 0.12f;

    // And how thin a strip may be there: at most half a pixel is lost.
    private const float ThinnestFar = 0.008f;
    private const float ThinnestFarthest = 0.022f;

    // Who looks down at a city from afar never sees what faces the ground.
    private const float FacesDown = -0.95f;

    // Small models have smaller faces.
    private const float ShareOfModel = 0.1f;

    /// <summary>
    /// Goes into each key first, so another recipe leads to other keys.
    /// </summary>
    private static readonly byte[] Recipe = WorkCache.RecipeOf(typeof(MeshBake).Assembly, "Shade/");
    /// <summary>
    /// From near to far. AddRuns and Measure both look back at nearer distances, and MeshPart takes
    /// its runs in this order.
    /// </summary>
    private static readonly FaceUse[] Distances = [FaceUse.Near, FaceUse.Far, FaceUse.Farthest];

    public static Mesh Run(MeshDraft draft, string name, bool onGround)
    {
        // A tenth of the model's diagonal caps both length limits: at a diagonal of 0.3 a face
        // needs only 0.03, not 0.05 or 0.12.
        var smallest = Bounds.Around(CollectionsMarshal.AsSpan(draft.Points)).Size.Length() * ShareOfModel;
        // The changed Use sits in copies, so KeyOf still hashes the draft's own. Sorting by slot
        // makes the groups below come in rising order, which the padding of parts relies on.
        var faces = draft.Faces.Where(f => f.Use != FaceUse.Never)
            .Select(f => f with { Use = UseOf(f, SizeOf(draft.Points, f), smallest) })
            .OrderBy(f => f.Slot).ToArray();
        var openness = WorkCache.Current?.Get(KeyOf(draft, onGround), () => Measure(draft, faces, onGround), draft.Points.Count) ?? Measure(draft, faces, onGround);
        var vertices = new List<Vector3>();
        var normals = new List<Vector3>();
        var colors = new List<Color32>();
        var traits = new List<MeshTraits>();
        var triangles = new List<int>();
        var parts = new List<MeshPart>();
        foreach (var slot in faces.GroupBy(f => f.Slot))
        {
            // A part's index is its slot, so unused slots get an empty part: with slots 0 and 2,
            // part 1 is empty.
            while (parts.Count < slot.Key)
            {
                parts.Add(default);
            }

            var starts = new List<(DraftFace Face, int Vertex)>();
            foreach (var face in slot)
            {
                // Faces share no vertices, since each corner carries its own face's normal and
                // paint.
                starts.Add((face, vertices.Count));
                for (var i = 0; i < face.Count; i++)
                {
                    vertices.Add(draft.Points[face.First + i]);
                    normals.Add(face.Normal);
                    colors.Add(face.Paint.Color);
                    traits.Add(Traits(face, openness[face.First + i]));
                }
            }

            parts.Add(AddRuns(draft.Points, starts, triangles));
        }

        return new Mesh(name)
        {
            Vertices = [.. vertices],
            Normals = [.. normals],
            Colors = [.. colors],
            Traits = [.. traits],
            Triangles = [.. triangles],
            Parts = [.. parts],
        };
    }

    /// <summary>
    /// Paint and joint are left out, so models that differ only in these have the same key.
    /// </summary>
    private static byte[] KeyOf(MeshDraft draft, bool onGround)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        hash.AppendData(Recipe);
        hash.AppendData([(byte)(onGround ? 1 : 0)]);
        hash.AppendData(MemoryMarshal.AsBytes(CollectionsMarshal.AsSpan(draft.Points)));
        foreach (var face in draft.Faces)
        {
            hash.AppendData(MemoryMarshal.AsBytes([face.First, face.Count, face.Slot, (int)face.Use]));
            hash.AppendData(MemoryMarshal.AsBytes([face.Normal]));
        }

        return hash.GetHashAndReset();
    }

    private static FaceUse UseOf(in DraftFace face, (float Length, float Width) size, float smallest)
    {
        // What was made for one distance alone is wanted there.
        var use = face.Use;
        // Only faces meant for all distances can fall back to Near alone. A normal below -0.95
        // points within about 18 degrees of straight down.
        if (use == FaceUse.Always && (size.Length < MathF.Min(SmallestFar, smallest) || size.Width < ThinnestFar || face.Normal.Y < FacesDown))
        {
            return FaceUse.Near;
        }

        var isTiny = size.Length < MathF.Min(SmallestFarthest, smallest) || size.Width < ThinnestFarthest;
        // Far stays, so a tiny face for Near and Far and Farthest ends as Near and Far. One made
        // for Farthest alone is kept whatever its size.
        return use.HasFlag(FaceUse.Distant) && isTiny ? use & ~FaceUse.Farthest : use;
    }

    // What is never seen together takes no light from each other.
    private static byte[] Measure(MeshDraft draft, DraftFace[] faces, bool onGround)
    {
        var openness = new byte[draft.Points.Count];
        var isMeasured = FaceUse.Never;
        foreach (var distance in Distances)
        {
            // Each face is measured once, at the nearest distance that shows it; that value then
            // serves the farther ones too.
            var own = Array.FindAll(faces, f => f.Use.HasFlag(distance) && (f.Use & isMeasured) == FaceUse.Never);
            if (own.Length > 0)
            {
                new Openness(draft, f => f.Use.HasFlag(distance) || f.Use == FaceUse.Never, onGround).Measure(own, openness);
            }

            isMeasured |= distance;
        }

        return openness;
    }

    /// <summary>Adds the triangles for each distance, unless they are those of the one before.</summary>
    private static MeshPart AddRuns(List<Vector3> points, List<(DraftFace Face, int Vertex)> faces, List<int> triangles)
    {
        Span<(int First, int Count)> runs = stackalloc (int, int)[Distances.Length];
        for (var i = 0; i < Distances.Length; i++)
        {
            // When the same faces show as one step nearer, the run is shared and no indices are
            // added. If all faces are for Always, the three runs are equal, which JoinedMesh also
            // looks for.
            if (i > 0 && faces.TrueForAll(f => f.Face.Use.HasFlag(Distances[i]) == f.Face.Use.HasFlag(Distances[i - 1])))
            {
                runs[i] = runs[i - 1];
                continue;
            }

            var first = triangles.Count;
            foreach (var (face, vertex) in faces)
            {
                if (face.Use.HasFlag(Distances[i]))
                {
                    AddTriangles(points, face, vertex, triangles);
                }
            }

            runs[i] = (first, triangles.Count - first);
        }

        return new MeshPart(runs[0].First, runs[0].Count, runs[1].First, runs[1].Count, runs[2].First, runs[2].Count);
    }

    /// <summary>
    /// Length is the diagonal of the face's bounds, width its area divided by that. A strip of 1 by
    /// 0.02 has a width of about 0.02: enough for Far (0.008), too thin for Farthest (0.022).
    /// </summary>
    private static (float Length, float Width) SizeOf(List<Vector3> points, in DraftFace face)
    {
        var (low, high) = (points[face.First], points[face.First]);
        var doubleArea = 0f;
        for (var i = 1; i < face.Count; i++)
        {
            var point = points[face.First + i];
            low = Vector3.Min(low, point);
            high = Vector3.Max(high, point);
            // Adds up a fan of triangles around the first corner; the length of each cross product
            // is twice a triangle's area.
            doubleArea += i > 1 ? Vector3.Cross(points[face.First + i - 1] - points[face.First], point - points[face.First]).Length() : 0;
        }

        var length = (high - low).Length();
        return (length, doubleArea / 2 / length);
    }

    private static void AddTriangles(List<Vector3> points, in DraftFace face, int firstVertex, List<int> triangles)
    {
        for (var i = 1; i + 1 < face.Count; i++)
        {
            var (a, b, c) = (points[face.First], points[face.First + i], points[face.First + i + 1]);
            // Skips triangles without area. In a quad whose second and third corners coincide, the
            // first triangle goes and the second stays; the vertices remain, so indices still fit.
            if (Vector3.Cross(b - a, c - a).LengthSquared() > 1e-14f)
            {
                triangles.AddRange([firstVertex, firstVertex + i, firstVertex + i + 1]);
            }
        }
    }

    /// <summary>
    /// Joint and sway share one byte: a joint above 0 takes the place of sway, and 0 means none.
    /// Fractions are cut off, so a sway of 0.5 becomes 127.
    /// </summary>
    private static MeshTraits Traits(in DraftFace face, byte openness)
    {
        var sway = (byte)(Math.Clamp(face.Paint.Sway, 0, 1) * 255);
        var shine = (sbyte)(Math.Clamp(face.Paint.Shine, -1, 1) * 127);
        return new MeshTraits(face.Paint.Slot, openness, face.Joint > 0 ? face.Joint : sway, shine);
    }
}
