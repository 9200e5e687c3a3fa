using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>Glass that mirrors the sky, each year a little nearer to it.</summary>
internal static class Offices
{
    public static BuildingFamily Family { get; } = new(
        "Office", ZoneType.OFFICE, CornerOffice, GlassCube, WingOffice, Atrium, SlabOffice, TwinSlabs, SetbackTower, RoundTower, WedgeTower, SkyTower) { GrownLooks = 2, LastLooks = 4 };

    private static void CornerOffice(Lot lot)
    {
        var walls = lot.Plaza().At(0, 0.06f).Box(0.62f, 0.36f, 0.52f, Tone.Wall);
        walls.Sides(s => s.Bands(2, Tone.SecondWall));
        walls.Front.Door(Tone.Accent, 0, 0.1f, 0.15f).Canopy(0, 0.17f, 0.2f, Tone.Accent, 0.1f);
        walls.Parapet(0.04f, Tone.Trim, Tone.Roof);
        walls.Top.At(0.14f, 0, 0.08f).AirUnit(0.12f);
        walls.Top.At(-0.14f, 0, 0.08f).Dish(0.06f);

        Front(lot);
        lot.At(0.37f, 0.34f).Tree(0.28f, lot.Seed);
    }

    private static void GlassCube(Lot lot)
    {
        var cube = lot.Plaza().At(0, 0.05f).Box(0.62f, 0.56f, 0.56f, Tone.Wall);
        cube.Sides(s => s.Curtain(4, 3, Tone.SecondWall));
        cube.Front.Panel(0, 0, 0.2f, 0.2f, 0.05f, Tone.Accent);
        new Wall(cube.Front.Kit.At(z: -0.05f), 0.2f, 0.2f).Patch(0, 0, 0.14f, 0.16f, Paint.LitGlass);
        cube.Parapet(0.045f, Tone.Trim, Tone.Roof);
        cube.Top.At(0.13f, 0, 0.1f).AirUnit(0.12f);
        cube.Top.At(-0.12f).SolarPanels(2, 0.11f);
        Front(lot);
    }

    private static void WingOffice(Lot lot)
    {
        lot.Plaza();
        var low = lot.At(0.16f, -0.04f).Box(0.46f, 0.38f, 0.62f, Tone.Wall);
        low.Sides(s => s.Bands(2, Tone.SecondWall));
        low.Parapet(0.04f, Tone.Trim, Paints.Lawn);
        low.Top.At(0.12f, 0, -0.18f).Bush(0.05f, lot.Seed);
        low.Top.At(0.1f, 0, 0.12f).Tree(0.16f, lot.Seed);
        var high = lot.At(-0.18f, 0.08f).Box(0.34f, 0.8f, 0.6f, Tone.Wall);
        high.Sides(s => s.Curtain(3, 5, Tone.SecondWall));
        high.Parapet(0.05f, Tone.Trim, Tone.Roof);
        high.Top.At(0, 0, 0.12f).AirUnit(0.14f);
        high.Top.At(0, 0, -0.14f).Mast(0.22f);
        lot.At(0.16f, -0.36f).Canopy(0.22f);
        lot.At(-0.34f, -0.36f).Tree(0.26f, lot.Seed);
    }

    private static void Atrium(Lot lot)
    {
        lot.Plaza();
        foreach (var x in (float[])[-0.26f, 0.26f])
        {
            var wing = lot.At(x, 0.04f).Box(0.28f, 0.92f, 0.74f, Tone.Wall);
            wing.Sides(s => s.Bands(6, Tone.SecondWall));
            wing.Parapet(0.04f, Tone.Trim, Tone.Roof);
            wing.Top.At(0, 0, 0.18f).AirUnit(0.13f);
            wing.Top.At(0, 0, -0.16f).SolarPanels(1, 0.16f);
        }

        var hall = lot.At(0, 0.06f).Box(0.26f, 0.72f, 0.62f, Paint.Glass);
        hall.Front.Curtain(3, 5);
        hall.Back.Curtain(3, 5);
        hall.Top.Turned(90).Gable(0.62f, 0.26f, 0.12f, Paint.Glass, Paint.Glass, 0.01f);
        lot.At(0, -0.32f).Canopy(0.2f);
        Front(lot);
    }

