using System.Numerics;

namespace Spirefold.Engine;

/// <summary>Turns a draft into a mesh, and works out how much sky each corner sees.</summary>
internal static class MeshBake
{
    // Faces below that length are specks from afar, and left out there like other details.
    private const float Speck = 0.05f;

    public static Mesh Run(MeshDraft draft, string name, bool onGround)
    {
        var faces = draft.Faces.Select(f => f with { IsDetail = f.IsDetail || IsSpeck(draft.Points, f) })
            .OrderBy(f => f.Slot).ThenBy(f => f.IsDetail).ToArray();
        var openness = new Openness(draft, onGround).OfCorners(faces);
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
            var core = first;
            foreach (var face in slot)
            {
                AddTriangles(draft.Points, face, vertices.Count, triangles);
                core = face.IsDetail ? core : triangles.Count;
                for (var i = 0; i < face.Count; i++)
                {
                    vertices.Add(draft.Points[face.First + i]);
                    normals.Add(face.Normal);
                    colors.Add(face.Paint.Color);
                    traits.Add(Traits(face, openness[face.First + i]));
                }
            }

            parts.Add(new MeshPart(first, triangles.Count - first, core - first));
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

    private static bool IsSpeck(List<Vector3> points, in DraftFace face)
    {
        var (low, high) = (points[face.First], points[face.First]);
        for (var i = 1; i < face.Count; i++)
        {
            low = Vector3.Min(low, points[face.First + i]);
            high = Vector3.Max(high, points[face.First + i]);
        }

        return (high - low).LengthSquared() < Speck * Speck;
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
