using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>Fresh air: tents, boards, slides and a big wheel.</summary>
internal static class OutdoorShops
{
    public static BuildingFamily Family { get; } = new(
        "ShopOutdoors", ZoneType.SHOP, Camp, SurfShack, BicycleShop, ClimbingHall, SkiHouse, SlidePool, SportsHall, WheelPark)
    {
        SubType = 3,
        LastLooks = 2,
    };

    private static void Camp(Lot lot)
    {
        lot.Lawn(pathLength: 0);
        Tent(lot.At(-0.1f, 0.14f), 0.44f, Tone.Accent);
        Tent(lot.At(0.28f, 0.2f).Turned(-30), 0.26f, Tone.SecondAccent);
        var fire = lot.At(0.06f, -0.22f);
        for (var i = 0; i < 6; i++)
        {
            fire.Turned(i * 60).At(z: -0.06f).Ball(0.018f, Paints.Rock);
        }

        fire.Lathe(Paint.Rgb(0xFF9A3C).Glowing(0.7f), 5, null, (0.03f, 0), (0.035f, 0.03f), (0, 0.1f));
        lot.At(-0.12f, -0.24f).Turned(80).Bench();
        lot.At(0.22f, -0.26f).Turned(-80).Bench();
        lot.At(-0.32f, -0.3f).Turned(30).Taper(0.05f, 0.24f, 0.035f, 0.08f, 0.3f, Tone.SecondAccent, Paints.DarkWood);
        lot.At(0.38f, -0.37f).Fir(0.4f);
        lot.At(-0.38f, 0.38f).Fir(0.44f);
    }

    private static void SurfShack(Lot lot)
    {
        lot.Plaza(Paints.Sand);
        var hut = lot.At(0, 0.1f).Box(0.52f, 0.3f, 0.4f, Tone.Wall);
        hut.Sides(s => s.Boards(5, Tone.Wall.Times(0.8f)));
        hut.Front.Window(0.04f, 0.1f, 0.34f, 0.14f, Facades.Shop with { Glass = Paint.LitGlass });
        hut.Left.Windows(2);
        hut.Right.Windows(2);
        hut.Top.Hip(0.62f, 0.5f, 0.24f, 0xD9B36A, 0.03f);
        hut.Top.At(y: 0.2f).Hip(0.2f, 0.14f, 0.1f, 0xC79F56, 0.02f);
        for (var i = 0; i < 4; i++)
        {
            Surfboard(lot.At(-0.3f + (i * 0.085f), -0.16f), 0.34f, ((Paint[])[Tone.Accent, Paints.Yellow, Tone.SecondAccent, Paints.White])[i]);
        }

        lot.At(0.3f, -0.22f).Palm(0.4f);
        lot.At(-0.32f, 0.34f).Palm(0.36f);
        lot.At(0.16f, -0.3f).Lounger(Tone.SecondAccent);
        lot.At(0.05f, -0.33f).Parasol(Tone.Accent, size: 0.11f);
    }

    private static void BicycleShop(Lot lot)
    {
        var walls = Shop(lot, 0.34f);
        Bicycle(walls.Top.At(0, 0.03f), 0.52f, Tone.SecondAccent);
        for (var i = 0; i < 3; i++)
        {
            Bicycle(lot.At(-0.3f + (i * 0.1f), -0.33f).Turned(90), 0.15f, ((Paint[])[Paints.Red, Paints.Blue, Paints.Yellow])[i]);
        }
    }

    private static void ClimbingHall(Lot lot)
    {
        var walls = Shop(lot, 0.32f);
        var rock = lot.At(0.1f, 0.12f, 0.3f);
        rock.Taper(0.5f, 0.44f, 0.62f, 0.26f, 0.2f, Tone.SecondWall, Tone.Accent);
        Paint[] holds = [Paints.Red, Paints.Yellow, Paints.Blue, Paints.Leaves with { Sway = 0 }, Paints.Violet];
        for (var side = 0; side < 4; side++)
        {
            for (var i = 0; i < 11; i++)
            {
                var up = 0.06f + (i * 0.05f);
                var (out_, across) = ((side % 2 == 0 ? 0.22f : 0.25f) - (up * 0.2f), 0.13f * MathF.Sin((i * 2.4f) + side));
                rock.Turned(side * 90).At(across, up, -out_).Ball(0.02f, holds[(i + side) % 5]);
            }
        }

        rock.At(y: 0.62f).Flag(0.2f, Tone.Accent);
        walls.Top.At(-0.27f).AirUnit(0.1f);
        lot.At(-0.3f, -0.36f).Stone(0.05f, 2);
    }

