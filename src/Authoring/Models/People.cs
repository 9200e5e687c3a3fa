using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>The citizens: jointed figures that look towards +z, and the movements that all of them share.</summary>
internal static class People
{
    private static readonly Paint Pale = 0xF8D3B4;
    private static readonly Paint Tan = 0xDDA878;
    private static readonly Paint Brown = 0xA66E48;
    private static readonly Paint Deep = 0x74482F;

    /// <summary>The one in the crowd; the shirt takes the colour that each is given.</summary>
    public static Person Meeple { get; } = new("CitizenMeeple", Pale, 0x6B4630, Paint.Profile(0x3F8FC0), 0x4C5B70);

    /// <summary>Two for each of the six callings, in the order of the callings.</summary>
    public static IReadOnlyList<Person> Heroes { get; } =
    [
        new("HeroBanker", Pale, 0xB9B4AC, 0x33465F, 0x2A3850, Banker),
        new("HeroCollector", Brown, 0x2E2624, 0xE8B23C, 0x6A4A7A, Collector) { HasLongHair = true, HasSkirt = true },
        new("HeroBaker", Tan, 0x5A3B2A, 0xFFFFFF, 0x5E7FA0, Baker),
        new("HeroPostwoman", Deep, 0x2E2624, 0x3F7FC0, 0x2F4F7A, Postwoman) { HasLongHair = true },
        new("HeroRunner", Brown, 0x2E2624, 0xE2604A, 0xFFFFFF, Runner),
        new("HeroGardener", Pale, 0xC9783C, 0x6FA84A, 0x5C4A3A, Gardener) { HasLongHair = true },
        new("HeroFirefighter", Tan, 0x3A2C26, 0xD9462F, 0x3A3F48, Firefighter),
        new("HeroDoctor", Brown, 0x2E2624, 0xFFFFFF, 0x4FA3A5, Doctor) { HasLongHair = true },
        new("HeroPainter", Pale, 0xD9462F, 0xF3EFE6, 0x5A6A8A, Painter),
        new("HeroTeacher", Deep, 0x8A8580, 0x8E5FA8, 0x5A3F6A, Teacher) { HasSkirt = true },
        new("HeroEngineer", Tan, 0x2E2624, 0xF0883C, 0x3F5F8A, Engineer),
        new("HeroAstronaut", Pale, 0xE0B45C, 0xF4F6F8, 0xF4F6F8, Astronaut),
    ];

    /// <summary>What everybody can do. Each movement has a trigger of its own name.</summary>
    public static AnimationController Movements { get; } = MakeMovements();

    public static SceneObject Build(Person person, Material material)
    {
        var figure = new FigureKit(person.Name);
        var places = new Dictionary<string, MeshKit>();
        MeshKit Joint(string path, float x, float y, float z) => places[path[(path.LastIndexOf('/') + 1)..]] = figure.Joint(path, x, y, z);

        Joint("gameRoot", 0, 0, 0);
        Joint("gameRoot/body", 0, 0.052f, 0);
        Joint("gameRoot/body/head", 0, 0.108f, 0);
        foreach (var (side, name) in ((float, string)[])[(-1, "Left"), (1, "Right")])
        {
            Joint($"gameRoot/leg{name}", side * 0.014f, 0.054f, 0).At(y: -0.054f).Box(0.021f, 0.056f, 0.024f, person.HasSkirt ? person.Skin : person.Trousers);
            places[$"leg{name}"].At(0, -0.054f, 0.005f).Box(0.023f, 0.014f, 0.034f, Paints.Dark);
            Joint($"gameRoot/body/arm{name}", side * 0.027f, 0.1f, 0).At(side * 0.007f, -0.034f).Closed(0.017f, 0.036f, 0.02f, person.Shirt);
            places[$"arm{name}"].At(side * 0.007f, -0.05f).Closed(0.015f, 0.017f, 0.018f, person.Skin);
        }

        places["hand"] = places["armRight"].At(0.007f, -0.048f);
        Torso(places["body"], person);
        Head(places["head"], person);
        person.Extras?.Invoke(name => places[name]);
        return figure.Build(material);
    }

