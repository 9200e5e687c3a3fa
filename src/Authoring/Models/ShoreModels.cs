using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>What stands on the beach and lies in the water. All of it looks towards -z.</summary>
internal static class ShoreModels
{
    /// <summary>A jetty on posts; it begins at the origin and runs to -z.</summary>
    public static Mesh Jetty(int tiles) => Make("Jetty", kit =>
    {
        var planks = tiles * 7;
        for (var i = 0; i < planks; i++)
        {
            var shade = 0.94f + (Noise.Hash(i, 3) * 0.14f);
            kit.At((Noise.Hash(i, 5) - 0.5f) * 0.02f, 0, -(i + 0.5f) / 7).Closed(0.44f, 0.028f, 0.128f, Paints.PaleWood.Times(shade));
        }

        for (var i = 0; i <= tiles; i++)
        {
            foreach (var x in (ReadOnlySpan<float>)[-0.21f, 0.21f])
            {
                kit.At(x, -0.3f, -0.08f - (i * (tiles - 0.16f) / tiles)).Cylinder(0.03f, 0.44f, Paints.Wood, 6, top: Paints.White);
            }
        }

        var head = kit.At(0, 0, -tiles - 0.3f);
        for (var i = 0; i < 5; i++)
        {
            head.At(0, 0, (i - 2) * 0.143f).Closed(0.86f, 0.028f, 0.128f, Paints.PaleWood.Times(0.95f + (Noise.Hash(i, 9) * 0.12f)));
        }

        foreach (var (x, z) in ((float, float)[])[(-0.4f, -0.3f), (0.4f, -0.3f), (-0.4f, 0.3f), (0.4f, 0.3f)])
        {
            head.At(x, -0.3f, z).Cylinder(0.03f, 0.44f, Paints.Wood, 6, top: Paints.White);
        }

        head.At(0.24f, 0.028f, 0.12f).Crates(2);
        head.At(-0.34f, 0.028f, -0.26f).Lantern(0.3f);
        var angler = head.At(0.1f, 0.028f, -0.28f);
        angler.Sitting(1);
        angler.Beam(new(0.05f, 0.1f, -0.06f), new(0.09f, 0.26f, -0.34f), 0.008f, Paints.DarkWood);
    });

    public static Mesh Walker(int seed) => Make($"Walker{seed}", kit => kit.Standing((seed * 3) + 1));

    public static Mesh Swimmer() => Make("Swimmer", static kit => kit.Swimming(1));

    /// <summary>A boat with one white sail.</summary>
    public static Mesh SailBoat(Paint hull) => Make("SailBoat", kit =>
    {
        Hull(kit, 0.62f, 0.22f, hull);
        kit.At(0, 0, 0.02f).Cylinder(0.012f, 0.92f, Paints.Wood, 5);
        kit.At(0, 0.1f, 0.02f).Closed(0.012f, 0.012f, 0.01f, Paints.Wood);
        Sail(kit, Paints.White, new(0, 0.16f, 0.04f), new(0, 0.9f, 0.04f), new(0.07f, 0.17f, 0.42f));
        Sail(kit, Paints.Red, new(0, 0.14f, -0.34f), new(0, 0.8f, 0.005f), new(0.05f, 0.16f, -0.01f));
    });

    public static Mesh RowingBoat(Paint hull) => Make("RowingBoat", kit =>
    {
        Hull(kit, 0.4f, 0.16f, hull);
        kit.At(0, 0.06f, 0.06f).Closed(0.13f, 0.012f, 0.04f, Paints.PaleWood);
        kit.At(0, 0.06f, -0.06f).Closed(0.13f, 0.012f, 0.04f, Paints.PaleWood);
    });

