using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>What stands on a tile before a building does: building sites, signs, boxes and holes.</summary>
internal static class SiteModels
{
    // It turns its dark side to the player: that would be black.
    private static readonly Paint LiftedEarth = Paint.Rgb(0xB48A60).Glowing(0.18f);

    /// <summary>The pieces of a building site, in the order in which they grow.</summary>
    /// <param name="floors">1 for a house, 3 for a block, 6 for a tower.</param>
    public static IReadOnlyList<Mesh> Construction(int floors)
    {
        const float Floor = 0.2f;
        var pieces = new List<Mesh> { Make("Foundation", Foundation) };
        for (var i = 0; i < floors; i++)
        {
            var level = i;
            pieces.Add(Make($"Frame{i + 1}", k => Frame(k.At(y: 0.03f + (level * Floor)), Floor, level)));
        }

        pieces.Add(Make("Crane", k => k.At(0.33f, 0.02f, 0.33f).Turned(135).Crane((floors * Floor) + 0.5f, 0.42f, Paints.Yellow)));
        return pieces;
    }

    /// <summary>A plot that is staked out, with a flag: land that is for sale. A pin over it says more.</summary>
    public static Mesh Sign(bool isPremium) => Make(isPremium ? "SignPremium" : "Sign", kit =>
    {
        var (cloth, rope) = isPremium ? (Paint.Rgb(0x8E5FC0), Paints.Gold) : (Paints.Red, Paints.White);
        for (var side = 0; side < 4; side++)
        {
            var edge = kit.Turned(side * 90).At(z: -0.34f);
            edge.At(-0.34f).Box(0.03f, 0.12f, 0.03f, Paints.PaleWood);
            edge.At(y: 0.085f).Closed(0.66f, 0.012f, 0.012f, rope);
        }

        kit.Cylinder(0.014f, 0.4f, Paints.PaleWood, 5);
        var flag = kit.Turned(-45).At(0.01f, 0.28f);
        Vector3[] wave = [new(0, 0.12f, 0), new(0.22f, 0.06f, 0), new(0, 0, 0)];
        flag.Face(cloth.Swaying(0.15f), wave);
        Array.Reverse(wave);
        flag.Face(cloth.Swaying(0.15f), wave);
        if (isPremium)
        {
            kit.At(y: 0.4f).Lathe(Paint.Rgb(0x6FD8FF).Glossy(0.5f), 6, null, (0, 0), (0.06f, 0.07f), (0.04f, 0.1f));
        }
    });

    /// <summary>A crate with a bow; what is in it comes out by itself.</summary>
    public static Mesh MysteryBox() => Make("MysteryBox", lot =>
    {
        // Small beside a house.
        var kit = lot.Scaled(0.5f);
        kit.Box(0.56f, 0.4f, 0.56f, 0x7A5AA6, 0.012f);
        kit.At(y: 0.38f).Closed(0.62f, 0.1f, 0.62f, 0x8E6CC0);
        foreach (var yaw in (float[])[0, 90])
        {
            kit.Turned(yaw).Closed(0.11f, 0.485f, 0.63f, Paints.Yellow);
        }

        foreach (var yaw in (float[])[35, 145, 215, 325])
        {
            kit.At(y: 0.48f).Turned(yaw).At(z: -0.08f).Tilted(-24).Scaled(0.7f, 0.5f, 1.2f).Ball(0.08f, Paints.Yellow);
        }

        for (var i = 0; i < 4; i++)
        {
            var wall = new Wall(kit.Turned(i * 90).At(z: -0.281f), 0.56f, 0.4f);
            foreach (var x in (float[])[-0.17f, 0.17f])
            {
                wall.Disc(x, 0.24f, 0.04f, Paints.White).Patch(x, 0.1f, 0.03f, 0.07f, Paints.White);
            }
        }
    });

    /// <summary>Bare earth where a building was taken away.</summary>
    public static Mesh Hole() => Make("Hole", kit =>
    {
        // It goes on below the grass around.
        kit.At(y: 0.002f).Ground(1.04f, 1.04f, 0x9A7650, 3);
        kit.At(y: 0.004f).Ground(0.78f, 0.78f, Paints.Soil, 3);
        foreach (var (x, z) in ((float, float)[])[(-0.3f, 0.2f), (0.24f, -0.28f), (0.1f, 0.3f)])
        {
            kit.At(x, 0, z).Stone(0.035f, (int)(z * 100));
        }
    });

