using System.Numerics;
using System.Runtime.InteropServices;

namespace Spirefold.Engine;

/// <summary>Turns a draft into a mesh, and works out how much sky each corner sees.</summary>
internal static class MeshBake
{
    // Faces below that length are specks from afar, and left out there like other details.
    private const float Speck = 0.05f;

    // Of small models, by their own size.
    private const float SpeckShare = 0.1f;

    public static Mesh Run(MeshDraft draft, string name, bool onGround)
    {
        var speck = MathF.Min(Speck, Bounds.Around(CollectionsMarshal.AsSpan(draft.Points)).Size.Length() * SpeckShare);
        var faces = draft.Faces.Where(f => f.Use != FaceUse.Never)
            .Select(f => f.Use == FaceUse.Always && IsSpeck(draft.Points, f, speck) ? f with { Use = FaceUse.Near } : f)
            .OrderBy(f => f.Slot).ThenBy(f => f.Use).ToArray();
        var openness = new byte[draft.Points.Count];
        // What is never seen together takes no light from each other.
        new Openness(draft, f => f.Use != FaceUse.Far, onGround).Measure(faces.Where(f => f.Use != FaceUse.Far), openness);
        new Openness(draft, f => f.Use != FaceUse.Near, onGround).Measure(faces.Where(f => f.Use == FaceUse.Far), openness);
        var vertices = new List<Vector3>();
        var normals = new List<Vector3>();
        var colors = new List<Color32>();
        var traits = new List<MeshTraits>();
        var triangles = new List<int>();
        var parts = new List<MeshPart>();
        foreach (var slot in faces.GroupBy(f => f.Slot))
        {
            while (parts.Count < slot.Key)
            {
                parts.Add(default);
            }

            var first = triangles.Count;
            var (coreFirst, nearEnd) = (first, first);
            foreach (var face in slot)
            {
                AddTriangles(draft.Points, face, vertices.Count, triangles);
                coreFirst = face.Use == FaceUse.Near ? triangles.Count : coreFirst;
                nearEnd = face.Use != FaceUse.Far ? triangles.Count : nearEnd;
                for (var i = 0; i < face.Count; i++)
                {
                    vertices.Add(draft.Points[face.First + i]);
                    normals.Add(face.Normal);
                    colors.Add(face.Paint.Color);
                    traits.Add(Traits(face, openness[face.First + i]));
                }
            }

            parts.Add(new MeshPart(first, nearEnd - first, coreFirst, triangles.Count - coreFirst));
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

    private static bool IsSpeck(List<Vector3> points, in DraftFace face, float length)
    {
        var (low, high) = (points[face.First], points[face.First]);
        for (var i = 1; i < face.Count; i++)
        {
            low = Vector3.Min(low, points[face.First + i]);
            high = Vector3.Max(high, points[face.First + i]);
        }

        return (high - low).LengthSquared() < length * length;
    }

    private static void AddTriangles(List<Vector3> points, in DraftFace face, int firstVertex, List<int> triangles)
    {
        for (var i = 1; i + 1 < face.Count; i++)
        {
            var (a, b, c) = (points[face.First], points[face.First + i], points[face.First + i + 1]);
            if (Vector3.Cross(b - a, c - a).LengthSquared() > 1e-14f)
            {
                triangles.AddRange([firstVertex, firstVertex + i, firstVertex + i + 1]);
            }
        }
    }

    private static MeshTraits Traits(in DraftFace face, byte openness)
    {
        var sway = (byte)(Math.Clamp(face.Paint.Sway, 0, 1) * 255);
        var shine = (sbyte)(Math.Clamp(face.Paint.Shine, -1, 1) * 127);
        return new MeshTraits(face.Paint.Slot, openness, face.Joint > 0 ? face.Joint : sway, shine);
    }
}
