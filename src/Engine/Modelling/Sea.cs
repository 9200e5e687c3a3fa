using System.Numerics;

namespace Spirefold.Engine;

/// <summary>The water around an island, lighter where it is shallow.</summary>
public static class Sea
{
    // Vertices carry how far they are from the land, up to this many tiles.
    private const float Shallows = 4;

    private static readonly float[] Rings = [-0.4f, 0, 0.12f, 0.3f, 0.6f, 1.1f, 1.9f, 3, 5, 8, 13, 22, 45, 100];

    /// <summary>For <see cref="Shader.Water"/>; the island is a rectangle with round corners, its middle at the origin.</summary>
    public static Mesh Around(float width, float depth, float corner, Color shallow, Color deep)
    {
        var vertices = new List<Vector3>();
        var colors = new List<Color32>();
        var traits = new List<MeshTraits>();
        var triangles = new List<int>();
        var stretches = (int)MathF.Ceiling(MathF.Max(width, depth) / 3);
        foreach (var reach in Rings)
        {
            var outline = MeshKit.RoundedOutline(width + (2 * reach), depth + (2 * reach), MathF.Max(corner + reach, 0.01f), 8, stretches);
            var depthShare = MathF.Sqrt(Math.Clamp(reach / 7, 0, 1));
            foreach (var point in outline)
            {
                vertices.Add(new Vector3(point.X, 0, point.Y));
                colors.Add(Color.Lerp(shallow, deep, depthShare));
                traits.Add(new MeshTraits(0, (byte)(Math.Clamp(reach / Shallows, 0, 1) * 255), 0, 0));
            }

            for (var i = 0; i < outline.Length && reach != Rings[0]; i++)
            {
                var (outer, next) = (vertices.Count - outline.Length + i, vertices.Count - outline.Length + ((i + 1) % outline.Length));
                triangles.AddRange([outer, next, outer - outline.Length, next, next - outline.Length, outer - outline.Length]);
            }
        }

        return new Mesh("Sea") { Vertices = [.. vertices], Colors = [.. colors], Traits = [.. traits], Triangles = [.. triangles] };
    }
}