    /// <summary>A sunshade with a towel beside it, large enough to be seen from above.</summary>
    /// <param name="bather">The colour of the suit of who lies there.</param>
    public static Mesh Sunshade(Paint cloth, Paint towel, Paint bather) => Make("Sunshade", kit =>
    {
        var shade = kit.Tilted(8, 0, 6);
        shade.Cylinder(0.009f, 0.36f, Paints.White, 5);
        for (var i = 0; i < 8; i++)
        {
            var (from, to) = (i * MathF.Tau / 8, (i + 1) * MathF.Tau / 8);
            Vector3 a = new(MathF.Sin(from) * 0.2f, 0.29f, MathF.Cos(from) * 0.2f), b = new(MathF.Sin(to) * 0.2f, 0.29f, MathF.Cos(to) * 0.2f);
            shade.Face(i % 2 == 0 ? cloth : Paints.White, b, new(0, 0.37f, 0), a);
            shade.Face((i % 2 == 0 ? cloth : Paints.White).Times(0.8f), a, new(0, 0.36f, 0), b);
        }

        kit.At(0.24f, 0, 0.02f).Turned(12).Box(0.13f, 0.014f, 0.27f, towel);
        kit.At(0.24f, 0.014f, 0.13f).Turned(12).Box(0.08f, 0.016f, 0.04f, Paints.White);
        kit.At(0.24f, 0.014f, 0.02f).Turned(12).Lying(cloth.Color.G, bather);
    });

    public static Mesh Rocks(int seed) => Make($"Rocks{seed}", kit =>
    {
        for (var i = 0; i < 4; i++)
        {
            var size = 0.1f + (Noise.Hash(i, seed) * 0.16f);
            kit.At((Noise.Hash(i, seed + 20) - 0.5f) * 0.6f, 0, (Noise.Hash(i, seed + 40) - 0.5f) * 0.5f).Turned(i * 70).Stone(size, i + seed);
        }
    });

    /// <summary>Blades that stand in tufts on the dunes.</summary>
    public static Mesh DuneGrass(int seed) => Make($"DuneGrass{seed}", kit =>
    {
        for (var i = 0; i < 7; i++)
        {
            var tuft = kit.At((Noise.Hash(i, seed) - 0.5f) * 0.7f, 0, (Noise.Hash(i, seed + 9) - 0.5f) * 0.5f);
            for (var blade = 0; blade < 4; blade++)
            {
                tuft.Turned((blade * 90) + (i * 31)).At(z: 0.012f).Tilted(22).Lathe(Paint.Rgb(blade % 2 == 0 ? 0x9DB55Au : 0x86A64Eu).Swaying(0.3f), 3, null, (0.014f, 0), (0, 0.12f));
            }
        }
    });

    /// <summary>A bird on spread wings.</summary>
    public static Mesh Gull() => Make("Gull", kit =>
    {
        kit.At(y: -0.012f).Closed(0.026f, 0.024f, 0.12f, Paints.White);
        foreach (var side in (ReadOnlySpan<MeshKit>)[kit, kit.Scaled(-1, 1, 1)])
        {
            Vector3 front = new(0, 0.01f, -0.04f), back = new(0, 0.01f, 0.03f), bend = new(0.1f, 0.045f, -0.03f), bent = new(0.1f, 0.045f, 0.02f), tip = new(0.2f, 0.02f, 0.03f);
            side.Face(Paints.White, back, bent, bend, front);
            side.Face(Paints.White, front, bend, bent, back);
            side.Face(0x8E979E, bent, tip, bend);
            side.Face(0x8E979E, bend, tip, bent);
        }
    });

