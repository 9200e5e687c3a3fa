using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>What grows where no city is yet. Each stands on the middle of a tile, without its ground.</summary>
internal static class NatureModels
{
    private static readonly Paint[] Greens = [Paints.Leaves, Paints.DarkLeaves, Paints.PaleLeaves];

    // Darker than the meadows, so that the woods frame what lies before them.
    private static readonly Paint[] WoodGreens = [Paint.Rgb(0x3C763F).Swaying(0.25f), Paint.Rgb(0x5A9647).Swaying(0.25f), Paint.Rgb(0x2D6241).Swaying(0.25f)];

    /// <summary>By name, the emptier ones first; a number begins each of the looks.</summary>
    private static IReadOnlyDictionary<string, Func<int, Mesh>> Wilderness { get; } = new Dictionary<string, Func<int, Mesh>>
    {
        ["Meadow"] = seed => Make("Meadow", seed, Meadow),
        ["Flowers"] = seed => Make("Flowers", seed, Flowers),
        ["Flock"] = seed => Make("Flock", seed, Flock),
        ["Stones"] = seed => Make("Stones", seed, Stones),
        ["Bushes"] = seed => Make("Bushes", seed, Bushes),
        ["Birches"] = seed => Make("Birches", seed, Birches),
        ["Grove"] = seed => Make("Grove", seed, Grove),
        ["Firs"] = seed => Make("Firs", seed, Firs),
        ["Forest"] = seed => Make("Forest", seed, (kit, chance) => Forest(kit, chance, seed)),
        ["Blossom"] = seed => Make("Blossom", seed, Blossom),
        ["Palms"] = seed => Make("Palms", seed, Palms),
    };

    /// <summary>How many looks each has.</summary>
    public const int Looks = 3;

    /// <summary>By name, one mesh for each look: whoever shows the same one is drawn with it.</summary>
    public static IReadOnlyDictionary<string, Mesh[]> Plants { get; } =
        Wilderness.ToDictionary(static p => p.Key, static p => Enumerable.Range(0, Looks).Select(p.Value).ToArray());

    /// <summary>A whole tile of grass, in two facets; the board colours it in a checker.</summary>
    public static Mesh Ground()
    {
        var kit = new MeshKit();
        var flat = kit.At(y: Coast.Ground);
        flat.Face(Paints.Meadow, new(-0.5f, 0, -0.5f), new(-0.5f, 0, 0.5f), new(0.5f, 0, 0.5f));
        flat.Face(Paints.Meadow, new(-0.5f, 0, -0.5f), new(0.5f, 0, 0.5f), new(0.5f, 0, -0.5f));
        var mesh = kit.ToMesh("Ground");
        // The shader gives each facet one shade, by its middle.
        var uvs = new Vector2[mesh.Vertices.Length];
        foreach (var facet in mesh.Triangles.Chunk(3))
        {
            var middle = (mesh.Vertices[facet[0]] + mesh.Vertices[facet[1]] + mesh.Vertices[facet[2]]) / 3;
            foreach (var corner in facet)
            {
                uvs[corner] = new Vector2(middle.X, middle.Z) - new Vector2(mesh.Vertices[corner].X, mesh.Vertices[corner].Z);
            }
        }

        mesh.Uvs = uvs;
        return mesh;
    }

    private static Mesh Make(string name, int seed, Action<MeshKit, Random> grow)
    {
        var kit = new MeshKit();
        grow(kit, new Random((name.Length * 100) + seed));
        return kit.ToMesh($"{name}{seed}");
    }

    private static void Meadow(MeshKit kit, Random chance)
    {
        // Tufts keep together, and hardly differ from the ground.
        var middle = Spot(chance, 0.3f);
        for (var i = 0; i < 6; i++)
        {
            var tuft = kit.Detail.At(middle + Spot(chance, 0.2f));
            for (var blade = 0; blade < 3; blade++)
            {
                tuft.Turned((blade * 120) + (i * 40)).At(z: 0.01f).Tilted(20).Lathe(Paint.Rgb(i % 2 == 0 ? 0x6FA548u : 0x85B552u).Swaying(0.3f), 3, null, (0.014f, 0), (0, 0.085f));
            }
        }
    }