    private static void SkiHouse(Lot lot)
    {
        lot.Lawn(pathLength: 0);
        var high = lot.At(-0.2f, 0.06f).Box(0.4f, 0.62f, 0.6f, Tone.Wall);
        high.Sides(s => s.Boards(9, Tone.Wall.Times(0.8f)));
        high.Left.Windows(3, 2, Facades.Cottage);
        high.Right.Windows(3, 2, Facades.Cottage);
        high.Back.Windows(2, 2, Facades.Cottage);
        high.Front.Below(0.24f).Windows(2, 1, Facades.Shop with { Glass = Paint.LitGlass });
        high.Gable(0.2f, Tone.Roof, 0.04f, frontToBack: true);
        // The slope starts at the roof and ends on the lawn.
        var slope = lot.At(0.22f, 0.06f);
        var (x, z) = (0.22f, 0.27f);
        slope.Face(Paints.White, new(-x, 0.6f, -z), new(-x, 0.6f, z), new(-0.04f, 0.36f, z), new(-0.04f, 0.36f, -z));
        slope.Face(Paint.Rgb(0xEAF2F8), new(-0.04f, 0.36f, -z), new(-0.04f, 0.36f, z), new(0.13f, 0.12f, z), new(0.13f, 0.12f, -z));
        slope.Face(Paints.White, new(0.13f, 0.12f, -z), new(0.13f, 0.12f, z), new(x, 0.03f, z), new(x, 0.03f, -z));
        slope.Face(Tone.SecondWall, new(-x, 0, -z), new(-x, 0.6f, -z), new(-0.04f, 0.36f, -z), new(0.13f, 0.12f, -z), new(x, 0.03f, -z), new(x, 0, -z));
        slope.Face(Tone.SecondWall, new(x, 0, z), new(x, 0.03f, z), new(0.13f, 0.12f, z), new(-0.04f, 0.36f, z), new(-x, 0.6f, z), new(-x, 0, z));
        for (var i = 0; i < 4; i++)
        {
            slope.At(-0.12f + (i * 0.085f), 0.48f - (i * 0.12f), i % 2 == 0 ? -0.12f : 0.12f).Flag(0.11f, i % 2 == 0 ? Paints.Red : Paints.Blue, 0.05f);
        }

        foreach (var tilt in (float[])[-14, 14])
        {
            high.Front.Kit.At(0, 0.5f, -0.03f).Tilted(0, 0, tilt * 2).At(y: -0.18f).Closed(0.03f, 0.36f, 0.012f, Tone.Accent);
        }

        lot.At(-0.3f, -0.37f).Fir(0.34f, true);
        lot.At(0.3f, -0.36f).Fir(0.28f, true);
        lot.At(0.1f, -0.38f).Bench();
    }

    private static void SlidePool(Lot lot)
    {
        lot.Plaza(Paints.Sand);
        lot.At(0.08f, -0.2f).Pool(0.62f, 0.36f);
        var house = lot.At(0.1f, 0.26f).Box(0.62f, 0.3f, 0.28f, Tone.Wall);
        house.Sides(s => s.Windows(4, 1, Facades.Wide));
        house.Parapet(0.03f, Tone.Trim, Tone.Roof);
        house.Top.At(0.12f, 0.01f).BeachBall(0.2f, Tone.Accent);
        var tower = lot.At(-0.3f, 0.22f);
        foreach (var (x, z) in ((float, float)[])[(-1, -1), (1, -1), (1, 1), (-1, 1)])
        {
            tower.At(x * 0.09f, 0, z * 0.09f).Box(0.022f, 0.9f, 0.022f, Paints.White);
        }

        tower.At(y: 0.42f).Closed(0.22f, 0.02f, 0.22f, Tone.SecondAccent);
        tower.At(y: 0.72f).Closed(0.22f, 0.02f, 0.22f, Tone.SecondAccent);
        tower.At(y: 0.9f).Hip(0.22f, 0.22f, 0.14f, Tone.Accent, 0.02f);
        Slide(tower, Paints.Yellow, new(0, 0.74f, -0.06f), new(-0.02f, 0.62f, -0.24f), new(0.05f, 0.44f, -0.38f), new(0.18f, 0.24f, -0.45f), new(0.34f, 0.05f, -0.46f));
        Slide(tower, Tone.Accent, new(0.06f, 0.44f, 0), new(0.15f, 0.34f, -0.12f), new(0.17f, 0.2f, -0.26f), new(0.3f, 0.05f, -0.32f));
        lot.At(0.32f, 0.04f).Lounger(Tone.Accent);
        lot.At(0.24f, 0.04f).Lounger(Tone.SecondAccent);
        lot.At(0.4f, 0.05f).Parasol(Tone.Accent, size: 0.1f);
        lot.At(-0.34f, -0.34f).Palm(0.36f);
    }