    /// <summary>The earth that a building takes along when it is lifted.</summary>
    public static Mesh Clod() => Make("Clod", static kit => Lifted(kit, 0.2f, 0.6f, LiftedEarth));

    /// <summary>What hangs below a tile of land that is being turned over: roots and lumps of earth.</summary>
    public static Mesh Turf() => Make("Turf", static kit =>
    {
        Lifted(kit, 0.06f, 0.94f, 0x6E9F45);
        for (var i = 0; i < 9; i++)
        {
            var (x, z) = ((i % 3) - 1, (i / 3) - 1);
            var radius = 0.27f - (0.035f * (Math.Abs(x) + Math.Abs(z)));
            kit.At(x * 0.27f, -0.26f, z * 0.27f).Scaled(1, 0.4f, 1).Ball(radius, i % 2 == 0 ? LiftedEarth : LiftedEarth.Times(0.88f), 0.2f, i);
        }
    });

    // A tile's ground from the sides and from below, where it narrows.
    private static void Lifted(MeshKit kit, float depth, float width, Paint sides)
    {
        var (bottom, half) = (kit.At(y: -depth), width / 2);
        bottom.Taper(width, width, depth - 0.002f, 1, 1, sides, LiftedEarth);
        // It is seen from below, also from afar.
        foreach (var distance in (ReadOnlySpan<MeshKit>)[bottom.Detail, bottom.Distant])
        {
            distance.Face(LiftedEarth, new(-half, 0, half), new(-half, 0, -half), new(half, 0, -half), new(half, 0, half));
        }
    }

    private static Mesh Make(string name, Action<MeshKit> build)
    {
        var kit = new MeshKit();
        build(kit.Turned(180));
        return kit.ToMesh(name);
    }

    // For minutes this may be all that is there: nobody shall take it for free land, or for a paved yard.
    private static void Foundation(MeshKit kit)
    {
        kit.Box(0.94f, 0.016f, 0.94f, Paints.Soil);
        var plot = kit.At(y: 0.016f);
        for (var side = 0; side < 4; side++)
        {
            Barrier(plot.Turned(side * 90).At(z: -0.44f), side == 0 ? 5 : 7);
        }

        var walls = plot.At(0.07f, 0, 0.06f);
        foreach (var (x, z, width, depth, height) in ((float, float, float, float, float)[])
            [(0, 0.24f, 0.56f, 0.06f, 0.2f), (0.25f, 0, 0.06f, 0.44f, 0.14f), (-0.25f, 0.03f, 0.06f, 0.38f, 0.1f), (0.12f, -0.22f, 0.3f, 0.06f, 0.08f)])
        {
            walls.At(x, 0, z).Box(width, height, depth, Paints.Brick);
        }

        walls.Box(0.5f, 0.02f, 0.44f, Paints.Concrete);
        plot.At(-0.3f, 0, 0.3f).Taper(0.17f, 0.17f, 0.1f, 0.03f, 0.03f, Paints.Sand);
        plot.At(-0.27f, 0, -0.26f).Turned(-35).Digger();
    }

    // White and orange by turns, from the left as far as it goes.
    private static void Barrier(MeshKit kit, int parts)
    {
        const float Length = 0.128f;
        for (var i = 0; i < parts; i++)
        {
            kit.At(((i - 3) * Length)).Box(Length, 0.075f, 0.025f, i % 2 == 0 ? Paints.Orange : Paints.White);
        }
    }

    private static void Frame(MeshKit kit, float height, int level)
    {
        for (var i = 0; i < 6; i++)
        {
            kit.At(((i % 3) - 1) * 0.3f, 0, i < 3 ? -0.28f : 0.28f).Box(0.032f, height, 0.032f, Paints.Red);
        }

        kit.At(y: height - 0.02f).Closed(0.68f, 0.026f, 0.62f, Paints.Concrete);
        if (level % 2 == 0)
        {
            kit.At(0.1f, 0, 0.08f).Box(0.4f, height - 0.02f, 0.34f, 0xD9C7A8);
        }

        kit.At(-0.16f, height * 0.5f, -0.33f).Closed(0.42f, 0.012f, 0.06f, Paints.PaleWood);
    }
}
