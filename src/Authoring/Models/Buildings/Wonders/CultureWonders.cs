/*
 * Draws a planetarium and an opera house, with the parts that move around them. Planets and
 * Planetarium share Sun: the first turns its arms around that point, the second puts the glowing
 * ball there. Swan follows a path of fixed numbers that fits the water OperaHouse draws, so pond,
 * terrace and path must change together. The shells of the opera come from Vault, which computes
 * points on a curved surface and is run once for the near mesh and once for the distant one.
 */
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>For evenings with stars, on the stage and above it.</summary>
internal static class CultureWonders
{
    private static readonly Paint Night = 0x35508F;
    private static readonly Paint Pearl = 0xFBF7EE;
    private static readonly Paint Velvet = 0xB8324A;

    private static readonly Vector3 Sun = new(0, 1, 0);

    public static MovingPart[] Planets =>
    [
        MovingPart.Turning("Inner", Sun, 7, static kit => Orbit(kit, 0.2f, static planet => planet.Ball(0.04f, Paints.Orange, fine: true))),
        MovingPart.Turning("Middle", Sun, 13, static kit => Orbit(kit, 0.32f, static planet =>
        {
            planet.Ball(0.058f, 0x4FA9D9, fine: true);
            planet.At(0, 0.06f, -0.085f).Ball(0.018f, Paints.White);
        })),
        MovingPart.Turning("Outer", Sun, 22, static kit => Orbit(kit, 0.4f, static planet =>
        {
            planet.Ball(0.062f, 0xF0CE8C, fine: true);
            planet.At(y: 0.06f).Tilted(18, 0, 12).Cylinder(0.105f, 0.008f, 0xC98AD0, 12);
        })),
    ];

    /// <summary>It swims around the opera house, as far as the steps, and back.</summary>
    public static MovingPart Swan
    {
        get
        {
            const float Back = 24;
            (float Time, float X, float Z, float Yaw)[] way = [(0, -0.85f, -0.5f, 180), (8, -0.85f, 0.6f, 180), (10.5f, -0.68f, 0.83f, 270), (18.5f, 0.68f, 0.83f, 270), (21, 0.85f, 0.6f, 360), (Back, 0.85f, 0.1f, 360)];
            // The way back is the way there in reverse, at 50 less the old time, so 24 becomes 26
            // and 0 becomes 50. In the two units between, the swan turns on the spot by 180. The
            // last key turns it to 540, the same view as the first 180, so the loop closes without
            // a jerk.
            way = [.. way, .. way.Reverse().Select(static w => w with { Time = (2 * Back) + 2 - w.Time, Yaw = w.Yaw + 180 }), ((2 * Back) + 4, way[0].X, way[0].Z, 540)];
            return new("Swan", new(0, 0.026f, 0), SwanBody, new AnimationClip("Swim") { Loops = true }
                .Animate("", AnimatedValue.X, Curve.Through([.. way.Select(static w => (w.Time, w.X))]))
                .Animate("", AnimatedValue.Z, Curve.Through([.. way.Select(static w => (w.Time, w.Z))]))
                .Animate("", AnimatedValue.Yaw, Curve.Through([.. way.Select(static w => (w.Time, w.Yaw))])));
        }
    }

