using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>What surrounds the board: the strip between the last tiles and the water, and the sea.</summary>
internal static class IslandModels
{
    private const int Side = 48;
    private const int ChunkSide = 12;

    private static readonly (float At, Color Color)[] Depths =
        [(0, Color.Rgb(0xBDEBDD)), (0.6f, Color.Rgb(0x8EDFDC)), (1.8f, Color.Rgb(0x5CCBDB)), (4.5f, Color.Rgb(0x3FB2D3)), (10, Color.Rgb(0x2F98C4))];

    public static IEnumerable<Mesh> Shores()
    {
        var kit = new GroundKit(Height)
        {
            Grain = 0.035f,
            IsHole = static p => IsInland(p) || Coast.Shore(p) < -1.4f,
            IsFine = static p => Coast.Shore(p) is > -0.6f and < 1.9f,
        };
        kit.Layer(static p => 0.16f - Coast.Shore(p), static p => Mix(0xD8BF8C, 0xCDB482, -Coast.Shore(p)))
            .Layer(static p => 0.42f - Coast.Shore(p) + (0.1f * Noise.At(p, 1.1f, 9)), static _ => Color.Rgb(0xE6D09C))
            .Layer(static p => Coast.Beach(p) - Coast.Shore(p), static p => Mix(0xEFDCAB, 0xF4E4BA, 0.5f + Noise.At(p, 2, 5)))
            .Layer(static p => Coast.Beach(p) + 0.1f - Coast.Shore(p), static _ => Color.Rgb(0xB7BE6A))
            .Layer(static _ => 1, static _ => Paints.Meadow);
        return from corner in Chunks()
            let mesh = kit.ToMesh($"Shore {corner.X} {corner.Y}", corner, corner + new Vector2(ChunkSide), 0.5f)
            where mesh.Triangles.Length > 0
            select mesh;
    }

    /// <summary>For <see cref="Shader.Water"/>: fine where waves break, and one tile of mesh for each farther out.</summary>
    public static IEnumerable<Mesh> Sea()
    {
        foreach (var corner in Chunks())
        {
            var sheet = new SeaSheet();
            for (var x = corner.X; x < corner.X + ChunkSide; x++)
            {
                for (var z = corner.Y; z < corner.Y + ChunkSide; z++)
                {
                    var middle = Coast.Shore(new(x + 0.5f, z + 0.5f));
                    if (middle < 1.1f)
                    {
                        sheet.Lay(x, z, 1, middle > -1.6f ? 3 : 1);
                    }
                }
            }

            if (!sheet.IsEmpty)
            {
                yield return sheet.ToMesh($"Sea {corner.X} {corner.Y}");
            }
        }

        yield return OpenSea();
    }

    // As far as one can see.
    private static Mesh OpenSea()
    {
        const int Wide = Side * 2;
        var sheet = new SeaSheet();
        foreach (var (x, z) in ((int, int)[])[(-1, -1), (-1, 0), (-1, 1), (0, -1), (0, 1), (1, -1), (1, 0), (1, 1)])
        {
            var (from, size) = (new Vector2(Edge(x), Edge(z)), new Vector2(x == 0 ? Side : Wide, z == 0 ? Side : Wide));
            sheet.Stretch(from, size);
        }

        return sheet.ToMesh("Open sea");

        static float Edge(int side) => side < 0 ? (-Side / 2) - Wide : side == 0 ? -Side / 2 : Side / 2;
    }

    /// <summary>Which of the squares a place lies in, in their order.</summary>
    public static (int X, int Z) ChunkOf(Vector3 place) => ((int)MathF.Floor(place.X / ChunkSide), (int)MathF.Floor(place.Z / ChunkSide));

    /// <summary>The corners of the squares in which land and sea are cut, so that what is out of sight costs nothing.</summary>
    private static IEnumerable<Vector2> Chunks() =>
        from x in Enumerable.Range(0, Side / ChunkSide)
        from z in Enumerable.Range(0, Side / ChunkSide)
        select new Vector2(x * ChunkSide, z * ChunkSide) - new Vector2(Side / 2);

