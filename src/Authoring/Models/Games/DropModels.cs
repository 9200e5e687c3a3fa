using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models.Games;

/// <summary>The parts of a drop game's board, as meshes that measure in tiles.</summary>
internal static class DropModels
{
    /// <summary>The board's own units to a tile.</summary>
    public const float Unit = 244;

    /// <summary>How far the signs with the multipliers reach towards the viewer.</summary>
    public const float SignDepth = 0.25f;

    public const float SignHeight = 0.05f;

    private const float Gap = 0.06f;
    private const float Net = 0.17f;
    private const int BackRows = 2;
    private const int SideRows = 2;

    // At the sides people sit one above the other for the viewer: they need more room, or their heads cover each other.
    private const float BackSeat = 0.122f;
    private const float SideSeat = 0.23f;

    /// <summary>How far the colours of the crowd give way to those of the stands.</summary>
    private const float Quiet = 0.5f;

    /// <summary>The light is on the pitch.</summary>
    private const float Shade = 0.62f;

    private static readonly uint[] SignColors = [0x5E83A0, 0x3A86B8, 0xE9A020];

    /// <summary>All that never moves.</summary>
    public static Mesh Ground(PachinkoBoard board, DropLook look)
    {
        var kit = new MeshKit();
        var (half, mouth, top) = Measure(board);
        look.Ground(kit, half, mouth, top);
        foreach (var peg in board.Pegs)
        {
            // A little shade at its foot.
            kit.At(peg.Position.X / Unit, 0.0015f, (peg.Position.Y / Unit) - 0.008f).Cylinder((peg.Radius / Unit * 1.25f) + 0.02f, 0.0005f, look.Shade, 16);
        }

        foreach (var (zone, color) in board.Zones.Zip(ColorsOf(board)))
        {
            Goal(kit.At(zone.Position.X / Unit), WidthOf(board, zone), mouth, color, look.Frame);
        }

        foreach (var (x, turn) in Sides(half))
        {
            kit.At(x, 0, (top - SignDepth) / 2).Turned(turn).Stand(top + SignDepth, SideRows, look.Seats.Times(Shade));
            kit.At(x * 1.2f, 0, top + 0.2f).Floodlight();
        }

        kit.At(0, 0, top).Turned(180).Stand(half * 2, BackRows, look.Seats.Times(Shade));
        return kit.ToMesh($"{look.Name}Ground");
    }

    /// <param name="part">0 or 1: each has every second one.</param>
    public static Mesh Crowd(PachinkoBoard board, DropLook look, int part)
    {
        var kit = new MeshKit();
        var (half, _, top) = Measure(board);
        foreach (var (x, turn) in Sides(half))
        {
            kit.At(x, 0, (top - SignDepth) / 2).Turned(turn).Crowd(top + SignDepth, SideRows, x < 0 ? 3 : 40, part, turn, SideSeat);
        }

        kit.At(0, 0, top).Turned(180).Crowd(half * 2, BackRows, 5, part, 180, BackSeat);
        var crowd = kit.ToMesh($"{look.Name}Crowd{part}", onGround: false);

        // The eyes belong to the ball.
        crowd.Colors = [.. crowd.Colors.Select(color => Color32.Lerp(color, look.Seats.Times(Shade * 0.7f).Color, Quiet) with { A = color.A })];
        return crowd;
    }

    public static Mesh Peg(DropLook look, float radius)
    {
        var kit = new MeshKit();

        // What stands at the wall is a cushion. It is lower than the wall, which hides its outer half.
        if (radius > 10)
        {
            kit.Lathe(Paints.White, 24, look.Seats.Times(1.15f), (radius / Unit, 0), (radius / Unit, 0.034f), (radius / Unit * 0.85f, 0.046f));
        }
        else
        {
            look.Peg(kit, radius / Unit);
        }

        return kit.ToMesh($"{look.Name}Peg{radius}");
    }

    /// <summary>What pays a currency. Its sign lies on top.</summary>
    public static Mesh Drum(string currency, Paint color, float radius)
    {
        var (kit, r) = (new MeshKit(), radius / Unit);
        kit.Lathe(Paints.White, 28, Paints.White, (r, 0), (r, 0.04f));
        kit.At(y: 0.04f).Lathe(color, 28, color, (r * 0.92f, 0), (r * 0.92f, 0.05f), (r * 0.83f, DrumHeight - 0.04f));
        return kit.ToMesh($"Drum{currency}");
    }

    public const float DrumHeight = 0.102f;

