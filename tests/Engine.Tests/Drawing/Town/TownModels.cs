using System.Numerics;

namespace Spirefold.Engine.Tests;

/// <summary>A few buildings, trees and cars, made as the game's own are made.</summary>
public static class TownModels
{
    private const uint Pavement = 0xD9D4C7;
    private const uint Stone = 0xC9C3B6;
    private const uint Brick = 0xB5705A;
    private const float BeachWidth = 2.4f;

    public static readonly uint[] Walls = [0xFFF4E0, 0xFFD9A0, 0xF7B7A3, 0xCFE8EF, 0xFDE7B0, 0xE8D5F0];
    public static readonly uint[] Roofs = [0xE2604A, 0x3F8FA8, 0xE08A3C, 0x6C7A89, 0xB5485D];

    public static Mesh House(int variant)
    {
        var (wall, roof) = (Walls[variant % 6], Roofs[variant % 5]);
        var kit = new MeshKit();
        kit.Box(0.86f, 0.025f, 0.86f, Pavement);
        kit.At(0, 0.025f).Ground(0.78f, 0.78f, 0x8CC152, 4);
        kit.At(0.02f, 0.026f, -0.33f).Box(0.1f, 0.004f, 0.2f, Stone);
        var walls = kit.At(0, 0.025f, 0.04f).Box(0.56f, 0.3f, 0.46f, wall);
        walls.Ledge(0, 0.03f, 0.008f, Stone);
        walls.Front.Part(0, 0.12f, 0.36f, 0.88f).Windows(1);
        walls.Front.Part(0.64f, 0.12f, 0.36f, 0.88f).Windows(1);
        walls.Front.Door(Roofs[(variant + 3) % 5], x: 0.02f);
        walls.Left.Above(0.03f).Windows(2);
        walls.Right.Above(0.03f).Windows(2);
        walls.Back.Above(0.03f).Windows(3);
        walls.Gable(0.23f, roof, frontToBack: variant % 3 == 0);
        kit.At(0.15f, 0.36f, 0.13f).Chimney(0.22f, Brick);
        foreach (var x in (float[])[-0.3f, 0.27f])
        {
            kit.At(x, 0.02f, -0.3f).Ball(0.055f, 0x5FA544, 0.3f, variant);
        }

        return kit.ToMesh($"House {variant}");
    }

    public static Mesh Shop(int variant)
    {
        var color = Roofs[variant % 5];
        var kit = new MeshKit();
        kit.Box(0.9f, 0.025f, 0.9f, Pavement);
        var walls = kit.At(0, 0.025f, 0.06f).Box(0.74f, 0.3f, 0.6f, Walls[(variant + 1) % 6]);
        walls.Front.Below(0.2f).Windows(3, 1, new WindowStyle { Width = 0.78f, Height = 0.72f, HasSill = false, LitOfTen = 3 });
        walls.Front.Awning(0.23f, color);
        walls.Front.Panel(0, 0.24f, 0.4f, 0.055f, 0.02f, color);
        walls.Left.Windows(2);
        walls.Right.Windows(2);
        walls.Back.Door(color);
        walls.Parapet(0.05f, 0xFFFFFF, 0xE4E0D6);
        walls.Top.At(0.18f, 0, 0.1f).Box(0.16f, 0.07f, 0.12f, Stone, 0.01f);
        walls.Top.At(-0.2f, 0, 0.12f).Cylinder(0.04f, 0.09f, 0x9AA5AD, 8);
        kit.At(-0.36f, 0.025f, -0.36f).Cylinder(0.035f, 0.04f, Brick, 8);
        kit.At(-0.36f, 0.05f, -0.36f).Ball(0.045f, 0x5FA544, 0.3f, 2);
        return kit.ToMesh($"Shop {variant}");
    }

    public static Mesh Tower(int variant)
    {
        var floors = 5 + (variant % 4 * 2);
        var wall = Walls[(variant + 4) % 6];
        var kit = new MeshKit();
        kit.Box(0.92f, 0.025f, 0.92f, Pavement);
        var lobby = kit.At(0, 0.025f).Box(0.74f, 0.2f, 0.74f, Stone);
        lobby.Sides(s => s.Windows(3, 1, new WindowStyle { Width = 0.76f, Height = 0.76f, Border = 0, HasSill = false, LitOfTen = 4 }));
        var body = lobby.Top.Box(0.66f, floors * 0.17f, 0.66f, wall);
        body.Sides(s => s.Windows(4, floors, new WindowStyle { Width = 0.56f, Height = 0.6f, Border = 0, HasSill = false }));
        for (var floor = 0; floor <= floors; floor += 2)
        {
            body.Ledge(floor * 0.17f, 0.016f, 0.012f, 0xFFFFFF);
        }

        body.Parapet(0.06f, 0xFFFFFF, 0xDAD6CC);
        body.Top.At(0.12f, 0, 0.1f).Box(0.24f, 0.12f, 0.2f, Stone, 0.015f);
        body.Top.At(-0.18f, 0, -0.1f).Box(0.12f, 0.06f, 0.12f, 0x9AA5AD, 0.01f);
        return kit.ToMesh($"Tower {variant}");
    }

    public static Mesh Tree(int variant)
    {
        var leaves = Paint.Rgb(((uint[])[0x5FA544, 0x4E9A4A, 0x79B84B, 0xE7A93C])[variant % 4]).Swaying();
        var kit = new MeshKit();
        kit.Cylinder(0.022f, 0.16f, 0x8A6242, 5, 0.015f);
        kit.At(0, 0.11f).Ball(0.13f, leaves, 0.35f, variant, fine: true);
        kit.At(0.05f, 0.24f, 0.03f).Scaled(1, 0.9f, 1).Ball(0.09f, leaves.Times(1.1f), 0.35f, variant + 9);
        return kit.ToMesh($"Tree {variant}");
    }

