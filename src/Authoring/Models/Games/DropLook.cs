using Spirefold.Engine;

namespace Spirefold.Authoring.Models.Games;

/// <summary>How a board of the drop game looks, in tiles: 0 is the back of the goals, and the ground leads away from the viewer.</summary>
/// <param name="Ground">The ground between the stands, by its half width, and where it begins and ends.</param>
/// <param name="Peg">A peg of that radius.</param>
/// <param name="Ball">A ball of that radius.</param>
internal sealed record DropLook(string Name, Action<MeshKit, float, float, float> Ground, Action<MeshKit, float> Peg, Action<MeshKit, float> Ball, Paint Frame, Paint Seats, Paint Shade, Person Player)
{
    private const int Stripes = 8;

    public static DropLook Football { get; } = new(
        "Football",
        DrawPitch,
        static (place, radius) => Cone(place, radius, Paints.Orange),
        Balls.Football,
        Paints.White,
        0x3A86B8,
        0x4B8433,
        new("Keeper", 0xDDA878, 0x3A2C26, 0xF7C948, 0x2F4257, static at =>
        {
            at("hand").At(0, -0.012f).Closed(0.024f, 0.024f, 0.026f, Paints.White);
            Cap(at("head"), Paints.Red);
        }));

    public static DropLook Basketball { get; } = new(
        "Basketball",
        DrawParquet,
        static (place, radius) => Cone(place, radius, Paints.Blue),
        Balls.Basketball,
        Paints.Orange,
        0x7A5FA8,
        0xB98A4A,
        new("Thrower", 0x74482F, 0x2E2624, 0xE2604A, 0xFFFFFF, static at =>
        {
            at("body").At(0, 0.014f, 0.0165f).Box(0.03f, 0.024f, 0.002f, Paints.White);
            at("head").At(y: 0.032f, z: -0.002f).Closed(0.056f, 0.009f, 0.05f, Paints.White);
        }));

    private static void Cap(MeshKit head, Paint paint)
    {
        head.At(0, 0.032f, -0.002f).Closed(0.058f, 0.022f, 0.05f, paint);
        head.At(0, 0.032f, 0.03f).Closed(0.046f, 0.005f, 0.022f, paint);
    }

    private static void DrawPitch(MeshKit kit, float half, float from, float to)
    {
        var stripe = (to - from) / Stripes;
        for (var i = 0; i < Stripes; i++)
        {
            kit.At(0, 0, from + ((i + 0.5f) * stripe)).Ground(half * 2, stripe, i % 2 == 0 ? 0x5F9E3Eu : 0x6CAD48u, 6);
        }

        var middle = kit.At(0, 0.002f, (from + to) / 2);
        middle.Ground(half * 2, 0.014f, Paints.White);
        Ring(middle, 0.34f, Paints.White);
        Ring(kit.At(0, 0.002f, to), 0.26f, Paints.White, 90, 270);
    }

    private static void DrawParquet(MeshKit kit, float half, float from, float to)
    {
        const int Boards = 14;
        var width = half * 2 / Boards;
        for (var i = 0; i < Boards; i++)
        {
            kit.At(-half + ((i + 0.5f) * width), 0, (from + to) / 2).Ground(width, to - from, i % 3 == 0 ? 0xD9A566u : i % 3 == 1 ? 0xE0AF72u : 0xD49D5Cu, 6);
        }

        var middle = kit.At(0, 0.002f, (from + to) / 2);
        middle.Ground(half * 2, 0.014f, Paints.White);
        Ring(middle, 0.34f, Paints.White);
        kit.At(0, 0.001f, to - 0.2f).Ground(0.62f, 0.4f, 0xC9603Fu, 4);
        Ring(kit.At(0, 0.002f, to - 0.4f), 0.31f, Paints.White, 90, 270);
    }

    private static void Ring(MeshKit place, float radius, Paint paint, int from = 0, int to = 360)
    {
        const int Step = 6;
        for (var angle = from; angle < to; angle += Step)
        {
            place.Turned(angle).At(z: radius).Ground(radius * 0.12f, 0.014f, paint);
        }
    }

    private static void Cone(MeshKit place, float radius, Paint paint)
    {
        place.Cylinder(radius * 1.7f, 0.012f, paint, 14);
        place.At(y: 0.012f).Lathe(paint, 14, null, (radius * 1.3f, 0), (radius * 0.95f, 0.045f));
        place.At(y: 0.057f).Lathe(Paints.White, 14, null, (radius * 0.95f, 0), (radius * 0.62f, 0.035f));
        place.At(y: 0.092f).Lathe(paint, 14, paint, (radius * 0.62f, 0), (radius * 0.35f, 0.025f));
    }
}