    public static Mesh Ball(DropLook look, float radius)
    {
        var kit = new MeshKit();
        look.Ball(kit, radius / Unit);
        return kit.ToMesh($"{look.Name}Ball", onGround: false);
    }

    /// <summary>A flat dark disc, one unit wide, for what casts a shade.</summary>
    public static Mesh Spot { get; } = MakeSpot();

    /// <summary>A flat ring, for what shines.</summary>
    public static Mesh Halo(float radius)
    {
        var kit = new MeshKit();
        const int Steps = 32;
        for (var i = 0; i < Steps; i++)
        {
            var (a, b) = (At(i), At(i + 1));
            kit.Face(Paints.White, a * 1.05f, a * 1.3f, b * 1.3f);
            kit.Face(Paints.White, a * 1.05f, b * 1.3f, b * 1.05f);
        }

        return kit.ToMesh("Halo", onGround: false);

        Vector3 At(int step)
        {
            var (sin, cos) = MathF.SinCos(step * MathF.Tau / Steps);
            return new Vector3(sin, 0, cos) * radius / Unit;
        }
    }

    /// <summary>A picture that lies flat, one tile large.</summary>
    public static Mesh Card { get; } = new("Card")
    {
        Vertices = [new(-0.5f, 0, -0.5f), new(-0.5f, 0, 0.5f), new(0.5f, 0, 0.5f), new(0.5f, 0, -0.5f)],
        Normals = [Vector3.UnitY, Vector3.UnitY, Vector3.UnitY, Vector3.UnitY],
        Uvs = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)],
        Triangles = [0, 1, 2, 0, 2, 3],
    };

    public static float WidthOf(PachinkoBoard board, BoardZone zone) => (zone.Width + 8) / Unit;

    /// <summary>Half the width, where the goals open, and the far end.</summary>
    public static (float Half, float Mouth, float Top) Measure(PachinkoBoard board) =>
        (board.Planes.Max(static plane => plane.Position.X) / Unit, board.Rails.Max(static rail => rail.B.Y) / Unit, (board.DropHeight / Unit) + Gap + 0.08f);

    private static Mesh MakeSpot()
    {
        const int Steps = 24;
        Color32 middle = Color.Rgb(0x1C3A12, 0.42f), edge = Color.Rgb(0x1C3A12, 0);
        return new("Spot")
        {
            Vertices = [Vector3.Zero, .. Enumerable.Range(0, Steps).Select(static i => new Vector3(MathF.Sin(i * MathF.Tau / Steps), 0, MathF.Cos(i * MathF.Tau / Steps)) / 2)],
            Normals = [.. Enumerable.Repeat(Vector3.UnitY, Steps + 1)],
            Colors = [middle, .. Enumerable.Repeat(edge, Steps)],
            Triangles = [.. Enumerable.Range(0, Steps).SelectMany(static i => (int[])[0, i + 1, ((i + 1) % Steps) + 1])],
        };
    }

    // By what they begin with: the best one shines.
    private static IEnumerable<Paint> ColorsOf(PachinkoBoard board)
    {
        var best = board.Zones.Max(static zone => zone.StartMultiplier);
        return board.Zones.Select(zone => (Paint)SignColors[zone.StartMultiplier == best ? 2 : zone.StartMultiplier > 1 ? 1 : 0]);
    }

    private static IEnumerable<(float X, float Turn)> Sides(float half) => [(-half, 90), (half, -90)];

    private static void Goal(MeshKit place, float width, float mouth, Paint color, Paint frame)
    {
        place.At(0, 0, mouth / 2).Ground(width, mouth, color.Times(0.8f), 4);
        foreach (var x in (float[])[-width / 2, width / 2])
        {
            place.At(x, 0, mouth).Cylinder(0.018f, Net, frame, 12);
        }

        place.Beam(new(-width / 2, Net, mouth), new(width / 2, Net, mouth), 0.028f, frame);
        for (var i = 0; i <= 8; i++)
        {
            var x = (i - 4) * width / 8;
            place.Beam(new(x, Net, mouth), new(x, 0.02f, 0), 0.005f, Paints.White);
        }

        for (var i = 1; i < 5; i++)
        {
            var (y, z) = (float.Lerp(Net, 0.02f, i / 5f), mouth * (1 - (i / 5f)));
            place.Beam(new(-width / 2, y, z), new(width / 2, y, z), 0.005f, Paints.White);
        }

        // What it multiplies by stands on the board before it.
        place.At(0, 0, -SignDepth / 2).Box(width - 0.012f, SignHeight, SignDepth, color, 0.012f);
    }
}