    private static void SlabOffice(Lot lot)
    {
        var low = lot.Plaza().At(0, 0.02f).Box(0.82f, 0.2f, 0.76f, Tone.Base);
        low.Sides(s => s.Windows(5, 1, Facades.Wide));
        low.Parapet(0.03f, Tone.Trim, Paints.Lawn);
        var slab = low.Top.At(0, 0, 0.08f).Box(0.7f, 1.02f, 0.34f, Tone.Wall);
        slab.Front.Curtain(7, 7, Tone.SecondWall);
        slab.Back.Curtain(7, 7, Tone.SecondWall);
        slab.Left.Panel(0, 0, 0.1f, 1.02f, 0.02f, Tone.Accent);
        slab.Right.Panel(0, 0, 0.1f, 1.02f, 0.02f, Tone.Accent);
        slab.Parapet(0.05f, Tone.Trim, Tone.Roof);
        slab.Top.At(0.2f).AirUnit(0.16f);
        slab.Top.At(-0.1f).Box(0.2f, 0.1f, 0.16f, Tone.Wall);
        slab.Top.At(-0.1f, 0.1f).Mast(0.24f);
        low.Top.At(-0.3f, 0, -0.26f).Tree(0.2f, lot.Seed);
        low.Top.At(0.3f, 0, -0.26f).Tree(0.18f, lot.Seed + 1);
        low.Top.At(0, 0, -0.26f).Bush(0.05f, lot.Seed);
        lot.At(0, -0.36f).Canopy(0.24f);
    }

    private static void TwinSlabs(Lot lot)
    {
        var low = lot.Plaza().Kit.Box(0.84f, 0.18f, 0.8f, Tone.Base);
        low.Sides(s => s.Windows(6, 1, Facades.Wide));
        low.Parapet(0.03f, Tone.Trim, Tone.Roof);
        foreach (var (x, z, floors, wall) in ((float, float, int, Paint)[])[(-0.2f, -0.08f, 8, Tone.Wall), (0.2f, 0.08f, 10, Tone.Base)])
        {
            var height = floors * 0.14f;
            var slab = low.Top.At(x, 0, z).Box(0.32f, height, 0.52f, wall);
            slab.Sides(s => s.Curtain(s.Width > 0.4f ? 5 : 3, floors, Tone.SecondWall));
            slab.Parapet(0.05f, Tone.Trim, Tone.Roof);
            slab.Top.At(0, 0, 0.1f).AirUnit(0.13f);
        }

        low.Top.At(0, 0.34f).Closed(0.12f, 0.1f, 0.2f, Tone.Accent);
        if (lot.Look == 1)
        {
            // They share a garden.
            low.Top.At(0, 1.48f).Closed(0.76f, 0.04f, 0.7f, Tone.Trim);
            low.Top.At(0, 1.52f).RoofGarden(0.72f, 0.66f, lot.Seed);
        }
        else
        {
            low.Top.At(0, 0.7f).Closed(0.12f, 0.1f, 0.2f, Tone.Accent);
            low.Top.At(0.2f, 1.42f, -0.04f).Mast(0.26f);
        }

        lot.At(0, -0.36f).Canopy(0.24f);
    }

    private static void SetbackTower(Lot lot)
    {
        var place = lot.Plaza().Kit;
        foreach (var (size, floors, paint) in ((float, int, Paint)[])[(0.8f, 3, Tone.Base), (0.64f, 5, Tone.Wall), (0.48f, 4, Tone.Wall), (0.32f, 2, Tone.Wall)])
        {
            var height = floors * 0.14f;
            var tier = place.Box(size, height, size, paint, 0.02f);
            tier.Sides(s => s.Part(0.06f, 0, 0.88f, 0.94f).Curtain((int)(size * 8), floors, Tone.SecondWall));
            tier.Top.At(y: -0.01f).Closed(size + 0.02f, 0.025f, size + 0.02f, Tone.Trim);
            place = tier.Top.At(y: 0.015f);
        }

        if (lot.Look == 1)
        {
            place.Hip(0.32f, 0.32f, 0.36f, Tone.SecondWall, 0.01f);
        }
        else
        {
            place.Helipad(0.15f);
            place.At(0.12f, 0, 0.12f).Mast(0.28f);
        }

        lot.At(0, -0.38f).Canopy(0.24f);
        lot.At(-0.39f, -0.41f).Planter();
    }