    public static void Planetarium(Lot lot)
    {
        lot.Lawn(0, 0.3f, 0.14f);
        lot.At(0, 0.02f).Cylinder(0.42f, 0.05f, Paints.Stone, 12);
        var house = lot.At(0, 0.02f, 0.05f);
        house.Cylinder(0.32f, 0.22f, Pearl, 12);
        for (var i = 0; i < 12; i++)
        {
            house.Turned(i * 30).At(0, 0, -0.37f).Cylinder(0.018f, 0.22f, Paints.White, 6);
            // A ring of twelve sides and radius 0.32 has its flats at about 0.309 from the middle,
            // so -0.31 puts the panes just before them.
            new Wall(house.Turned(i * 30).At(z: -0.31f), 0.16f, 0.22f).Patch(0, 0.03f, 0.08f, 0.15f, Paint.LitGlass);
        }

        house.At(y: 0.22f).Cylinder(0.4f, 0.04f, Paints.White, 12);
        house.At(y: 0.25f).Lathe(Paints.Gold, 12, null, (0.365f, 0), (0.35f, 0.025f));
        var dome = house.At(y: 0.27f);
        dome.Dome(0.34f, Night, 12, 0.95f);

        // Stars on the night.
        for (var i = 0; i < 14; i++)
        {
            // Scatters the stars without chance, so they come out the same each time. The
            // remainder keeps them between 14 and 65 degrees up: stars 0, 1 and 2 get 14, 51 and
            // 36.
            var up = 14 + (i * 37 % 52);
            var star = dome.Turned(i * 77).Tilted(up).At(z: -0.345f);
            foreach (var turn in (ReadOnlySpan<float>)[0, 90])
            {
                // Two narrow diamonds, crossed at 90 degrees, make one star with four points.
                star.Tilted(0, 0, turn + (i * 31)).Face(Paint.Rgb(0xFFE28A).Glowing(0.4f), new(0, 0.032f, 0), new(0.009f, 0, 0), new(0, -0.032f, 0), new(-0.009f, 0, 0));
            }
        }

        dome.At(y: 0.31f).Cylinder(0.02f, 0.32f, Paints.Gold, 6);
        // Lowered by its radius, so that its middle and not its foot comes to Sun.
        lot.At(Sun.X, Sun.Z, Sun.Y - 0.1f).Ball(0.1f, Paint.Rgb(0xFFC63A).Glowing(0.35f), fine: true);
        lot.At(-0.36f, -0.4f).Bush(0.06f, 1);
        lot.At(0.36f, -0.4f).Bush(0.06f, 2);
        lot.At(0.12f, -0.43f).Turned(170).Standing(3);
    }

    public static void OperaHouse(Lot lot)
    {
        lot.Plaza(0xDDD3C0);
        lot.At(0, 0.06f, 0.002f).Prism(0.02f, Paints.Stone, Paints.Water, MeshKit.RoundedOutline(1.9f, 1.7f, 0.3f, 4));
        var terrace = lot.At(0, 0.08f, 0.01f);
        terrace.Prism(0.13f, 0xE2C7A0, 0xEBD8B8, MeshKit.RoundedOutline(1.5f, 1.36f, 0.2f, 3));
        terrace.At(0, 0, -0.82f).Steps(0.7f, 0.13f, 0.3f, 5, 0xEBD8B8);
        // The carpet has the same steps as the stone, moved 0.008 up and forward so that it lies
        // on top of them.
        terrace.At(0, 0.008f, -0.828f).Steps(0.24f, 0.13f, 0.3f, 5, Velvet);
        var floor = terrace.At(y: 0.13f);

        // The great hall, a lower one on each side, and shells that look the other way.
        Shell(floor.At(0, 0, -0.12f), 0.74f, 0.88f, 1.2f);
        Shell(floor.At(0, 0, 0.2f), 0.64f, 0.68f, 0.9f);
        Shell(floor.At(0, 0, 0.42f).Turned(180), 0.52f, 0.46f, 0.56f);
        // The side is also a sign: it mirrors place and turn, and shifted by 1 or 2 it gives the
        // seeds.
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            Shell(floor.At(side * 0.48f, 0, -0.04f).Turned(side * -8), 0.36f, 0.52f, 0.62f);
            Shell(floor.At(side * 0.48f, 0, 0.2f).Turned(side * -8), 0.31f, 0.42f, 0.45f);
            lot.At(side * 0.86f, -0.86f).Lantern(0.34f);
            lot.At(side * 0.6f, -0.9f).Planter(seed: side + 1);
            lot.At(side * 0.85f, 0.85f).Tree(0.36f, side + 2);
        }