    /// <summary>What ships look out for, alone in the bay.</summary>
    public static Mesh LighthouseRock() => Make("LighthouseRock", static kit =>
    {
        for (var i = 0; i < 9; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 9);
            kit.At(sin * 0.62f, -0.08f, cos * 0.5f).Turned(i * 70).Stone(0.3f + (Noise.Hash(i, 3) * 0.12f), i);
        }

        kit.At(y: -0.06f).Cylinder(0.7f, 0.24f, Paints.Rock, 9, 0.6f, Paints.Lawn);
        var top = kit.At(0.05f, 0.18f, 0.05f);
        var radius = 0.2f;
        for (var i = 0; i < 5; i++)
        {
            top.At(y: i * 0.24f).Cylinder(radius, 0.24f, i % 2 == 0 ? Paints.White : Paints.Red, 10, radius -= 0.018f);
        }

        top.At(y: 1.2f).Cylinder(0.17f, 0.03f, Paints.Dark, 10);
        top.At(y: 1.23f).Cylinder(0.085f, 0.13f, Paints.Lamp, 8);
        top.At(y: 1.36f).Lathe(Paints.Red, 8, null, (0.14f, 0), (0, 0.14f));
        var hut = kit.At(-0.3f, 0.18f, -0.1f);
        hut.Box(0.24f, 0.15f, 0.2f, Paints.White).Gable(0.11f, Paints.Red, 0.02f);
        kit.At(0.1f, 0.18f, -0.42f).Bush(0.08f, 2);
        kit.At(-0.18f, 0.18f, 0.32f).Bush(0.1f, 4, Paints.DarkLeaves);
    });

    public static Mesh BeachBall() => Make("BeachBall", kit =>
    {
        for (var i = 0; i < 6; i++)
        {
            Vector3 At(float turn, float rise) => (new Vector3(MathF.Sin(turn) * MathF.Cos(rise), MathF.Sin(rise), MathF.Cos(turn) * MathF.Cos(rise)) * 0.06f) + new Vector3(0, 0.06f, 0);
            var (from, to) = (i * MathF.Tau / 6, (i + 1) * MathF.Tau / 6);
            var paint = ((Paint[])[Paints.Red, Paints.White, Paints.Blue, Paints.White, Paints.Yellow, Paints.White])[i];
            kit.Face(paint, At(to, -0.4f), At(to, 0.5f), At(from, 0.5f), At(from, -0.4f));
            kit.Face(paint, At(to, 0.5f), At(0, MathF.PI / 2), At(from, 0.5f));
        }
    });

    /// <summary>Where the sun catches the waves.</summary>
    public static Mesh Glints(int seed) => Make($"Glints{seed}", kit =>
    {
        for (var i = 0; i < 9; i++)
        {
            var size = 0.03f + (Noise.Hash(i, seed) * 0.06f);
            var at = new Vector3((Noise.Hash(i, seed + 7) - 0.5f) * 1.7f, 0.006f, (Noise.Hash(i, seed + 13) - 0.5f) * 1.1f);
            kit.At(at).Face(Paint.Rgb(0xFFFFFF).Glowing(0.6f), new(-size, 0, 0), new(0, 0, size * 0.2f), new(size, 0, 0), new(0, 0, -size * 0.2f));
        }
    });

    private static void Sail(MeshKit kit, Paint cloth, Vector3 low, Vector3 high, Vector3 far)
    {
        kit.Face(cloth, low, high, far);
        kit.Face(cloth, far, high, low);
    }

    private static void Hull(MeshKit kit, float length, float width, Paint paint)
    {
        var (half, side) = (length / 2, width / 2);
        Vector2[] foot = [new(-side * 0.6f, half * 0.8f), new(side * 0.6f, half * 0.8f), new(side * 0.7f, -half * 0.1f), new(0, -half * 0.8f), new(-side * 0.7f, -half * 0.1f)];
        Vector2[] head = [new(-side * 0.8f, half), new(side * 0.8f, half), new(side, -half * 0.1f), new(0, -half), new(-side, -half * 0.1f)];
        kit.At(y: -0.03f).Slope(0.13f, paint, Paints.PaleWood, foot, head);
        kit.At(y: 0.1f).Slope(0.016f, Paints.White, Paints.PaleWood.Times(0.9f), head, Array.ConvertAll(head, p => p * 0.98f));
    }

    private static Mesh Make(string name, Action<MeshKit> build)
    {
        var kit = new MeshKit();
        build(kit);
        return kit.ToMesh(name, onGround: false);
    }
}
