using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>The animals of parks and wilderness: jointed figures that look towards +z, and how they move.</summary>
internal static class Animals
{
    private static readonly Paint Mane = 0x3A2A22;

    public static IReadOnlyDictionary<string, Func<Material, SceneObject>> All { get; } = new Dictionary<string, Func<Material, SceneObject>>
    {
        ["critter_fox"] = m => Walker(m, "critter_fox", 0.15f, 0.055f, 0xE5803A, Fox),
        ["critter_deer"] = m => Walker(m, "critter_deer", 0.17f, 0.095f, 0xB9804F, Deer),
        ["critter_horse"] = m => Walker(m, "critter_horse", 0.2f, 0.1f, 0x8E5C3C, Horse),
        ["critter_rabbit"] = m => Walker(m, "critter_rabbit", 0.09f, 0.03f, 0xD9CFC2, Rabbit),
        ["critter_cat"] = m => Walker(m, "critter_cat", 0.11f, 0.042f, 0x6C7078, Cat),
        ["critter_bear"] = m => Walker(m, "critter_bear", 0.2f, 0.06f, 0x7A5238, Bear),
        ["critter_dove"] = m => Bird(m, "critter_dove", 0.1f, 0xFFFFFF, 0xE8ECF0, Paints.Orange),
        ["critter_duck"] = m => Bird(m, "critter_duck", 0.12f, 0x8A6A4C, 0x3F7F5C, Paints.Yellow),
        ["critter_parrot"] = m => Bird(m, "critter_parrot", 0.12f, 0xE2483A, 0x3F8FC0, Paints.Yellow),
    };

    /// <summary>Each movement has a trigger of its own name.</summary>
    public static AnimationController Movements { get; } = MakeMovements();

    private static SceneObject Walker(Material material, string name, float length, float legs, Paint fur, Action<Func<string, MeshKit>, float, Paint> dress)
    {
        var figure = new FigureKit(name);
        var places = new Dictionary<string, MeshKit>();
        MeshKit Joint(string path, float x, float y, float z) => places[path[(path.LastIndexOf('/') + 1)..]] = figure.Joint(path, x, y, z);

        var (width, height) = (length * 0.36f, length * 0.38f);
        Joint("gameRoot", 0, 0, 0);
        Joint("gameRoot/body", 0, legs, 0).At(z: -length * 0.04f).Box(width, height, length * 0.8f, fur, length * 0.05f);
        foreach (var (leg, x, z) in ((string, float, float)[])[("frontLeft", -1, 1), ("frontRight", 1, 1), ("backLeft", -1, -1), ("backRight", 1, -1)])
        {
            Joint($"gameRoot/{leg}", x * width * 0.32f, legs * 1.1f, (z * length * 0.28f) - (length * 0.04f)).At(y: -legs * 1.1f).Box(length * 0.09f, legs * 1.15f, length * 0.1f, fur.Times(0.82f));
        }

        Joint("gameRoot/body/head", 0, legs + (height * 0.86f), length * 0.38f);
        Joint("gameRoot/body/tail", 0, legs + (height * 0.8f), -length * 0.42f);
        dress(place => places[place], length, fur);
        return figure.Build(material);
    }

    private static void Skull(MeshKit head, float size, Paint fur, Paint snout)
    {
        head.At(y: -size * 0.3f).Box(size, size * 0.85f, size * 0.9f, fur, size * 0.12f);
        head.At(0, -size * 0.28f, size * 0.6f).Box(size * 0.5f, size * 0.36f, size * 0.45f, snout);
        head.At(0, -size * 0.06f, size * 0.82f).Box(size * 0.2f, size * 0.14f, size * 0.04f, Paints.Dark);
        foreach (var x in (ReadOnlySpan<float>)[-0.28f, 0.28f])
        {
            head.At(x * size, size * 0.12f, size * 0.45f).Box(size * 0.12f, size * 0.16f, size * 0.02f, Paints.Dark);
        }
    }

    private static void Ears(MeshKit head, float size, float height, Paint fur)
    {
        foreach (var x in (ReadOnlySpan<float>)[-0.3f, 0.3f])
        {
            head.At(x * size, size * 0.5f, -size * 0.05f).Lathe(fur, 4, null, (size * 0.17f, 0), (0, height));
        }
    }

