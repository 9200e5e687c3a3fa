/*
 * Builds oversized food, instruments and fairground pieces whose parts are fractions of one size,
 * so that they scale as a whole. Most solids come straight from the mesh kit, while flat details
 * are laid on as layers of Disc and Patch through a temporary Wall. Pieces with two faces run the
 * same steps on the kit and on a copy turned by 180 degrees. Wheel supplies the upright discs for
 * Vinyl and Guitar.
 */
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>Things as large as a roof: from afar they tell what a shop sells. They look to the front and to the back.</summary>
internal static class Giants
{
    /// <summary>A ring with icing that lies on the roof; the size is its width.</summary>
    public static void Donut(this MeshKit kit, float size, Paint icing)
    {
        // The two add up to half the size, which makes the ring as wide as asked.
        var (outer, tube) = (size * 0.33f, size * 0.17f);
        Span<(float, float)> dough = stackalloc (float, float)[3];
        Span<(float, float)> glaze = stackalloc (float, float)[5];
        for (var i = 0; i < 3; i++)
        {
            // The dough runs from -100 to 0 degrees, from underneath to the outermost point. The
            // icing takes over there and goes on over the top to the hole, 4 per cent wider so
            // that it overhangs.
            var angle = (-100 + (i * 50)) * MathF.PI / 180;
            dough[i] = (outer + (MathF.Cos(angle) * tube), tube + (MathF.Sin(angle) * tube));
        }

        for (var i = 0; i < 5; i++)
        {
            var angle = i * 45 * MathF.PI / 180;
            glaze[i] = (outer + (MathF.Cos(angle) * tube * 1.04f), tube + (MathF.Sin(angle) * tube));
        }

        kit.Lathe(0xD9984E, 14, null, dough);
        kit.Lathe(icing, 14, 0x9A6238, glaze);
        for (var i = 0; i < 14; i++)
        {
            // Fourteen steps of 25.7 degrees go once around; sprinkles fall by turns outside and
            // inside the crest of the ring.
            var sprinkle = kit.Turned(i * 25.7f).At(0, tube * 1.9f, outer + (tube * (i % 2 == 0 ? 0.3f : -0.3f)));
            sprinkle.Turned(i * 50).Box(size * 0.07f, size * 0.03f, size * 0.025f, ((Paint[])[Paints.White, Paints.Yellow, Paints.Blue])[i % 3]);
        }
    }

    public static void Burger(this MeshKit kit, float size)
    {
        kit.Lathe(Paint.Rgb(0xD9984E), 10, null, (size * 0.4f, 0), (size * 0.46f, size * 0.12f));
        // Each layer starts where the one below ends, or a little earlier, so a new thickness
        // moves all that lie above. Sway is set to 0 because this leaf colour must not move in the
        // wind here.
        kit.At(y: size * 0.12f).Cylinder(size * 0.49f, size * 0.08f, Paints.Leaves with { Sway = 0 }, 7);
        kit.At(y: size * 0.2f).Cylinder(size * 0.46f, size * 0.1f, 0x6B3F2A, 10);
        // With just four sides, and turned, the slice shows its corners beyond the round layers.
        kit.At(y: size * 0.3f).Turned(20).Cylinder(size * 0.5f, size * 0.035f, Paints.Yellow, 4);
        kit.At(y: size * 0.33f).Cylinder(size * 0.46f, size * 0.05f, Paints.Red, 10);
        kit.At(y: size * 0.38f).Dome(size * 0.47f, 0xD9984E, 10, 0.72f);
    }

    public static void IceCream(this MeshKit kit, float size, Paint first, Paint second)
    {
        kit.Lathe(0xD9A45E, 8, null, (size * 0.04f, 0), (size * 0.2f, size * 0.5f));
        // The first ball is placed at 0.4 while the cone runs up to 0.5, so it sits inside the
        // rim.
        kit.At(y: size * 0.4f).Ball(size * 0.22f, first, fine: true);
        kit.At(y: size * 0.66f).Ball(size * 0.17f, second, fine: true);
        kit.At(y: size * 0.96f).Ball(size * 0.05f, Paints.Red);
    }

    public static void Cup(this MeshKit kit, float size, Paint paint)
    {
        kit.Lathe(paint, 10, 0x6B4630, (size * 0.26f, 0), (size * 0.42f, size * 0.3f), (size * 0.44f, size * 0.62f));
        kit.At(y: size * 0.22f).Lathe(Paints.White, 10, null, (size * 0.395f, 0), (size * 0.435f, size * 0.14f));
        kit.At(size * 0.5f, size * 0.18f).Box(size * 0.14f, size * 0.07f, size * 0.08f, paint);
        kit.At(size * 0.5f, size * 0.42f).Box(size * 0.14f, size * 0.07f, size * 0.08f, paint);
        // This upright joins the outer ends of the two arms and closes the handle.
        kit.At(size * 0.58f, size * 0.18f).Box(size * 0.07f, size * 0.3f, size * 0.08f, paint);
    }