    /// <summary>A dense drift across the tile that goes on in the next one, with a few strays.</summary>
    private static void Flowers(MeshKit kit, Random chance)
    {
        Paint[] petals = [0xFBF8EE, 0xF6A3BC, 0xFBF8EE, 0xF9D84E];
        var first = chance.Next(petals.Length - 1);
        var (middle, drift) = (Vector3.Zero, new Vector3(0.5f, 0, 0.15f - (0.3f * chance.NextSingle())));
        for (var i = 0; i < 40; i++)
        {
            var away = chance.NextSingle() - chance.NextSingle();
            var place = middle + (drift * away) + (Spot(chance, 0.17f) * (1.2f - MathF.Abs(away)));
            // From afar a few stand for all.
            var flower = (i % 2 == 0 ? kit : kit.Detail).At(place + new Vector3(0, Coast.Ground, 0)).Turned(i * 37);
            flower.At(y: 0.012f).Lathe(petals[i % 9 == 5 ? (first + 1) % petals.Length : first], 4, null, (0.024f, 0), (0, 0.022f));
            if (i % 4 == 0)
            {
                flower.Detail.At(0.02f).Bush(0.03f, i, Paint.Rgb(0x6FA548));
            }
        }
    }

    /// <summary>Sheep that graze.</summary>
    private static void Flock(MeshKit kit, Random chance)
    {
        Meadow(kit, chance);
        for (var i = 0; i < 3; i++)
        {
            var sheep = kit.At(Spread(i, 3, chance, 0.22f)).Turned(chance.Next(360));
            sheep.At(y: 0.05f).Box(0.1f, 0.085f, 0.15f, 0xF4EFE4, 0.02f);
            sheep.At(0, i == 0 ? 0.02f : 0.08f, -0.1f).Box(0.055f, 0.065f, 0.06f, 0x5A4A42);
            foreach (var z in (ReadOnlySpan<float>)[-0.045f, 0.045f])
            {
                sheep.Detail.At(-0.03f, 0, z).Box(0.018f, 0.055f, 0.018f, 0x5A4A42);
                sheep.Detail.At(0.03f, 0, z).Box(0.018f, 0.055f, 0.018f, 0x5A4A42);
            }
        }
    }

    private static void Stones(MeshKit kit, Random chance)
    {
        Meadow(kit, chance);
        for (var i = 0; i < 3; i++)
        {
            kit.At(Spot(chance, 0.3f)).Turned(chance.Next(360)).Stone(0.05f + (chance.NextSingle() * 0.07f), chance.Next(9));
        }
    }

    private static void Bushes(MeshKit kit, Random chance)
    {
        for (var i = 0; i < 4; i++)
        {
            kit.At(Spot(chance, 0.36f)).Bush(0.05f + (chance.NextSingle() * 0.06f), chance.Next(9), Greens[chance.Next(3)]);
        }
    }

    private static void Birches(MeshKit kit, Random chance)
    {
        for (var i = 0; i < 4; i++)
        {
            var height = 0.5f + (chance.NextSingle() * 0.2f);
            var tree = kit.At(Spread(i, 4, chance, 0.24f));
            tree.Cylinder(0.019f, height * 0.6f, Paints.White, 4, 0.012f);
            tree.Detail.At(y: height * 0.24f).Cylinder(0.0195f, 0.014f, Paints.Dark, 4);
            tree.At(y: height * 0.36f).Turned(chance.Next(360)).Scaled(0.72f, 1.4f, 0.72f).Ball(height * 0.24f, Paints.PaleLeaves, 0.2f, i);
        }
    }

    private static void Grove(MeshKit kit, Random chance)
    {
        Trees(kit, chance, 3, 0.6f, [WoodGreens[1], Paints.DarkLeaves]);
    }