    private static void RoundTower(Lot lot)
    {
        lot.Plaza();
        lot.Kit.Cylinder(0.43f, 0.16f, Paint.LitGlass, 16);
        lot.At(0, 0, 0.16f).Cylinder(0.45f, 0.03f, Tone.Trim, 16, top: Paints.Lawn);
        var tower = lot.At(0, 0, 0.19f);
        for (var i = 0; i < 11; i++)
        {
            tower.At(y: i * 0.145f).Cylinder(0.29f, 0.125f, i % 5 == 3 ? Tone.SecondWall.Times(1.1f) : Tone.SecondWall, 14);
            tower.At(y: (i * 0.145f) + 0.12f).Cylinder(0.305f, 0.026f, i == 10 ? Tone.Accent : Tone.Wall, 14);
        }

        for (var i = 0; i < 14; i += 2)
        {
            tower.Turned(i * 360f / 14).At(z: -0.3f).Box(0.02f, 1.6f, 0.025f, Tone.Trim);
        }

        if (lot.Look == 1)
        {
            // A restaurant that turns.
            tower.At(y: 1.6f).Lathe(Tone.SecondWall, 14, Tone.Roof, (0.16f, 0), (0.16f, 0.1f), (0.4f, 0.18f), (0.42f, 0.28f), (0.3f, 0.34f));
            tower.At(y: 1.94f).Mast(0.3f);
        }
        else
        {
            tower.At(y: 1.6f).Lathe(Tone.SecondWall, 14, null, (0.28f, 0), (0.2f, 0.14f), (0.08f, 0.22f), (0, 0.24f));
            tower.At(y: 1.82f).Mast(0.36f);
        }

        for (var i = 0; i < 5; i++)
        {
            tower.Turned((i * 72) + 20).At(z: -0.38f).Bush(0.045f, i);
        }

        lot.At(0, -0.38f).Canopy(0.24f);
    }

    private static void WedgeTower(Lot lot)
    {
        var low = lot.Plaza().Kit.Box(0.84f, 0.2f, 0.84f, Tone.Base);
        low.Sides(s => s.Windows(6, 1, Facades.Wide with { Glass = Paint.LitGlass }));
        low.Parapet(0.03f, Tone.Trim, Tone.Roof);
        var tower = low.Top.Box(0.56f, 1.56f, 0.56f, Tone.Wall);
        tower.Sides(s => s.Curtain(5, 11, Tone.SecondWall));
        tower.Top.Shed(0.56f, 0.56f, 0.5f, Tone.SecondWall, Tone.SecondWall, 0);
        tower.Left.Panel(0.16f, 0, 0.05f, 1.8f, 0.04f, Tone.Accent);
        tower.Right.Panel(-0.16f, 0, 0.05f, 1.8f, 0.04f, Tone.Accent);
        for (var i = 1; i < 4; i++)
        {
            tower.Top.At(0, (i * 0.125f) + 0.03f, (i * 0.14f) - 0.28f).Closed(0.58f, 0.02f, 0.02f, Tone.Trim);
        }

        var cube = low.Top.At(-0.26f, 0, -0.26f).Box(0.24f, 0.66f, 0.24f, Tone.Wall);
        cube.Sides(s => s.Bands(4, Tone.SecondWall));
        cube.Parapet(0.03f, Tone.Trim, Paints.Lawn);
        cube.Top.Tree(0.16f, lot.Seed);
        lot.At(0.1f, -0.4f).Canopy(0.24f);
    }

    private static void SkyTower(Lot lot)
    {
        var low = lot.Plaza().Kit.Box(0.86f, 0.24f, 0.86f, Tone.Base, 0.03f);
        low.Sides(s => s.ArchWindows(5, 1, 0.7f, 0.84f, Paint.LitGlass));
        low.Top.Closed(0.88f, 0.02f, 0.88f, Paints.Gold);
        low.Top.At(y: 0.02f).Closed(0.84f, 0.003f, 0.84f, Paints.Lawn);
        var place = low.Top.At(y: 0.02f);
        lot.At(0, -0.4f).Canopy(0.28f);
        switch (lot.Look)
        {
            case 1:
                Cone(place);
                break;
            case 2:
                Twist(place);
                break;
            case 3:
                Sail(place);
                break;
            default:
                Bamboo(place);
                break;
        }

        foreach (var (x, z) in ((float, float)[])[(-0.35f, -0.35f), (0.35f, -0.35f), (0.35f, 0.35f), (-0.35f, 0.35f)])
        {
            lot.At(x, z, 0.26f).Tree(0.2f, (int)((x + z) * 10));
        }
    }