    private static void SportsHall(Lot lot)
    {
        var hall = lot.Plaza().At(0, 0.02f).Box(0.84f, 0.66f, 0.74f, Tone.Wall);
        hall.Sides(s => s.Below(0.28f).Windows(5, 1, Facades.Wide));
        hall.Sides(s => s.Above(0.3f).Curtain(6, 2));
        hall.Ledge(0.27f, 0.04f, 0.02f, Tone.Accent).Ledge(0.62f, 0.035f, 0.02f, Tone.Accent);
        var court = hall.Top.At(y: 0.002f);
        court.Ground(0.8f, 0.7f, 0x3F8FA8, 2);
        court.At(y: 0.003f).Ground(0.62f, 0.5f, Tone.Accent);
        court.At(y: 0.006f).Ground(0.012f, 0.5f, Paints.White);
        court.At(y: 0.006f).Cylinder(0.07f, 0.004f, Paints.White, 12);
        court.At(y: 0.011f).Cylinder(0.058f, 0.001f, Tone.Accent, 12);
        foreach (var side in (float[])[90, -90])
        {
            var hoop = court.Turned(side).At(z: 0.32f);
            hoop.Box(0.016f, 0.2f, 0.016f, Paints.White);
            hoop.At(0, 0.17f, -0.02f).Closed(0.14f, 0.1f, 0.012f, Paints.White);
            hoop.At(0, 0.19f, -0.06f).Cylinder(0.03f, 0.01f, Paints.Orange, 8);
        }

        foreach (var (x, z, yaw, length) in ((float, float, float, float)[])[(0, 0.36f, 0, 0.8f), (0, -0.36f, 0, 0.8f), (0.41f, 0, 90, 0.7f), (-0.41f, 0, 90, 0.7f)])
        {
            court.At(x, 0, z).Turned(yaw).Fence(length, Paints.White, 0.11f, 6);
        }

        court.At(0.1f, 0.01f, 0.1f).Ball(0.03f, Paints.Orange, fine: true);
        lot.At(0, -0.37f).Box(0.26f, 0.2f, 0.06f, Tone.SecondAccent).Front.Windows(2, 1, Facades.Shop with { Glass = Paint.LitGlass });
    }

    /// <summary>Seats that fly around a mast.</summary>
    private static void Swings(MeshKit kit)
    {
        kit.Cylinder(0.06f, 0.86f, Paints.White, 10);
        kit.At(y: 0.84f).Lathe(Tone.Accent, 12, Paints.White, (0.1f, 0), (0.32f, 0.05f), (0.32f, 0.1f), (0.05f, 0.26f));
        kit.At(y: 1.08f).Flag(0.2f, Paints.Yellow, 0.12f);
        for (var i = 0; i < 10; i++)
        {
            var seat = kit.Turned(i * 36);
            seat.Beam(new(0, 0.88f, -0.29f), new(0, 0.46f, -0.4f), 0.01f, Paints.Metal);
            seat.At(0, 0.42f, -0.4f).Closed(0.07f, 0.05f, 0.06f, ((Paint[])[Paints.Red, Paints.Yellow, Paints.Blue])[i % 3]);
        }
    }

    private static void WheelPark(Lot lot)
    {
        var low = lot.Plaza().At(0, 0.04f).Box(0.86f, 0.24f, 0.74f, Tone.Base);
        low.Sides(s => s.Windows(5, 1, Facades.Shop with { Glass = Paint.LitGlass }).Awning(0.25f, Tone.Accent, reach: 0.06f, stripes: 9));
        low.Parapet(0.03f, Tone.Trim, Paints.PaleWood);
        var ride = low.Top.At(0, 0.01f, 0.1f);
        if (lot.Look == 1)
        {
            Swings(ride);
        }
        else
        {
            ride.FerrisWheel(1.18f, Tone.Accent, Paints.Red, Paints.Yellow, Paints.Blue, Tone.SecondAccent);
        }

        var carousel = low.Top.At(-0.25f, 0, -0.23f);
        carousel.Cylinder(0.11f, 0.02f, Paints.Gold, 10);
        carousel.At(y: 0.02f).Cylinder(0.02f, 0.13f, Paints.White, 6);
        carousel.At(y: 0.14f).Lathe(Tone.Accent, 10, null, (0.13f, 0), (0, 0.1f));
        low.Top.At(0.1f, 0, -0.25f).Parasol(Tone.Accent);
        low.Top.At(0.3f, 0, -0.25f).Parasol(Tone.SecondAccent);
        lot.At(-0.4f, -0.41f).Lantern(0.24f);
        lot.At(0.4f, -0.41f).Lantern(0.24f);
    }