    private static void Torso(MeshKit body, Person person)
    {
        body.Taper(0.046f, 0.03f, 0.054f, 0.054f, 0.032f, person.Shirt);

        // Of the shirt's colour, until he has risen.
        var scarf = person.Shirt with { Slot = MeshTraits.OwnColor };
        body.At(y: 0.044f).Closed(0.06f, 0.014f, 0.04f, scarf);
        body.At(0.013f, 0.012f, 0.0185f).Box(0.014f, 0.036f, 0.004f, scarf);
        if (person.HasSkirt)
        {
            body.At(y: -0.026f).Taper(0.07f, 0.056f, 0.034f, 0.046f, 0.032f, person.Trousers);
        }
    }

    private static void Head(MeshKit head, Person person)
    {
        head.Box(0.048f, 0.044f, 0.044f, person.Skin, 0.007f);
        head.At(0, 0.028f, -0.004f).Box(0.054f, 0.024f, 0.046f, person.Hair, 0.007f);
        head.At(0, person.HasLongHair ? -0.012f : 0.014f, -0.02f).Box(0.052f, person.HasLongHair ? 0.05f : 0.024f, 0.014f, person.Hair);
        foreach (var x in (ReadOnlySpan<float>)[-0.011f, 0.011f])
        {
            head.At(x, 0.016f, 0.0222f).Box(0.007f, 0.009f, 0.001f, Paints.Dark);
        }
    }

    private static void Banker(Func<string, MeshKit> at)
    {
        at("head").At(y: 0.05f).Cylinder(0.036f, 0.005f, Paints.Dark, 10);
        at("head").At(y: 0.054f).Cylinder(0.024f, 0.032f, Paints.Dark, 10);
        at("head").At(0, 0.008f, 0.023f).Box(0.026f, 0.006f, 0.004f, 0xB9B4AC);
        at("body").At(0, 0.026f, 0.0165f).Box(0.007f, 0.026f, 0.002f, Paints.Gold);
        Case(at("hand"), 0x7A4A34);
    }

    private static void Collector(Func<string, MeshKit> at)
    {
        at("head").At(y: 0.05f).Cylinder(0.04f, 0.006f, 0x6A4A7A, 10);
        at("head").At(0.02f, 0.055f).Ball(0.012f, Paints.Gold);
        at("body").At(0, 0.046f, 0.016f).Ball(0.006f, Paints.Gold);
        Case(at("hand"), Paints.Gold);
    }

    private static void Baker(Func<string, MeshKit> at)
    {
        at("head").At(y: 0.048f).Cylinder(0.024f, 0.016f, Paints.White, 8);
        at("head").At(y: 0.06f).Scaled(1, 0.6f, 1).Ball(0.034f, Paints.White, fine: true);
        at("body").At(0, -0.016f, 0.0165f).Box(0.036f, 0.048f, 0.003f, 0xF0D9A8);
        var loaf = at("hand").At(0, -0.044f, 0.012f);
        loaf.Closed(0.017f, 0.062f, 0.015f, 0xDB9A4C);
        for (var i = 0; i < 4; i++)
        {
            loaf.At(0, 0.007f + (i * 0.014f), 0.0078f).Box(0.012f, 0.005f, 0.001f, 0xF6DDA8);
        }
    }

    private static void Postwoman(Func<string, MeshKit> at)
    {
        Cap(at("head"), 0x2F4F7A);
        at("body").At(-0.034f, -0.004f).Box(0.014f, 0.034f, 0.05f, Paints.Yellow);
        at("hand").At(0, -0.012f, 0.012f).Closed(0.004f, 0.022f, 0.032f, Paints.White);
    }

    private static void Runner(Func<string, MeshKit> at)
    {
        at("head").At(y: 0.032f, z: -0.002f).Closed(0.056f, 0.009f, 0.05f, Paints.White);
        at("body").At(0, 0.014f, 0.0165f).Box(0.03f, 0.024f, 0.002f, Paints.White);
        at("body").At(0, 0.018f, 0.0175f).Box(0.007f, 0.016f, 0.002f, Paints.Red);
    }

