using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>What grows where no city is yet. Each stands on the middle of a tile, without its ground.</summary>
internal static class NatureModels
{
    private static readonly Paint[] Greens = [Paints.Leaves, Paints.DarkLeaves, Paints.PaleLeaves];

    /// <summary>By name, the emptier ones first; a number begins each of the looks.</summary>
    public static IReadOnlyDictionary<string, Func<int, Mesh>> Wilderness { get; } = new Dictionary<string, Func<int, Mesh>>
    {
        ["Meadow"] = seed => Make("Meadow", seed, Meadow),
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
        kit.At(y: -0.003f).Ground(1, 1, Paint.Profile(0x8CC152));
        return kit.ToMesh("Ground");
    }

    private static Mesh Make(string name, int seed, Action<MeshKit, Random> grow)
    {
        var kit = new MeshKit();
        grow(kit, new Random((name.Length * 100) + seed));
        return kit.ToMesh($"{name}{seed}");
    }

    private static void Meadow(MeshKit kit, Random chance)
    {
        for (var i = 0; i < 5; i++)
        {
            var tuft = kit.At(Spot(chance, 0.42f));
            for (var blade = 0; blade < 3; blade++)
            {
                tuft.Turned(blade * 120).At(z: 0.008f).Tilted(14).Lathe(Paints.DarkLeaves, 3, null, (0.012f, 0), (0, 0.07f));
            }
        }

        for (var i = 0; i < 4; i++)
        {
            kit.At(Spot(chance, 0.4f)).Lathe(((Paint[])[Paints.White, Paints.Yellow, Paints.Pink])[chance.Next(3)], 5, null, (0.024f, 0.014f), (0, 0.034f));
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
        Trees(kit, chance, 4, 0.5f, Greens);
        kit.At(Spot(chance, 0.2f)).Fir(0.56f);
        kit.At(Spot(chance, 0.4f)).Bush(0.06f, chance.Next(9));
    }

    private static void Firs(MeshKit kit, Random chance)
    {
        for (var i = 0; i < 5; i++)
        {
            kit.At(Spread(i, 5, chance, 0.3f)).Fir(0.36f + (chance.NextSingle() * 0.26f));
        }
    }

    private static void Blossom(MeshKit kit, Random chance) => Trees(kit, chance, 3, 0.38f, [Paint.Rgb(0xF2A6BC).Swaying(0.25f), Paint.Rgb(0xFBD3DC).Swaying(0.25f)]);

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