    /// <summary>A slice that stands on its tip.</summary>
    public static void Pizza(this MeshKit kit, float size)
    {
        foreach (var side in (ReadOnlySpan<MeshKit>)[kit, kit.Turned(180)])
        {
            var place = side.At(z: -size * 0.05f);
            place.Face(Paints.Yellow, new(0, 0, 0), new(-size * 0.36f, size * 0.84f, 0), new(size * 0.36f, size * 0.84f, 0));
            var wall = new Wall(place, size, size);
            wall.Disc(-size * 0.1f, size * 0.66f, size * 0.09f, Paints.Red).Disc(size * 0.13f, size * 0.58f, size * 0.09f, Paints.Red).Disc(0, size * 0.36f, size * 0.08f, Paints.Red);
            // Each pass closes only its own edge at +x. After the half turn that is the other edge
            // of the slice, so both are shut, and the depth of 0.1 just spans the gap between the
            // two faces.
            place.Face(0xC98A46, new(size * 0.36f, size * 0.84f, 0), new(size * 0.36f, size * 0.84f, size * 0.1f), new(0, 0, size * 0.1f), new(0, 0, 0));
        }

        kit.At(y: size * 0.82f).Closed(size * 0.82f, size * 0.14f, size * 0.16f, 0xC98A46);
    }

    public static void Bread(this MeshKit kit, float size)
    {
        kit.Box(size, size * 0.26f, size * 0.42f, 0xC98A46, size * 0.1f);
        for (var i = 0; i < 3; i++)
        {
            kit.At((i - 1) * size * 0.28f, size * 0.26f).Turned(25).Box(size * 0.07f, size * 0.05f, size * 0.34f, 0xF0CD8E);
        }
    }

    /// <summary>A record that stands on its edge.</summary>
    public static void Vinyl(this MeshKit kit, float size, Paint label)
    {
        // The middle is lower than the radius, so the record sinks 0.02 of its size into the roof
        // instead of touching it at a point.
        kit.At(y: size * 0.48f).Wheel(size * 0.5f, size * 0.08f, Paints.Dark, 16);
        foreach (var front in (ReadOnlySpan<MeshKit>)[kit, kit.Turned(180)])
        {
            // The disc is 0.04 of the size thick to either side; 0.042 puts the rings just outside
            // it.
            new Wall(front.At(0, size * 0.48f, -size * 0.042f), size, size).Disc(0, 0, size * 0.38f, 0x4A505A).Disc(0, 0, size * 0.19f, label, 2).Disc(0, 0, size * 0.04f, Paints.White, 3);
        }
    }

    public static void Guitar(this MeshKit kit, float size, Paint wood)
    {
        // Everything hangs on this tilted kit, so the guitar leans as one piece.
        var body = kit.Tilted(0, 0, -18);
        body.At(y: size * 0.2f).Wheel(size * 0.21f, size * 0.1f, wood);
        body.At(y: size * 0.42f).Wheel(size * 0.15f, size * 0.1f, wood);
        body.At(y: size * 0.5f).Closed(size * 0.06f, size * 0.38f, size * 0.06f, Paints.DarkWood);
        body.At(y: size * 0.86f).Closed(size * 0.11f, size * 0.14f, size * 0.07f, wood);
        // The shift comes after the turn, so it leads outwards at the back as well.
        foreach (var front in (ReadOnlySpan<MeshKit>)[body.At(z: -size * 0.052f), body.Turned(180).At(z: -size * 0.052f)])
        {
            // The dark strip needs layer 2, as it crosses the sound hole.
            new Wall(front, size, size).Disc(0, size * 0.3f, size * 0.075f, Paints.Dark).Patch(0, size * 0.1f, size * 0.14f, size * 0.04f, Paints.DarkWood).Patch(0, size * 0.3f, size * 0.055f, size * 0.3f, Paints.DarkWood, 2);
        }
    }

    /// <summary>A thick disc about its middle, upright, with both faces shut.</summary>
    public static void Wheel(this MeshKit kit, float radius, float thickness, Paint paint, int sides = 12)
    {
        kit.Tilted(90).At(y: -thickness / 2).Cylinder(radius, thickness, paint, sides);
        // A cylinder of no height, facing the other way, supplies the face that the first one
        // leaves open.
        kit.Tilted(-90).At(y: thickness / 2).Cylinder(radius, 0, paint, sides);
    }

