using System.Numerics;
using Spirefold.Authoring.Board;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>Templates of all that moves through the city. Each can be tapped.</summary>
internal static class Inhabitants
{
    /// <summary>Larger than true beside the houses, so that they are seen.</summary>
    private const float FigureScale = 1.35f;

    /// <summary>Fingers are broader than people.</summary>
    private const float SmallestTarget = 0.3f;

    private static readonly Material Lit = new(Shader.Lit, "Models");
    private static readonly Mesh Coins = VehicleModels.Coins();

    // Of cars and shirts.
    private static readonly Color[] Bright = [.. ((uint[])[0xE2604A, 0xF2B736, 0x3F8FC0, 0x35A79C, 0xF4F1E8, 0x7B6FC4, 0xEE8FA6, 0x6FA548]).Select(static c => Color.Rgb(c))];

    // Scarves of heroes who have risen, to be seen on shirts of most colours.
    private static readonly Material[] Ranks = [.. ((uint[])[0xC67B43, 0x2FB5A8, 0xF7BE33, 0x8E55D6]).Select(static color =>
    {
        var material = new Material(Shader.Lit, "Models") { Color = Color.Rgb(color) };
        material.Values.SetFloat(ShaderProperty.Id("_OverrideStrength"), 1);
        return material;
    })];

    private static readonly ColorProfile CarPaint = new()
    {
        Name = "CarPaint",
        Palette = new SingleColorPalette { Name = "CarColors", Colors = Bright },
    };

    public static SceneObject Car(string name, Mesh body) => Template.Author(() =>
    {
        var root = new SceneObject(name);
        var view = root.Add<CarViewModel>();
        (view.Paint, view.Body) = (CarPaint, [Show(new SceneObject("Body", root), body, Lit)]);
        view.Coins = new SceneObject("Coins", root) { Active = false };
        view.Coins.Transform.LocalPosition = new Vector3(0, body.Bounds.Max.Y, 0);
        Show(view.Coins, Coins, Lit);
        view.Sparkles = BoardEffects.Sparkle.Instantiate(root).GetBelow<ParticleSystem>(includeInactive: true);
        view.Sparkles!.SceneObject.Active = false;
        MakeTappable(root, body.Bounds.Size);
        return root;
    });

    public static SceneObject Person(Person person) => Template.Author(() =>
    {
        var (root, figure) = Wrap(People.Build(person, Lit));
        var view = root.Add<CitizenViewModel>();
        view.Movements = figure.Add<Animator>();
        view.Movements.Controller = People.Movements;
        view.Head = figure.Find("gameRoot/body/head")!.Transform;
        view.Shirts = Bright;
        MakeTappable(root, new Vector3(0.1f, 0.3f, 0.1f));
        return root;
    });

    /// <summary>A hero at each of his levels.</summary>
    public static IEnumerable<SceneObject> Hero(Person person)
    {
        var beginner = Person(person);
        return Ranks.Select((rank, i) => Template.Author(() =>
        {
            var risen = beginner.Instantiate();
            risen.Name = Heroes.IdAt(person.Name, i + 2);
            risen.GetBelow<JointedRenderer>(includeInactive: true)!.SharedMaterial = rank;
            return risen;
        })).Prepend(beginner);
    }

    /// <summary>Somebody who is shown on screens only.</summary>
    public static SceneObject Figure(Person person) => Template.Author(() =>
    {
        var figure = People.Build(person, Lit);
        figure.Add<Animator>().Controller = People.Movements;
        return figure;
    });

    /// <summary>Those who are only out for a walk; all of one piece, since there are many of them.</summary>
    public static SceneObject[] PassersBy() => [.. Enumerable.Range(0, 8).Select(static i => Template.Author(() =>
    {
        var kit = new MeshKit();
        Figures.Strolling(kit.At(y: RoadModels.Rise).Turned(180).Scaled(1.18f), i);
        var root = new SceneObject($"PasserBy{i}");
        Show(root, kit.ToMesh(root.Name, onGround: false), Lit);
        return root;
    }))];

    public static SceneObject Animal(Func<Material, SceneObject> build) => Template.Author(() =>
    {
        var (root, figure) = Wrap(build(Lit));
        var animal = root.Add<Animal>();
        animal.Movements = figure.Add<Animator>();
        animal.Movements.Controller = Animals.Movements;
        MakeTappable(root, new Vector3(0.15f, 0.25f, 0.15f));
        return root;
    });

    public static SceneObject Balloon(string name) => Template.Author(() =>
    {
        var root = new SceneObject(name);
        var cloth = new Material(Shader.Lit, "Balloon");
        cloth.EnableKeyword("BALLOON");
        var balloon = root.Add<HotAirBalloon>();
        balloon.Envelope = Show(new SceneObject("Balloon", root), BalloonModels.Envelope(), cloth);
        balloon.Basket = new SceneObject("Basket", root);
        Show(balloon.Basket, BalloonModels.Basket(), Lit);
        balloon.Glider = Show(new SceneObject("Glider", root) { Active = false }, BalloonModels.Wings(), cloth);
        Show(new SceneObject("Pilot", balloon.Glider.SceneObject), BalloonModels.Pilot(), Lit);
        (balloon.TapEffect, balloon.BurstEffect) = (BoardEffects.Tap, BoardEffects.Confetti);
        MakeTappable(root, new Vector3(0.8f, 1.3f, 0.8f));
        return root;
    });

    /// <summary>Its own object is moved by the game, the figure below it by its clips.</summary>
    private static (SceneObject Root, SceneObject Figure) Wrap(SceneObject figure)
    {
        var root = new SceneObject(figure.Name);
        figure.Name = "Figure";
        figure.Transform.SetParent(root.Transform, keepWorldPose: false);
        figure.Transform.LocalScale = new Vector3(FigureScale);
        return (root, figure);
    }

    private static MeshRenderer Show(SceneObject part, Mesh mesh, Material material)
    {
        part.Add<MeshFilter>().Mesh = mesh;
        var renderer = part.Add<MeshRenderer>();
        renderer.SharedMaterial = material;
        return renderer;
    }

    private static void MakeTappable(SceneObject root, Vector3 size)
    {
        var box = root.Add<BoxCollider>();
        box.Size = Vector3.Max(size, new Vector3(SmallestTarget));
        box.Center = new Vector3(0, box.Size.Y / 2, 0);
    }
}