        // An evening on the open stage.
        var stage = floor.At(0, 0, -0.5f);
        stage.Cylinder(0.24f, 0.04f, Paints.Wood, 12);
        stage.At(0, 0.04f, -0.04f).Scaled(1.15f).Standing(2);
        lot.At(-0.2f, -0.92f).Turned(180).Standing(5);
        lot.At(0.2f, -0.94f).Turned(180).Standing(1);
    }

    private static void SwanBody(MeshKit kit)
    {
        kit.At(y: -0.01f).Scaled(0.8f, 0.7f, 1.3f).Ball(0.055f, Paints.White);
        kit.Beam(new(0, 0.03f, -0.05f), new(0, 0.12f, -0.07f), 0.02f, Paints.White);
        kit.At(0, 0.11f, -0.085f).Closed(0.024f, 0.024f, 0.04f, Paints.White);
        kit.At(0, 0.112f, -0.112f).Closed(0.016f, 0.012f, 0.02f, Paints.Orange);
    }

    private static void Orbit(MeshKit kit, float radius, Action<MeshKit> planet)
    {
        // The bar is moved by half its length, so it reaches from the axis to the planet.
        kit.At(0, 0, -radius / 2).Closed(0.01f, 0.01f, radius, Paints.Gold);
        planet(kit.At(0, -0.055f, -radius));
    }

    /// <summary>Half of a pointed vault, low at the back, that opens to the front over a wall of glass behind a curtain.</summary>
    private static void Shell(MeshKit kit, float width, float length, float height)
    {
        // Fewer ribs and rows for the distant mesh. Both calls use the same measures, so the
        // outline hardly changes from one to the other.
        Vault(kit.Detail, width, length, height, 5, 4);
        Vault(kit.Distant, width, length, height, 3, 3);
    }

    private static void Vault(MeshKit place, float width, float length, float height, int ribs, int rows)
    {
        // The left half is the mirror image of the right one.
        foreach (var kit in (ReadOnlySpan<MeshKit>)[place, place.Scaled(-1, 1, 1)])
        {
            // Gold along the ridge.
            for (var rib = 0; rib < ribs; rib++)
            {
                // Half of the golden strip, lifted 0.006 off the shell. Its mirror image adds the
                // other half.
                var (low, high) = (On(rib, rows) + new Vector3(0, 0.006f, 0), On(rib + 1, rows) + new Vector3(0, 0.006f, 0));
                var down = new Vector3(0.018f, -0.014f, 0);
                kit.Face(Paints.Gold, low + down, high + down, high, low);
            }

            for (var row = 0; row < rows; row++)
            {
                for (var rib = 0; rib < ribs; rib++)
                {
                    var paint = (rib + row) % 2 == 0 ? Pearl : Pearl.Times(0.94f);
                    kit.Face(paint, On(rib, row), On(rib + 1, row), On(rib + 1, row + 1), On(rib, row + 1));
                }

                // From inside, then the rim, glass, and half a curtain before it.
                var (last, next) = (ribs - 1, row + 1);
                // The corners go round the other way than outside, so this face is seen from
                // within. The front band is enough, as the glass closes off what lies behind it.
                kit.Face(Pearl.Times(0.86f), On(last, next), On(ribs, next), On(ribs, row), On(last, row));
                kit.Face(Paints.Gold, On(ribs, row, 0.91f), On(ribs, next, 0.91f), On(ribs, next), On(ribs, row));
                // Glass spans from the middle, 0, to the shell, 1. The curtain covers the outer
                // part of that, 0.012 before the glass.
                kit.Face(Paint.LitGlass, Inside(row, 0), Inside(next, 0), Inside(next, 1), Inside(row, 1));
                kit.At(z: -0.012f).Face(Velvet, Inside(row, Drawn(row)), Inside(next, Drawn(next)), Inside(next, 1), Inside(row, 1));
            }
        }

        Vector3 On(int rib, int row, float size = 1)
        {
            // Along runs from the back, 0, to the opening, 1, and up from the floor to the ridge.
            var (along, up) = (rib / (float)ribs, row / (float)rows);
            // At the back this is 0, so a whole rib shrinks to one point on the floor. At the
            // ridge 1 - up * up makes x 0, and the two halves meet there.
            var rise = MathF.Sin(along * MathF.PI / 2);
            // Draws the peak forward over the opening. In the great hall, 0.88 long, the front
            // edge stands at z -0.44 on the floor and at about -0.63 on the ridge.
            var lean = 0.22f * length * along * up * up;
            return new Vector3(width / 2 * MathF.Pow(rise, 0.7f) * (1 - (up * up)) * size, height * rise * up * size, (length * (0.5f - along)) - lean);
        }

        // One rib behind the opening and slightly smaller than the shell, so the glass stays
        // inside. Aside scales just x: 0 is the middle, 1 the side.
        Vector3 Inside(int row, float aside) => On(ribs - 1, row, 0.97f) * new Vector3(aside, 1, 1);

        // Wider open at the floor.
        float Drawn(int row) => 0.7f - (0.48f * row / rows);
    }
}