    public static Mesh Car(int variant)
    {
        var paint = Paint.Rgb(((uint[])[0xE2604A, 0x3F8FA8, 0xF5B83D, 0xFFFFFF, 0x6C7A89])[variant % 5]).Glossy(0.25f);
        var kit = new MeshKit();
        foreach (var (x, z) in ((float, float)[])[(-0.05f, 0.07f), (0.05f, 0.07f), (-0.05f, -0.07f), (0.05f, -0.07f)])
        {
            kit.At(x, 0.022f, z).Tilted(0, 0, 90).At(y: -0.008f).Cylinder(0.022f, 0.016f, 0x33363C, 8);
        }

        kit.At(0, 0.02f).Box(0.11f, 0.045f, 0.23f, paint, 0.012f);
        kit.At(0, 0.065f, -0.01f).Taper(0.1f, 0.13f, 0.038f, 0.08f, 0.09f, Paint.Glass, paint);
        kit.At(0, 0.035f, 0.116f).Ground(0.001f, 0.001f, paint);
        return kit.ToMesh($"Car {variant}");
    }

    /// <summary>Someone who walks.</summary>
    public static SceneObject Citizen(Material material)
    {
        var figure = new FigureKit("Citizen");
        figure.Joint("body", 0, 0.055f, 0).Box(0.036f, 0.05f, 0.024f, 0xE08A3C, 0.005f);
        figure.Joint("body/head", 0, 0.107f, 0).Ball(0.017f, 0xF1C7A0, 0, 0, fine: true);
        foreach (var side in (int[])[-1, 1])
        {
            var name = side < 0 ? "left" : "right";
            figure.Joint($"body/{name} arm", side * 0.023f, 0.1f, 0).At(0, -0.042f).Box(0.01f, 0.044f, 0.012f, 0xF1C7A0);
            figure.Joint($"{name} leg", side * 0.01f, 0.055f, 0).At(0, -0.055f).Box(0.014f, 0.055f, 0.016f, 0x35506B);
        }

        var walk = new AnimationClip("walk") { Loops = true }
            .Animate("body", AnimatedValue.Y, Curve.Through((0, 0), (0.2f, 0.004f), (0.4f, 0), (0.6f, 0.004f), (0.8f, 0)));
        foreach (var (limb, reach) in ((string, float)[])[("left leg", 35), ("right leg", -35), ("body/left arm", -30), ("body/right arm", 30)])
        {
            walk.Animate(limb, AnimatedValue.Pitch, Curve.Through((0, reach), (0.4f, -reach), (0.8f, reach)));
        }

        var controller = new AnimationController("Citizen");
        controller.State("walk", walk);
        var citizen = figure.Build(material);
        citizen.Add<Animator>().Controller = controller;
        return citizen;
    }

    /// <summary>One tile of street that runs along z, its corner at the origin.</summary>
    public static Mesh Street(bool isCrossing)
    {
        var kit = new MeshKit();
        kit.At(0.5f, 0.004f, 0.5f).Ground(1, 1, 0x5B6472, isCrossing ? 1 : 4);
        foreach (var side in (float[])[0.06f, 0.94f])
        {
            if (isCrossing)
            {
                kit.At(side, 0, 0.06f).Box(0.12f, 0.022f, 0.12f, Pavement);
                kit.At(side, 0, 0.94f).Box(0.12f, 0.022f, 0.12f, Pavement);
                continue;
            }

            kit.At(side, 0, 0.5f).Box(0.12f, 0.022f, 1, Pavement);
            // The street goes on, and so does the shade of its kerb.
            kit.Unseen.At(side, 0, 0.5f).Box(0.12f, 0.022f, 3, Pavement);
        }

        if (!isCrossing)
        {
            kit.At(0.5f, 0.006f, 0.25f).Ground(0.025f, 0.22f, 0xF4F1E8);
            kit.At(0.5f, 0.006f, 0.75f).Ground(0.025f, 0.22f, 0xF4F1E8);
        }

        return kit.ToMesh("Street");
    }

    public static Mesh Lawn()
    {
        var kit = new MeshKit();
        kit.At(0.5f, 0, 0.5f).Ground(1, 1, Paint.Profile(0x8CC152));
        return kit.ToMesh("Lawn");
    }

    /// <summary>Grass for the town, a beach around it that slopes into the sea.</summary>
    public static Mesh Island(float size)
    {
        var kit = new MeshKit();
        Vector2[] Outline(float reach, float radius) => MeshKit.RoundedOutline(size + (2 * reach), size + (2 * reach), radius);
        kit.At(0, -0.3f).Slope(0.16f, 0xD9C08C, null, Outline(BeachWidth + 0.5f, 2.7f), Outline(BeachWidth, 2.2f));
        kit.At(0, -0.14f).Slope(0.1f, 0xEBD9A8, 0xEFDFB2, Outline(BeachWidth, 2.2f), Outline(BeachWidth - 0.6f, 1.7f));
        kit.At(0, -0.05f).Slope(0.045f, 0x7DB247, 0x8CC152, Outline(0.26f, 0.4f), Outline(0.2f, 0.35f));
        return kit.ToMesh("Island");
    }

    public static Mesh Water(float size) =>
        Sea.Around(size + (2 * BeachWidth) + 0.4f, size + (2 * BeachWidth) + 0.4f, 2.4f, Color.Rgb(0x8FE3E0), Color.Rgb(0x3FB0CF));
}