    /// <summary>Two quavers under a beam.</summary>
    public static void Notes(this MeshKit kit, float size, Paint paint)
    {
        foreach (var x in (ReadOnlySpan<float>)[-0.26f, 0.26f])
        {
            kit.At((x - 0.08f) * size).Scaled(1.25f, 0.9f, 0.6f).Ball(size * 0.13f, paint);
            kit.At(x * size, size * 0.1f).Closed(size * 0.06f, size * 0.8f, size * 0.06f, paint);
        }

        // The beam is as wide as the stems are apart, counted from their outer edges: 0.29 of the
        // size to either side.
        kit.At(y: size * 0.78f).Closed(size * 0.58f, size * 0.16f, size * 0.07f, paint);
    }

    public static void Speaker(this MeshKit kit, float height, Paint? paint = null)
    {
        kit.Box(height * 0.55f, height, height * 0.5f, paint ?? Paints.Dark, height * 0.04f);
        // The wall stands at half the depth of the box, on its front; the back stays plain.
        new Wall(kit.At(z: -height * 0.25f), height * 0.55f, height).Disc(0, height * 0.3f, height * 0.2f, Paints.Metal).Disc(0, height * 0.3f, height * 0.1f, Paints.Dark, 2).Disc(0, height * 0.72f, height * 0.12f, Paints.Metal);
    }

    /// <summary>A ball of two colours, as for the beach.</summary>
    public static void BeachBall(this MeshKit kit, float size, Paint paint)
    {
        var radius = size / 2;
        for (var i = 0; i < 8; i++)
        {
            for (var ring = 0; ring < 5; ring++)
            {
                kit.Face(i % 2 == 0 ? paint : Paints.White, At(i + 1, ring), At(i + 1, ring + 1), At(i, ring + 1), At(i, ring));
            }
        }

        Vector3 At(int side, int ring)
        {
            var (around, up) = (side * MathF.Tau / 8, ring * MathF.PI / 5);
            // The lowest point comes out at y 0, so the ball rests on its origin. At both poles
            // the radius is practically 0, and the four-cornered faces shrink to triangles there.
            return new Vector3(MathF.Sin(around) * MathF.Sin(up) * radius, radius - (MathF.Cos(up) * radius), MathF.Cos(around) * MathF.Sin(up) * radius);
        }
    }

    /// <summary>A wheel with cabins; its foot is as wide as half its height.</summary>
    public static void FerrisWheel(this MeshKit kit, float size, Paint rim, params ReadOnlySpan<Paint> cabins)
    {
        var (radius, hub) = (size * 0.44f, new Vector3(0, size * 0.52f, 0));
        const int Spokes = 8;
        foreach (var z in (ReadOnlySpan<float>)[-size * 0.07f, size * 0.07f])
        {
            kit.Beam(new(-size * 0.26f, 0, z * 1.6f), hub with { Z = z }, size * 0.035f, Paints.White);
            kit.Beam(new(size * 0.26f, 0, z * 1.6f), hub with { Z = z }, size * 0.035f, Paints.White);
            for (var i = 0; i < Spokes; i++)
            {
                // The last step asks for point 8, which is point 0 again and closes the rim.
                var (here, next) = (OnRim(i), OnRim(i + 1));
                kit.Beam(hub with { Z = z }, here with { Z = z }, size * 0.014f, rim);
                kit.Beam(here with { Z = z }, next with { Z = z }, size * 0.022f, rim);
            }
        }

        kit.At(hub).Tilted(90).At(y: -size * 0.09f).Cylinder(size * 0.05f, size * 0.18f, Paints.Gold, 8);
        for (var i = 0; i < Spokes; i++)
        {
            // Cabins are only shifted, not turned, so they hang upright all around. They take the
            // colours in turn, and at least one must be given, as the remainder divides by their
            // number.
            var cabin = kit.At(OnRim(i)).At(y: -size * 0.1f);
            cabin.Closed(size * 0.1f, size * 0.05f, size * 0.09f, cabins[i % cabins.Length]);
            cabin.At(y: size * 0.05f).Box(size * 0.085f, size * 0.035f, size * 0.08f, Paint.Glass);
            cabin.At(y: size * 0.085f).Box(size * 0.1f, size * 0.018f, size * 0.09f, cabins[i % cabins.Length]);
        }

        // The half step lets the wheel stand on a flat side. The lowest cabins then end about
        // 0.013 of the size above the ground; with a point straight down, one would end 0.02 below
        // it.
        Vector3 OnRim(int i) => hub + (new Vector3(MathF.Sin((i + 0.5f) * MathF.Tau / Spokes), MathF.Cos((i + 0.5f) * MathF.Tau / Spokes), 0) * radius);
    }
}