    private static void Gardener(Func<string, MeshKit> at)
    {
        at("head").At(y: 0.048f).Cylinder(0.046f, 0.005f, 0xE9C77C, 10);
        at("head").At(y: 0.052f).Cylinder(0.026f, 0.018f, 0xE9C77C, 8, 0.02f);
        at("hand").At(0, -0.03f, 0.01f).Box(0.03f, 0.032f, 0.03f, 0x3F8FA8);
        at("hand").At(0, -0.016f, 0.03f).Tilted(-40).Box(0.006f, 0.03f, 0.006f, 0x3F8FA8);
    }

    private static void Firefighter(Func<string, MeshKit> at)
    {
        at("head").At(y: 0.034f, z: -0.004f).Cylinder(0.046f, 0.005f, 0xF0C02F, 10);
        at("head").At(y: 0.038f, z: -0.002f).Dome(0.037f, 0xF0C02F, 8, 0.9f);
        at("body").At(y: 0.012f).Closed(0.052f, 0.006f, 0.034f, 0xF6E27A);
        at("hand").At(0, -0.02f, 0.006f).Closed(0.007f, 0.06f, 0.007f, Paints.Wood);
        at("hand").At(0, 0.034f, 0.012f).Closed(0.007f, 0.014f, 0.026f, Paints.Metal);
    }

    private static void Doctor(Func<string, MeshKit> at)
    {
        at("body").At(y: -0.03f).Taper(0.058f, 0.044f, 0.032f, 0.05f, 0.034f, Paints.White);
        at("body").At(0.014f, 0.026f, 0.0165f).Box(0.012f, 0.012f, 0.002f, Paints.Red);
        Case(at("hand"), Paints.Red);
    }

    private static void Painter(Func<string, MeshKit> at)
    {
        at("head").At(0.008f, 0.046f).Scaled(1.2f, 0.4f, 1.1f).Ball(0.03f, 0x33465F, fine: true);
        at("body").At(0.008f, 0.014f, 0.0165f).Box(0.01f, 0.01f, 0.002f, Paints.Blue);
        at("body").At(-0.01f, 0.03f, 0.0165f).Box(0.01f, 0.008f, 0.002f, Paints.Red);
        at("hand").At(0, -0.01f, 0.02f).Tilted(60).Closed(0.005f, 0.05f, 0.005f, Paints.Wood);
        at("hand").At(0, 0.016f, 0.062f).Ball(0.006f, Paints.Orange);
    }

    private static void Teacher(Func<string, MeshKit> at)
    {
        at("head").At(y: 0.05f).Ball(0.014f, 0x8A8580);
        at("head").At(0, 0.014f, 0.024f).Box(0.042f, 0.012f, 0.002f, 0x5E8CA8);
        at("hand").At(0, -0.018f, 0.012f).Closed(0.012f, 0.036f, 0.03f, Paints.Red);
    }

    private static void Engineer(Func<string, MeshKit> at)
    {
        at("head").At(y: 0.036f, z: 0.004f).Cylinder(0.042f, 0.005f, Paints.Yellow, 10);
        at("head").At(y: 0.04f).Dome(0.037f, Paints.Yellow, 8, 0.8f);
        at("body").At(y: 0.014f).Closed(0.053f, 0.007f, 0.035f, 0xF6F27A);
        at("hand").At(0, -0.016f, 0.018f).Closed(0.01f, 0.01f, 0.056f, Paints.Metal);
    }

    private static void Astronaut(Func<string, MeshKit> at)
    {
        at("head").At(y: -0.008f).Ball(0.042f, Paints.White, fine: true);
        at("head").At(0, 0.012f, 0.034f).Box(0.052f, 0.034f, 0.018f, Paint.Rgb(0xF2B736).Glossy(0.5f), 0.006f);
        at("body").At(0, 0, -0.026f).Box(0.044f, 0.056f, 0.022f, 0xC8D0D8);
        at("body").At(0, 0.02f, 0.0165f).Box(0.024f, 0.014f, 0.003f, Paints.Blue);
    }

    private static void Cap(MeshKit head, Paint paint)
    {
        head.At(y: 0.046f).Cylinder(0.03f, 0.014f, paint, 8);
        head.At(0, 0.046f, 0.024f).Closed(0.036f, 0.004f, 0.024f, paint);
    }