    private static void Fox(Func<string, MeshKit> at, float length, Paint fur)
    {
        var size = length * 0.36f;
        Skull(at("head"), size, fur, Paints.White);
        Ears(at("head"), size, size * 0.5f, 0x4A3428);
        at("body").At(0, length * 0.02f, length * 0.32f).Box(length * 0.2f, length * 0.2f, length * 0.06f, Paints.White);
        at("tail").Tilted(-60).Lathe(fur, 6, null, (length * 0.05f, 0), (length * 0.1f, length * 0.22f), (length * 0.07f, length * 0.34f));
        at("tail").Tilted(-60).At(y: length * 0.34f).Lathe(Paints.White, 6, null, (length * 0.07f, 0), (0, length * 0.14f));
    }

    private static void Deer(Func<string, MeshKit> at, float length, Paint fur)
    {
        var neck = at("head");
        neck.At(y: -length * 0.14f).Tilted(18).Box(length * 0.14f, length * 0.34f, length * 0.15f, fur);
        var head = neck.At(0, length * 0.22f, length * 0.06f);
        Skull(head, length * 0.22f, fur, fur.Times(1.15f));
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            Vector3 foot = new(side * length * 0.05f, length * 0.1f, 0), fork = new(side * length * 0.14f, length * 0.26f, -length * 0.04f);
            head.Beam(foot, fork, length * 0.03f, Paints.PaleWood);
            head.Beam(fork, fork + new Vector3(side * length * 0.02f, length * 0.14f, length * 0.05f), length * 0.024f, Paints.PaleWood);
            head.Beam(fork, fork + new Vector3(side * length * 0.1f, length * 0.05f, 0), length * 0.024f, Paints.PaleWood);
        }

