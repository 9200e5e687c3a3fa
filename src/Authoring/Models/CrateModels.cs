using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>What the store hands over the counter. The front looks towards -z; the lid is a model of its own, so that it can open.</summary>
internal static class CrateModels
{
    private const float LidHeight = 0.36f;
    private const float HalfDepth = 0.25f;

    private const float Width = 0.66f;

    private static readonly Material Lit = MakeMaterial();

    /// <summary>By the pack of the game data. Dearer ones are larger.</summary>
    private static readonly Dictionary<string, Crate> All = new()
    {
        ["pack_daily"] = new(0.8f, 0xDB5442, 0xB94030, 0xFFDD7E, HasBow: true),
        ["pack_wood"] = new(0.86f, 0xC08A58, 0x9A6A42, 0x6E7C88),
        ["pack_silver"] = new(0.97f, 0x9DB4C6, 0x7E98AC, 0xEFF5F8),
        ["pack_gold"] = new(1.1f, 0xEBA22C, 0xC47C1E, 0xFFE9A6, HasGem: true),
        ["pack_street"] = new(0.86f, 0xD98A6A, 0xA4604A, 0xF3E3C8),
        ["pack_quarter"] = new(0.97f, 0x6FA84A, 0x4C7C34, 0xF1E7B0),
        ["pack_skyline"] = new(1.1f, 0x4E8FC4, 0x346A98, 0xDCEBF6, HasGem: true),
    };

    /// <summary>All that stands in the store, by the ids of packs, and of entries that are no packs.</summary>
    public static void AddTo(BundleWriter bundle)
    {
        foreach (var (kind, crate) in All)
        {
            var (body, lid) = (Body(kind), Lid(kind));
            foreach (var pack in Loot.SizesOf(kind))
            {
                Add(pack, body, lid, crate.Size);
            }
        }

        foreach (var (name, size) in new[] { "handful", "bag", "purse" }.Index().Select(static n => (n.Item, n.Index)))
        {
            Add($"store_coins_{name}", Coins(size));
        }

        foreach (var (price, size) in new[] { "00099", "00499", "00999", "01999", "04999", "09999" }.Index().Select(static p => (p.Item, p.Index)))
        {
            Add($"store_cash_{price}", Gems(size + 1));
        }

        bundle.Add(Template.Author(() => Show(new SceneObject("CrateCard"), Card())));

        void Add(string id, Mesh body, Mesh? lid = null, float size = 1) => bundle.Add(Template.Author(() =>
        {
            var root = new SceneObject($"Crate_{id}");
            Show(new SceneObject("Body", root), body);
            if (lid is not null)
            {
                Show(new SceneObject("Lid", root), lid).Transform.LocalPosition = new Vector3(0, LidHeight, HalfDepth) * size;
            }

            return root;
        }));
    }

    private static SceneObject Show(SceneObject part, Mesh mesh)
    {
        part.Add<MeshFilter>().Mesh = mesh;
        part.Add<MeshRenderer>().SharedMaterial = Lit;
        return part;
    }

    private static Material MakeMaterial()
    {
        var material = new Material(Shader.Lit, "Wares");
        material.EnableKeyword("_VARIANT_UI");
        return material;
    }

    private static Mesh Body(string kind) => Make($"Crate_{kind}", All[kind], static (kit, crate) =>
    {
        const float Wall = 0.03f;
        var depth = HalfDepth * 2;
        var height = LidHeight - 0.02f;

        // Four walls and a floor: one looks into it.
        foreach (var (x, z, width, deep) in ((float, float, float, float)[])[(0, -HalfDepth, Width, Wall), (0, HalfDepth, Width, Wall), (-Width / 2, 0, Wall, depth), (Width / 2, 0, Wall, depth)])
        {
            kit.At(x, 0.02f, z).Closed(width, height - 0.02f, deep, crate.Paint);
        }

        kit.At(y: 0.05f).Closed(Width - 0.02f, 0.02f, depth - 0.02f, crate.Dark);
        for (var i = 1; i < 4; i++)
        {
            kit.At(0, (i * height / 4) + 0.01f, -HalfDepth - 0.016f).Closed(Width - 0.04f, 0.008f, 0.004f, crate.Dark);
        }

        foreach (var x in (float[])[-1, 1])
        {
            foreach (var z in (float[])[-1, 1])
            {
                kit.At(x * Width / 2, 0, z * HalfDepth).Closed(0.075f, height + 0.01f, 0.075f, crate.Trim);
            }
        }

        foreach (var z in (float[])[-1, 1])
        {
            kit.At(0, 0, z * HalfDepth).Closed(Width, 0.05f, 0.05f, crate.Trim);
        }

        if (crate.HasBow)
        {
            kit.At(0, 0, -HalfDepth - 0.012f).Closed(0.1f, height, 0.03f, crate.Trim);
            kit.At((Width / 2) + 0.012f).Closed(0.03f, height, 0.1f, crate.Trim);
        }
    });