    private static bool IsLand(Vector2 place) => Land.IsLand((int)MathF.Floor(place.X), (int)MathF.Floor(place.Y));

    // The shore goes on a little below the tiles: two meshes that only touch show hairlines between them.
    private static bool IsInland(Vector2 place) =>
        IsLand(place) && IsLand(place + new Vector2(0.6f, 0)) && IsLand(place - new Vector2(0.6f, 0)) && IsLand(place + new Vector2(0, 0.6f)) && IsLand(place - new Vector2(0, 0.6f));

    // And steeply, or it would show through roads at the edge.
    private static float Height(Vector2 place) => Coast.Height(place) - (IsAmidLand(place) ? 0.04f : 0);

    private static bool IsAmidLand(Vector2 place) =>
        IsLand(place - new Vector2(0.01f)) && IsLand(place + new Vector2(0.01f)) && IsLand(place + new Vector2(0.01f, -0.01f)) && IsLand(place + new Vector2(-0.01f, 0.01f));

    private static Color Mix(uint a, uint b, float share) => Color.Lerp(Color.Rgb(a), Color.Rgb(b), Math.Clamp(share, 0, 1));

    private static Color ColorAt(float depth)
    {
        for (var i = 1; i < Depths.Length; i++)
        {
            if (depth < Depths[i].At)
            {
                return Color.Lerp(Depths[i - 1].Color, Depths[i].Color, Math.Clamp((depth - Depths[i - 1].At) / (Depths[i].At - Depths[i - 1].At), 0, 1));
            }
        }

        return Depths[^1].Color;
    }

    private sealed class SeaSheet
    {
        private const float Deepest = 10;

        private readonly Dictionary<Vector2, int> known = [];
        private readonly List<Vector3> vertices = [];
        private readonly List<Color32> colors = [];
        private readonly List<MeshTraits> traits = [];
        private readonly List<int> triangles = [];

        public bool IsEmpty => triangles.Count == 0;

        public void Lay(float x, float z, float size, int cells)
        {
            var step = size / cells;
            for (var i = 0; i < cells; i++)
            {
                for (var j = 0; j < cells; j++)
                {
                    Quad(new(x + (i * step), z + (j * step)), new Vector2(step));
                }
            }
        }

        public void Stretch(Vector2 from, Vector2 size) => Quad(from, size);

        public Mesh ToMesh(string name) => new(name) { Vertices = [.. vertices], Colors = [.. colors], Traits = [.. traits], Triangles = [.. triangles] };

        private void Quad(Vector2 from, Vector2 size)
        {
            var (a, b, c, d) = (Corner(from), Corner(from + new Vector2(0, size.Y)), Corner(from + size), Corner(from + new Vector2(size.X, 0)));
            triangles.AddRange([a, b, c, a, c, d]);
        }

        private int Corner(Vector2 place)
        {
            place = new Vector2(MathF.Round(place.X, 3), MathF.Round(place.Y, 3));
            if (!known.TryGetValue(place, out var index))
            {
                var depth = DepthAt(place);
                index = known[place] = vertices.Count;
                vertices.Add(new Vector3(place.X, 0, place.Y));
                colors.Add(ColorAt(depth + (0.5f * Noise.At(place, 3, 21) * Math.Clamp(depth, 0, 1))));
                traits.Add(new MeshTraits(0, (byte)(Math.Clamp(depth / 4, 0, 1) * 255), 0, 0));
            }

            return index;
        }

        // The coast knows the water near the land; beyond, it deepens with the way to the next beach.
        private static float DepthAt(Vector2 place)
        {
            var (near, away) = (-Coast.Shore(place), Coast.ToLand(place));
            return MathF.Min(float.Lerp(near, away * away / 4.8f, Math.Clamp((away - 2.2f) / 1.5f, 0, 1)), Deepest);
        }
    }
}
