using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>What grows where no city is yet. Each stands on the middle of a tile, without its ground.</summary>
internal static class NatureModels
{
    private static readonly Paint[] Greens = [Paints.Leaves, Paints.DarkLeaves, Paints.PaleLeaves];

    // Darker than the meadows, so that the woods frame what lies before them.
    private static readonly Paint[] WoodGreens = [Paint.Rgb(0x48873F).Swaying(0.25f), Paint.Rgb(0x5B9443).Swaying(0.25f), Paint.Rgb(0x3C7646).Swaying(0.25f)];

    /// <summary>By name, the emptier ones first; a number begins each of the looks.</summary>
    public static IReadOnlyDictionary<string, Func<int, Mesh>> Wilderness { get; } = new Dictionary<string, Func<int, Mesh>>
    {
        ["Meadow"] = seed => Make("Meadow", seed, Meadow),
        ["Flowers"] = seed => Make("Flowers", seed, Flowers),
        ["Stones"] = seed => Make("Stones", seed, Stones),
        ["Bushes"] = seed => Make("Bushes", seed, Bushes),
        ["Birches"] = seed => Make("Birches", seed, Birches),
        ["Grove"] = seed => Make("Grove", seed, Grove),
        ["Firs"] = seed => Make("Firs", seed, Firs),
        ["Forest"] = seed => Make("Forest", seed, Forest),
        ["Blossom"] = seed => Make("Blossom", seed, Blossom),
        ["Autumn"] = seed => Make("Autumn", seed, Autumn),
        ["Palms"] = seed => Make("Palms", seed, Palms),
    };

    /// <summary>A whole tile of grass; the board colours it in a checker.</summary>
    public static Mesh Ground()
    {
        var kit = new MeshKit();
        kit.At(y: Coast.Ground).Ground(1, 1, Paints.Meadow);
        return kit.ToMesh("Ground");
    }

    /// <summary>A fenced meadow of two by two tiles for animals, with hay.</summary>
    public static Mesh Pasture()
    {
        var kit = new MeshKit();
        for (var side = 0; side < 4; side++)
        {
            var fence = kit.Turned(side * 90).At(z: -0.95f);
            for (var i = 0; i < 7; i++)
            {
                fence.At((i - 3) * 0.3167f).Box(0.036f, 0.17f, 0.036f, Paints.PaleWood);
            }

            // The gate stands open.
            foreach (var y in (ReadOnlySpan<float>)[0.055f, 0.12f])
            {
                fence.At(side == 0 ? 0.16f : 0, y).Closed(side == 0 ? 1.58f : 1.9f, 0.026f, 0.016f, Paints.PaleWood);
            }
        }

        foreach (var (x, z, turn) in ((float, float, float)[])[(0.6f, 0.66f, 20), (0.36f, 0.72f, 70)])
        {
            kit.At(x, 0.08f, z).Turned(turn).Wheel(0.085f, 0.15f, 0xE3BE5A, 8);
        }

        return kit.ToMesh("Pasture");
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
            var tuft = kit.At(middle + Spot(chance, 0.2f));
            for (var blade = 0; blade < 3; blade++)
            {
                tuft.Turned((blade * 120) + (i * 40)).At(z: 0.01f).Tilted(20).Lathe(Paint.Rgb(i % 2 == 0 ? 0x6FA548u : 0x85B552u).Swaying(0.3f), 3, null, (0.014f, 0), (0, 0.085f));
            }
        }
    }

    /// <summary>Clumps of one kind of flower over low leaves, with a few strays.</summary>
    private static void Flowers(MeshKit kit, Random chance)
    {
        Paint[] petals = [0xF9D84E, 0xFBF8EE, 0xB993E0, 0xF39AB6];
        var first = chance.Next(petals.Length);
        for (var clump = 0; clump < 5; clump++)
        {
            var (width, middle) = (0.09f + (chance.NextSingle() * 0.06f), Spread(clump, 5, chance, 0.27f));
            kit.At(middle).Turned(chance.Next(360)).At(y: -width * 0.16f).Scaled(1.15f, 0.3f, 0.9f).Ball(width, Paint.Rgb(0x6FA548), 0.3f, clump);
            for (var i = 0; i < 11; i++)
            {
                var (sin, cos) = MathF.SinCos(i * 2.4f);
                var reach = MathF.Sqrt((i + 0.5f) / 11) * width * 1.25f;
                var paint = petals[i == 5 ? (first + 1) % petals.Length : first];
                kit.At(middle + new Vector3(sin * reach, 0.045f * (1 - (reach / width * 0.6f)), cos * reach)).Lathe(paint, 4, null, (0.006f, 0), (0.021f, 0.02f), (0, 0.03f));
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
        for (var i = 0; i < 5; i++)
        {
            kit.At(Spot(chance, 0.36f)).Bush(0.05f + (chance.NextSingle() * 0.05f), chance.Next(9), Greens[chance.Next(3)]);
        }
    }

    private static void Birches(MeshKit kit, Random chance)
    {
        for (var i = 0; i < 4; i++)
        {
            var height = 0.44f + (chance.NextSingle() * 0.16f);
            var tree = kit.At(Spread(i, 4, chance, 0.26f));
            tree.Cylinder(0.018f, height * 0.6f, Paints.White, 5, 0.012f);
            tree.At(y: height * 0.24f).Cylinder(0.0185f, 0.014f, Paints.Dark, 5);
            tree.At(y: height * 0.4f).Scaled(0.75f, 1.35f, 0.75f).Crown(height * 0.25f, Paints.PaleLeaves, i);
        }
    }

    private static void Grove(MeshKit kit, Random chance) => Trees(kit, chance, 3, 0.42f, Greens);

    private static void Forest(MeshKit kit, Random chance)
    {
        Trees(kit, chance, 5, 0.62f, WoodGreens);
        kit.At(Spot(chance, 0.2f)).Fir(0.72f);
        kit.At(Spot(chance, 0.4f)).Bush(0.06f, chance.Next(9));
    }

    private static void Firs(MeshKit kit, Random chance)
    {
        for (var i = 0; i < 5; i++)
        {
            kit.At(Spread(i, 5, chance, 0.32f)).Fir(0.5f + (chance.NextSingle() * 0.4f));
        }
    }

    private static void Blossom(MeshKit kit, Random chance) => Trees(kit, chance, 3, 0.38f, [Paint.Rgb(0xE58CA8).Swaying(0.25f), Paint.Rgb(0xEDA6BA).Swaying(0.25f)]);

    private static void Autumn(MeshKit kit, Random chance) => Trees(kit, chance, 3, 0.42f, [Paint.Rgb(0xE7A93C).Swaying(0.25f), Paint.Rgb(0xD9773C).Swaying(0.25f)]);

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
            kit.At(Spread(i, count, chance, 0.26f)).Turned(chance.Next(360)).Tree(height * (0.8f + (chance.NextSingle() * 0.45f)), chance.Next(9), leaves[chance.Next(leaves.Length)]);
        }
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