    private static void Bamboo(MeshKit place)
    {
        for (var i = 0; i < 6; i++)
        {
            // Each storey block leans in, like the shoots of a bamboo.
            var (foot, head) = (0.5f - (i * 0.05f), 0.56f - (i * 0.05f));
            const float Height = 0.4f;
            place.Taper(foot, foot, Height, head, head, Tone.SecondWall, Tone.Trim);
            for (var side = 0; side < 4; side++)
            {
                var face = place.Turned(side * 90);
                for (var rib = 0; rib < 4; rib++)
                {
                    var share = (rib / 3f) - 0.5f;
                    face.Beam(new(share * foot, 0, -foot / 2), new(share * head, Height, -head / 2), 0.022f, rib is 0 or 3 ? Tone.Trim : Tone.Wall);
                }
            }

            place.At(y: Height - 0.02f).Closed(head + 0.03f, 0.03f, head + 0.03f, i % 2 == 1 ? Paints.Gold : Tone.Trim);
            place = place.At(y: Height + 0.01f);
        }

        place.Taper(0.2f, 0.2f, 0.2f, 0.1f, 0.1f, Tone.SecondWall, Paints.Gold);
        place.At(y: 0.2f).Mast(0.5f, Paints.Gold);
    }

    /// <summary>A fir cone of glass.</summary>
    private static void Cone(MeshKit place)
    {
        (float Radius, float Y)[] profile = [(0.24f, 0), (0.31f, 0.4f), (0.33f, 0.8f), (0.31f, 1.2f), (0.25f, 1.6f), (0.15f, 1.95f), (0, 2.15f)];
        place.Lathe(Tone.SecondWall, 14, null, profile);
        foreach (var ((radius, y), (next, above)) in profile.Zip(profile.Skip(1)))
        {
            place.At(y: y).Cylinder(radius + 0.015f, 0.035f, Tone.Wall, 14);
            place.At(y: (y + above) / 2).Cylinder(((radius + next) / 2) + 0.02f, 0.03f, Tone.Wall, 14);
        }

        place.At(y: 2.12f).Mast(0.3f, Paints.Gold);
    }

    /// <summary>Each floor is turned a little further than the one below.</summary>
    private static void Twist(MeshKit place)
    {
        const int Floors = 15;
        for (var i = 0; i < Floors; i++)
        {
            var floor = place.Turned(i * 8).At(y: i * 0.14f);
            floor.Closed(0.46f, 0.11f, 0.46f, Tone.SecondWall);
            floor.At(y: 0.11f).Closed(0.52f, 0.03f, 0.52f, Tone.Wall);
        }

        place.At(y: Floors * 0.14f).Helipad(0.17f);
    }

    /// <summary>It leans into the wind, with a white seam.</summary>
    private static void Sail(MeshKit place)
    {
        const int Floors = 9;
        for (var i = 0; i < Floors; i++)
        {
            var depth = 0.56f * MathF.Sqrt(1 - (i / (Floors + 1f)));
            var floor = place.At(0, i * 0.23f, (0.56f - depth) / 2);
            floor.Closed(0.5f, 0.2f, depth, Tone.SecondWall);
            floor.At(y: 0.2f).Closed(0.54f, 0.03f, depth + 0.03f, Tone.Wall);
        }

        place.At(0, 0, 0.3f).Closed(0.08f, 2.35f, 0.05f, Tone.Accent);
        place.At(0, 2.35f, 0.3f).Mast(0.2f, Paints.Gold);
    }

    private static void Front(Lot lot)
    {
        lot.At(-0.3f, -0.37f).Planter(Tone.Trim, lot.Seed);
        lot.At(0.3f, -0.37f).Planter(Tone.Trim, lot.Seed + 1);
        lot.At(0.18f, -0.38f).Bench();
    }

    private static void Canopy(this MeshKit kit, float width) => new Wall(kit.At(z: 0.05f), width, 0.2f).Canopy(0, 0.15f, width, Tone.Accent, 0.1f);
}