        at("tail").Tilted(-40).Box(length * 0.07f, length * 0.1f, length * 0.05f, Paints.White);
    }

    private static void Horse(Func<string, MeshKit> at, float length, Paint fur)
    {
        var neck = at("head");
        neck.At(0, -length * 0.16f, -length * 0.02f).Tilted(20).Box(length * 0.15f, length * 0.46f, length * 0.17f, fur);
        neck.At(0, -length * 0.04f, -length * 0.1f).Tilted(20).Box(length * 0.05f, length * 0.4f, length * 0.06f, Mane);
        var head = neck.At(0, length * 0.27f, length * 0.14f);
        head.At(y: -length * 0.07f).Tilted(24).Box(length * 0.15f, length * 0.16f, length * 0.3f, fur, length * 0.02f);
        head.At(0, -length * 0.12f, length * 0.14f).Box(length * 0.13f, length * 0.12f, length * 0.08f, Paints.White);
        foreach (var x in (ReadOnlySpan<float>)[-0.076f, 0.076f])
        {
            head.At(x * length, length * 0.01f, length * 0.02f).Box(length * 0.008f, length * 0.04f, length * 0.035f, Paints.Dark);
        }

        Ears(head.At(0, length * 0.01f, -length * 0.08f), length * 0.15f, length * 0.09f, fur);
        at("tail").Tilted(-155).Box(length * 0.07f, length * 0.32f, length * 0.07f, Mane);
        at("body").At(0, length * 0.34f, -length * 0.02f).Closed(length * 0.3f, length * 0.05f, length * 0.24f, Paints.Red);
    }

    private static void Rabbit(Func<string, MeshKit> at, float length, Paint fur)
    {
        var size = length * 0.42f;
        Skull(at("head"), size, fur, Paints.White);
        foreach (var x in (ReadOnlySpan<float>)[-0.22f, 0.22f])
        {
            at("head").At(x * size, size * 0.5f, -size * 0.1f).Tilted(-12).Box(size * 0.22f, size * 0.95f, size * 0.12f, fur);
        }

        at("tail").At(y: -length * 0.06f).Ball(length * 0.1f, Paints.White);
    }

    private static void Cat(Func<string, MeshKit> at, float length, Paint fur)
    {
        var size = length * 0.38f;
        Skull(at("head"), size, fur, Paints.White);
        Ears(at("head"), size, size * 0.34f, fur);
        at("tail").Tilted(-20).Box(length * 0.07f, length * 0.42f, length * 0.07f, fur.Times(0.85f));
    }

    private static void Bear(Func<string, MeshKit> at, float length, Paint fur)
    {
        var size = length * 0.4f;
        Skull(at("head"), size, fur, 0xC9A27C);
        foreach (var x in (ReadOnlySpan<float>)[-0.38f, 0.38f])
        {
            at("head").At(x * size, size * 0.42f).Ball(size * 0.16f, fur);
        }

        at("tail").At(y: -length * 0.04f).Ball(length * 0.05f, fur);
    }

    private static SceneObject Bird(Material material, string name, float length, Paint body, Paint wings, Paint beak)
    {
        var figure = new FigureKit(name);
        figure.Joint("gameRoot", 0, 0, 0);
        var trunk = figure.Joint("gameRoot/body", 0, length * 0.2f, 0);
        trunk.Scaled(0.8f, 0.8f, 1.3f).Ball(length * 0.3f, body, fine: true);
        trunk.At(0, length * 0.2f, -length * 0.34f).Tilted(-70).Taper(length * 0.1f, length * 0.06f, length * 0.3f, length * 0.26f, length * 0.03f, wings);
        foreach (var x in (ReadOnlySpan<float>)[-0.1f, 0.1f])
        {
            trunk.At(x * length, -length * 0.2f).Box(length * 0.05f, length * 0.24f, length * 0.05f, beak);
        }

        var head = figure.Joint("gameRoot/body/head", 0, length * 0.58f, length * 0.26f);
        head.At(y: -length * 0.1f).Ball(length * 0.2f, name == "critter_duck" ? wings : body, fine: true);
        head.At(0, length * 0.06f, length * 0.18f).Tilted(90).Lathe(beak, 4, null, (length * 0.07f, 0), (0, length * 0.16f));
        foreach (var x in (ReadOnlySpan<float>)[-0.15f, 0.15f])
        {
            head.At(x * length, length * 0.12f, length * 0.1f).Ball(length * 0.03f, Paints.Dark);
        }

        foreach (var (side, wing) in ((float, string)[])[(-1, "wingLeft"), (1, "wingRight")])
        {
            var place = figure.Joint($"gameRoot/body/{wing}", side * length * 0.2f, length * 0.5f, 0);
            place.At(side * length * 0.03f, -length * 0.26f, -length * 0.04f).Closed(length * 0.05f, length * 0.3f, length * 0.46f, wings);
        }

        return figure.Build(material);
    }

    private static AnimationController MakeMovements()
    {
        var idle = new AnimationClip("idle") { Loops = true }
            .Animate("gameRoot/body/head", AnimatedValue.Pitch, Curve.Through((0, 0), (0.8f, 22), (1.3f, 22), (1.8f, 0), (2.6f, 0)))
            .Animate("gameRoot/body/tail", AnimatedValue.Yaw, Curve.Through((0, -16), (0.65f, 16), (1.3f, -16), (1.95f, 16), (2.6f, -16)));
        var look = new AnimationClip("look") { Loops = true }
            .Animate("gameRoot/body/head", AnimatedValue.Yaw, Curve.Through((0, 0), (0.5f, 32), (1, 32), (1.5f, -32), (2, -32), (2.4f, 0)));
        var hop = new AnimationClip("hop") { Loops = true }
            .Animate("gameRoot/body", AnimatedValue.Pitch, Curve.Through((0, -12), (0.2f, 10), (0.4f, -12)))
            .Animate("gameRoot", AnimatedValue.Y, Curve.Through((0, 0), (0.2f, 0.03f), (0.4f, 0)));
        Curve Swing(float angle) => Curve.Through((0, angle), (0.22f, -angle), (0.44f, angle));
        var walk = new AnimationClip("walk") { Loops = true }
            .Animate("gameRoot/frontLeft", AnimatedValue.Pitch, Swing(28))
            .Animate("gameRoot/backRight", AnimatedValue.Pitch, Swing(28))
            .Animate("gameRoot/frontRight", AnimatedValue.Pitch, Swing(-28))
            .Animate("gameRoot/backLeft", AnimatedValue.Pitch, Swing(-28))
            .Animate("gameRoot/body", AnimatedValue.Y, Curve.Through((0, 0), (0.11f, 0.004f), (0.22f, 0), (0.33f, 0.004f), (0.44f, 0)));
        var fly = new AnimationClip("fly") { Loops = true }
            .Animate("gameRoot/body/wingLeft", AnimatedValue.Roll, Curve.Through((0, -130), (0.1f, -60), (0.2f, -130)))
            .Animate("gameRoot/body/wingRight", AnimatedValue.Roll, Curve.Through((0, 130), (0.1f, 60), (0.2f, 130)));

        var movements = new AnimationController("Critter");
        foreach (var clip in (AnimationClip[])[idle, walk, hop, look, fly])
        {
            movements.Trigger(clip.Name).State(clip.Name, clip, 1, new RandomSpeedBehavior());
            movements.GoFromAny(clip.Name).If(clip.Name).Over(0.12f);
        }

        return movements;
    }
}