    /// <summary>Crown beside crown: from above hardly a stem is seen. No higher than a house, since woods may stand before one.</summary>
    private static void Forest(MeshKit kit, Random chance, int seed)
    {
        Thicket(kit);
        // A few large trees, or many small ones. What grows together is of one green: woods in patches are calm, and speckled ones are not.
        var (count, leaves) = (2 + (seed * 2), WoodGreens[seed]);
        for (var i = 0; i < count; i++)
        {
            var radius = 0.18f + (0.26f / count) + (chance.NextSingle() * 0.03f);
            var tree = kit.At(Spread(i, count, chance, 0.3f));
            tree.Detail.Cylinder(0.03f, 0.2f, Paints.DarkWood, 4);
            tree.At(y: 0.04f + (chance.NextSingle() * 0.07f)).Turned(chance.Next(360)).Ball(radius, leaves.Times(0.94f + (chance.NextSingle() * 0.12f)), 0.25f, chance.Next(9));
        }
    }

    private static void Firs(MeshKit kit, Random chance)
    {
        Thicket(kit);
        for (var i = 0; i < 4; i++)
        {
            var height = 0.55f + (chance.NextSingle() * 0.3f);
            var tree = kit.At(Spread(i, 4, chance, 0.29f)).Turned(chance.Next(360));
            for (var tier = 0; tier < 3; tier++)
            {
                var paint = Paints.Needles.Times(0.94f + (tier * 0.1f));
                tree.At(y: height * (0.08f + (tier * 0.25f))).Turned(tier * 30).Lathe(paint, 6, null, (height * (0.29f - (tier * 0.065f)), 0), (0, height * 0.42f));
            }
        }
    }

    private static void Blossom(MeshKit kit, Random chance) => Trees(kit, chance, 3, 0.48f, [Paint.Rgb(0xE58CA8).Swaying(0.25f), Paint.Rgb(0xEDA6BA).Swaying(0.25f)]);

    private static void Palms(MeshKit kit, Random chance)
    {
        for (var i = 0; i < 3; i++)
        {
            kit.At(Spread(i, 3, chance, 0.24f)).Turned(chance.Next(360)).Palm(0.44f + (chance.NextSingle() * 0.2f));
        }
    }

    private static void Trees(MeshKit kit, Random chance, int count, float height, Paint[] leaves)
    {
        for (var i = 0; i < count; i++)
        {
            var size = height * (0.75f + (chance.NextSingle() * 0.5f));
            var tree = kit.At(Spread(i, count, chance, 0.26f)).Turned(chance.Next(360));
            tree.Cylinder(size * 0.07f, size * 0.45f, Paints.DarkWood, 4, size * 0.05f);
            tree.At(y: size * 0.28f).Ball(size * 0.37f, leaves[chance.Next(leaves.Length)], 0.25f, chance.Next(9));
        }
    }

    /// <summary>The dark floor of a wood. It reaches over the tile's edge, so that woods are one mass from afar, and end raggedly.</summary>
    private static void Thicket(MeshKit kit)
    {
        const int Corners = 9;
        var edge = new Vector3[Corners];
        for (var i = 0; i < Corners; i++)
        {
            var (sin, cos) = MathF.SinCos((i + (0.4f * Noise.Hash(i, 5))) * MathF.Tau / Corners);
            edge[i] = new Vector3(sin, 0, cos) * (0.6f + (0.2f * Noise.Hash(i, 2))) + new Vector3(0, Coast.OnGrass, 0);
        }

        kit.Face(0x568A42, edge);
    }

    private static Vector3 Spot(Random chance, float reach) => new((chance.NextSingle() - 0.5f) * 2 * reach, 0, (chance.NextSingle() - 0.5f) * 2 * reach);

    // Around the middle, so that no two stand in each other.
    private static Vector3 Spread(int number, int count, Random chance, float reach)
    {
        var angle = (number + (chance.NextSingle() * 0.5f)) * MathF.Tau / count;
        var radius = reach * (0.8f + (chance.NextSingle() * 0.45f));
        return new Vector3(MathF.Sin(angle) * radius, 0, MathF.Cos(angle) * radius);
    }
}