    private static void Case(MeshKit hand, Paint paint)
    {
        hand.At(0, -0.034f).Closed(0.014f, 0.026f, 0.044f, paint);
        hand.At(0, -0.01f).Closed(0.004f, 0.006f, 0.014f, Paints.Dark);
    }

    private static AnimationController MakeMovements()
    {
        const string Body = "gameRoot/body";
        var wait = new AnimationClip("wait") { Loops = true }
            .Animate(Body, AnimatedValue.Y, Curve.Through((0, 0), (0.9f, 0.0016f), (1.8f, 0)))
            .Animate($"{Body}/head", AnimatedValue.Yaw, Curve.Through((0, 0), (0.5f, 14), (0.9f, 0), (1.4f, -14), (1.8f, 0)));
        var ready = new AnimationClip("ready") { Loops = true }
            .Animate($"{Body}/armRight", AnimatedValue.Roll, Curve.Through((0, 150), (0.25f, 120), (0.5f, 150)))
            .Animate("gameRoot", AnimatedValue.Y, Curve.Through((0, 0), (0.25f, 0.006f), (0.5f, 0)));
        var celebrate = new AnimationClip("celebrate") { Loops = true }
            .Animate($"{Body}/armRight", AnimatedValue.Roll, Curve.Through((0, 160), (0.2f, 135), (0.4f, 160)))
            .Animate($"{Body}/armLeft", AnimatedValue.Roll, Curve.Through((0, -160), (0.2f, -135), (0.4f, -160)))
            .Animate("gameRoot", AnimatedValue.Y, Curve.Through((0, 0), (0.2f, 0.03f), (0.4f, 0)))
            .Animate("gameRoot", AnimatedValue.Yaw, Curve.Line(0, 0, 1.6f, 360));
        var work = new AnimationClip("work") { Loops = true }
            .Animate($"{Body}/armRight", AnimatedValue.Pitch, Curve.Through((0, -130), (0.22f, -40), (0.5f, -130)))
            .Animate(Body, AnimatedValue.Pitch, Curve.Through((0, 0), (0.22f, 12), (0.5f, 0)));
        var dance = new AnimationClip("dance") { Loops = true }
            .Animate("gameRoot", AnimatedValue.Roll, Curve.Through((0, -9), (0.3f, 9), (0.6f, -9)))
            .Animate($"{Body}/armRight", AnimatedValue.Roll, Curve.Through((0, 60), (0.3f, 130), (0.6f, 60)))
            .Animate($"{Body}/armLeft", AnimatedValue.Roll, Curve.Through((0, -130), (0.3f, -60), (0.6f, -130)));

        var movements = new AnimationController("Citizen");
        foreach (var (trigger, clip) in ((string, AnimationClip)[])
            [("WAITING", wait), ("WANDERING", Walk("walk", 0.62f, 30)), ("RUNNING", Walk("run", 0.4f, 52)), ("READY", ready), ("CELEBRATE", celebrate), ("work", work), ("dance", dance)])
        {
            movements.Trigger(trigger).State(trigger, clip, 1, new RandomSpeedBehavior());
            movements.GoFromAny(trigger).If(trigger).Over(0.15f);
        }

        movements.Trigger("end_performance").GoFromAny("WAITING").If("end_performance").Over(0.2f);
        return movements;
    }

    private static AnimationClip Walk(string name, float seconds, float reach)
    {
        var (quarter, half) = (seconds / 4, seconds / 2);
        Curve Swing(float angle) => Curve.Through((0, angle), (half, -angle), (seconds, angle));
        return new AnimationClip(name) { Loops = true }
            .Animate("gameRoot/legLeft", AnimatedValue.Pitch, Swing(reach))
            .Animate("gameRoot/legRight", AnimatedValue.Pitch, Swing(-reach))
            .Animate("gameRoot/body/armLeft", AnimatedValue.Pitch, Swing(-reach * 0.9f))
            .Animate("gameRoot/body/armRight", AnimatedValue.Pitch, Swing(reach * 0.9f))
            .Animate("gameRoot", AnimatedValue.Y, Curve.Through((0, 0), (quarter, 0.006f), (half, 0), (half + quarter, 0.006f), (seconds, 0)));
    }
}
