using System.Numerics;

namespace Spirefold.Engine;

/// <summary>
/// Things that stand still, as one mesh. Each of its parts is left out when it is out of sight, and parts that follow each other are drawn by one call.
/// So cut by place, and put neighbours next to each other.
/// </summary>
public static class JoinedMesh
{
    private const int Distances = 3;

    /// <param name="name">Of the mesh.</param>
    /// <param name="parts">What belongs to each part, and where it is. All share one material.</param>
    public static Mesh Make(string name, IEnumerable<IReadOnlyList<(Mesh Mesh, Matrix4x4 Place)>> parts)
    {
        IReadOnlyList<(Mesh Mesh, Matrix4x4 Place)>[] cut = [.. parts];
        (Mesh Mesh, Matrix4x4 Place)[] all = [.. cut.SelectMany(static p => p)];
        var joined = new Mesh(name)
        {
            Vertices = [.. all.SelectMany(static m => m.Mesh.Vertices, static (m, v) => Vector3.Transform(v, m.Place))],
            Normals = Join(all, static m => m.Normals, Vector3.UnitY),
            Colors = Join(all, static m => m.Colors, new Color32(255, 255, 255)),
            Traits = Join(all, static m => m.Traits, default),
            Uvs = Join(all, static m => m.Uvs, default),
        };
        for (var (i, at) = (0, 0); i < all.Length; i++)
        {
            for (var end = at + all[i].Mesh.Vertices.Length; joined.Normals.Length > 0 && at < end; at++)
            {
                joined.Normals[at] = Vector3.Normalize(Vector3.TransformNormal(joined.Normals[at], all[i].Place));
            }
        }

        Cut(joined, cut);
        return joined;
    }

    // From each distance the parts lie one after the other.
    private static void Cut(Mesh joined, IReadOnlyList<(Mesh Mesh, Matrix4x4 Place)>[] cut)
    {
        var triangles = new List<int>();
        var runs = new (int First, int Count)[cut.Length, Distances];
        var isSame = cut.All(static p => p.All(static m => Array.TrueForAll(m.Mesh.Parts, static part => part.Run(1) == part.Run(0) && part.Run(2) == part.Run(0))));
        for (var distance = 0; distance < Distances; distance++)
        {
            var firstVertex = 0;
            for (var part = 0; part < cut.Length; part++)
            {
                if (isSame && distance > 0)
                {
                    runs[part, distance] = runs[part, 0];
                    continue;
                }

                var first = triangles.Count;
                foreach (var (mesh, _) in cut[part])
                {
                    foreach (var own in mesh.Parts)
                    {
                        var (start, count) = own.Run(distance);
                        triangles.AddRange(mesh.Triangles.Skip(start).Take(count).Select(i => firstVertex + i));
                    }

                    firstVertex += mesh.Vertices.Length;
                }

                runs[part, distance] = (first, triangles.Count - first);
            }
        }

        joined.Triangles = [.. triangles];
        joined.Parts = [.. Enumerable.Range(0, cut.Length).Select(i => new MeshPart(
            runs[i, 0].First, runs[i, 0].Count, runs[i, 1].First, runs[i, 1].Count, runs[i, 2].First, runs[i, 2].Count))];
    }

    private static T[] Join<T>((Mesh Mesh, Matrix4x4 Place)[] all, Func<Mesh, T[]> get, T missing) => Array.TrueForAll(all, m => get(m.Mesh).Length == 0)
        ? []
        : [.. all.SelectMany(m => get(m.Mesh) is { Length: > 0 } own ? own : Enumerable.Repeat(missing, m.Mesh.Vertices.Length))];
}