    /// <summary>It turns around its back edge.</summary>
    private static Mesh Lid(string kind) => Make($"CrateLid_{kind}", All[kind], static (hinge, crate) =>
    {
        var kit = hinge.At(z: -HalfDepth);
        var (width, depth) = (Width + 0.05f, (HalfDepth * 2) + 0.06f);
        kit.Closed(width, 0.05f, depth, crate.Trim);
        kit.At(y: -0.004f).Closed(width - 0.1f, 0.01f, depth - 0.1f, crate.Dark);

        // Bands and boards side by side: a band that stood out would flicker from afar.
        (float From, float To, Paint Paint)[] parts = crate.HasBow
            ? [(-0.33f, -0.055f, crate.Paint), (-0.055f, 0.055f, crate.Trim), (0.055f, 0.33f, crate.Paint)]
            : [(-0.33f, -0.23f, crate.Paint), (-0.23f, -0.16f, crate.Trim), (-0.16f, 0.16f, crate.Paint), (0.16f, 0.23f, crate.Trim), (0.23f, 0.33f, crate.Paint)];
        foreach (var (from, to, paint) in parts)
        {
            Arch(kit.At((from + to) / 2, 0.05f), to - from, depth - 0.04f, paint);
        }

        if (crate.HasBow)
        {
            foreach (var yaw in (float[])[55, 125, 235, 305])
            {
                kit.At(y: 0.2f).Turned(yaw).At(z: -0.1f).Tilted(-26).Scaled(0.75f, 0.5f, 1.2f).Ball(0.09f, crate.Trim);
            }

            kit.At(y: 0.2f).Ball(0.045f, crate.Trim.Times(0.9f));
            return;
        }

        var latch = kit.At(0, -0.07f, -depth / 2);
        latch.Closed(0.12f, 0.13f, 0.04f, crate.Trim.Times(0.94f));
        if (crate.HasGem)
        {
            latch.At(0, 0.065f, -0.02f).Tilted(-90).Lathe(Paint.Rgb(0x58C4F2).Glossy(0.5f), 6, null, (0.042f, 0), (0.026f, 0.03f), (0, 0.034f));
        }
        else
        {
            latch.At(0, 0.045f, -0.022f).Closed(0.026f, 0.045f, 0.008f, Paints.Dark);
        }
    });

    /// <summary>A closed card, as it lies in a crate.</summary>
    private static Mesh Card()
    {
        var kit = new MeshKit();
        kit.Closed(0.3f, 0.42f, 0.012f, Paints.White);
        kit.At(0, 0.02f, -0.008f).Closed(0.26f, 0.38f, 0.004f, 0x3F8FA8);
        Emblem(kit.At(0, 0.21f, -0.012f));
        return kit.ToMesh("Card", onGround: false);

        static void Emblem(MeshKit at)
        {
            at.At(y: -0.05f).Closed(0.09f, 0.07f, 0.003f, 0xD6EEF4);
            at.Face(0xD6EEF4, [new(-0.065f, 0.015f, -0.002f), new(0, 0.075f, -0.002f), new(0.065f, 0.015f, -0.002f)]);
        }
    }

    /// <summary>Cut gems, more with each size.</summary>
    private static Mesh Gems(int count)
    {
        var kit = new MeshKit();
        (float X, float Y, float Z, float Turn)[] places = [(0.02f, 0, -0.1f, 10), (0.15f, 0, 0.1f, 40), (-0.13f, 0, 0.06f, 70), (0.02f, 0.16f, 0.02f, 35), (0.02f, 0, 0.24f, 20), (-0.08f, 0.14f, -0.06f, 80)];
        foreach (var (x, y, z, turn) in places.Take(count))
        {
            kit.At(x, y, z).Turned(turn).Lathe(Paint.Rgb(0x4FB9EE).Glossy(0.45f), 6, Paint.Rgb(0xBDEBFF).Glossy(0.3f), (0.005f, 0), (0.12f, 0.12f), (0.075f, 0.18f));
        }

        return kit.ToMesh($"Gems{count}");
    }

    /// <summary>Coins in a heap, more with each size.</summary>
    private static Mesh Coins(int size)
    {
        var kit = new MeshKit();
        var (towers, chance) = (size switch { 0 => 3, 1 => 6, _ => 11 }, new Random(5));
        for (var i = 0; i < towers; i++)
        {
            var angle = i * 2.4f;
            var radius = i == 0 ? 0 : 0.12f + (0.028f * i);
            var (x, z) = (MathF.Cos(angle) * radius, MathF.Sin(angle) * radius);
            var count = Math.Max(1, (size == 0 ? 4 : size == 1 ? 7 : 10) - i + chance.Next(2));
            for (var coin = 0; coin < count; coin++)
            {
                var place = kit.At(x + ((chance.NextSingle() - 0.5f) * 0.02f), coin * 0.036f, z + ((chance.NextSingle() - 0.5f) * 0.02f));
                place.Cylinder(0.085f, 0.034f, Paint.Rgb(coin % 2 == 0 ? 0xF2B02Eu : 0xE59E22u).Glossy(0.25f), 14, null, Paint.Rgb(0xFFD767).Glossy(0.3f));
                if (coin == count - 1)
                {
                    place.At(y: 0.034f).Cylinder(0.052f, 0.004f, Paint.Rgb(0xEFAE33), 14);
                }
            }
        }

        return kit.ToMesh($"Coins{size}");
    }

    private static void Arch(MeshKit kit, float width, float depth, Paint paint)
    {
        kit.Taper(width, depth, 0.06f, width, depth * 0.86f, paint);
        kit.At(y: 0.06f).Taper(width, depth * 0.86f, 0.05f, width, depth * 0.52f, paint.Times(1.04f), paint.Times(1.07f));
    }

    private static Mesh Make(string name, Crate crate, Action<MeshKit, Crate> build)
    {
        var kit = new MeshKit();
        build(kit.Scaled(crate.Size), crate);
        return kit.ToMesh(name);
    }

    /// <param name="Size">Of all of it.</param>
    /// <param name="Paint">Of its boards.</param>
    /// <param name="Dark">Of the gaps between them, and inside.</param>
    /// <param name="Trim">Of its corners and bands.</param>
    /// <param name="HasBow">Tied up as a gift.</param>
    /// <param name="HasGem">On its lock.</param>
    internal sealed record Crate(float Size, Paint Paint, Paint Dark, Paint Trim, bool HasBow = false, bool HasGem = false);
}