    private static Block Shop(Lot lot, float height)
    {
        var walls = lot.Lawn(pathLength: 0).At(0, 0.1f).Box(0.74f, height, 0.54f, Tone.Wall);
        walls.Sides(s => s.Boards((int)(height / 0.06f), Tone.Wall.Times(0.86f)));
        walls.Front.ShopFront(0.21f, Tone.Accent).Awning(0.25f, Tone.Accent, reach: 0.11f);
        walls.Left.Windows(3, 1, Facades.Shop with { Height = 0.6f });
        walls.Right.Windows(3, 1, Facades.Shop with { Height = 0.6f });
        walls.Back.Windows(3);
        walls.Parapet(0.04f, Tone.Trim, Tone.Roof);
        lot.At(0, -0.32f, 0.002f).Ground(0.74f, 0.26f, Paints.Pavement, 2);
        lot.At(0.38f, -0.36f).Tree(0.28f, lot.Seed);
        return walls;
    }

    private static void Tent(MeshKit kit, float size, Paint cloth)
    {
        kit.Turned(90).Gable(size, size * 0.9f, size * 0.75f, cloth, cloth.Times(0.85f), 0);
        kit.At(z: (-size / 2) - 0.004f).Face(Paints.Dark, new(-size * 0.16f, 0, 0), new(0, size * 0.52f, 0), new(size * 0.16f, 0, 0));
    }

    private static void Surfboard(MeshKit kit, float length, Paint paint)
    {
        Vector2[] outline = [new(-0.024f, 0), new(-0.036f, length * 0.45f), new(-0.022f, length * 0.85f), new(0, length), new(0.022f, length * 0.85f), new(0.036f, length * 0.45f), new(0.024f, 0)];
        var board = kit.Tilted(12);
        board.Face(paint, Array.ConvertAll(outline, p => new Vector3(p, 0)));
        board.Face(paint, [.. outline.Reverse().Select(p => new Vector3(p, 0.01f))]);
        board.At(z: -0.003f).Face(Paints.White, new(-0.006f, 0.01f, 0), new(-0.006f, length * 0.9f, 0), new(0.006f, length * 0.9f, 0), new(0.006f, 0.01f, 0));
    }

    /// <summary>It rides to the right.</summary>
    private static void Bicycle(MeshKit kit, float length, Paint frame)
    {
        var (wheel, bar) = (length * 0.24f, length * 0.035f);
        foreach (var x in (float[])[-0.27f, 0.27f])
        {
            var at = kit.At(x * length, wheel);
            for (var i = 0; i < 10; i++)
            {
                var (from, to) = (i * MathF.Tau / 10, (i + 1) * MathF.Tau / 10);
                at.Beam(new Vector3(MathF.Sin(from), MathF.Cos(from), 0) * wheel, new Vector3(MathF.Sin(to), MathF.Cos(to), 0) * wheel, bar, Paints.Dark);
            }
        }

        Vector3 rear = new(-0.27f, 0.24f, 0), pedal = new(-0.03f, 0.24f, 0), seat = new(-0.1f, 0.56f, 0), head = new(0.18f, 0.56f, 0), fork = new(0.27f, 0.24f, 0), handle = new(0.16f, 0.66f, 0);
        foreach (var (a, b) in ((Vector3, Vector3)[])[(rear, pedal), (rear, seat), (pedal, seat), (pedal, head), (seat, head), (head, fork), (head, handle)])
        {
            kit.Beam(a * length, b * length, bar, frame);
        }

        kit.At(seat * length).Closed(length * 0.14f, bar, length * 0.08f, Paints.Dark);
        kit.At(handle * length).Closed(bar, bar, length * 0.22f, Paints.Dark);
    }

    private static void Slide(MeshKit tower, Paint paint, params ReadOnlySpan<Vector3> way)
    {
        for (var i = 0; i + 1 < way.Length; i++)
        {
            tower.Beam(way[i], way[i + 1] + ((way[i + 1] - way[i]) * 0.12f), 0.07f, i % 2 == 0 ? paint : paint.Times(0.93f));
        }
    }
}
