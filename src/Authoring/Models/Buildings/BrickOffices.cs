using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>Old money: stone and brick in steps, columns and green copper.</summary>
internal static class BrickOffices
{
    public static BuildingFamily Family { get; } = new(
        "OfficeClassic", ZoneType.OFFICE, LawOffice, NewspaperHouse, ColumnHall, ClockHouse, WedgeHouse, Exchange, StepTower, CopperTower)
    {
        SubType = 1,
        LastLooks = 2,
    };

    private static void LawOffice(Lot lot)
    {
        var walls = Body(lot, 0.6f, 0.46f, 0.5f, 2, 3);
        walls.Front.Door(Tone.Accent, 0, 0.09f, 0.16f).Columns(2, 0.18f, 0.08f, width: 0.2f);
        walls.Hip(0.12f, Tone.Roof, 0.03f);
        Trees(lot);
    }

    private static void NewspaperHouse(Lot lot)
    {
        var walls = Body(lot, 0.68f, 0.56f, 0.66f, 3, 4);
        walls.Front.Door(Tone.Accent, 0, 0.1f, 0.16f);
        walls.Parapet(0.06f, Tone.Trim, Tone.Roof);
        walls.Top.At(0, 0, -0.1f).Cylinder(0.06f, 0.05f, Tone.Trim, 8);
        walls.Top.At(0, 0.04f, -0.1f).Ball(0.13f, Tone.Accent, fine: true);
        walls.Top.At(0, 0.155f, -0.1f).Tilted(18).Cylinder(0.19f, 0.025f, Paints.Gold, 14);
        walls.Top.At(0.22f, 0, 0.16f).WaterTank(0.16f);
        Trees(lot);
    }

    private static void ColumnHall(Lot lot)
    {
        lot.Plaza();
        lot.At(0, 0.02f).Box(0.84f, 0.07f, 0.76f, Paints.Stone);
        lot.At(0, -0.4f).Steps(0.44f, 0.07f, 0.09f, 3, Paints.Stone);
        var hall = lot.At(0, 0.06f, 0.07f).Box(0.66f, 0.4f, 0.54f, Tone.Wall);
        hall.Sides(s => s.ArchWindows(4, 1, 0.5f, 0.7f));
        hall.Front.Patch(0, 0, 0.62f, 0.4f, Tone.Base, 3).Door(Tone.Accent, 0, 0.12f, 0.22f);
        for (var i = 0; i < 6; i++)
        {
            lot.At((i - 2.5f) * 0.13f, -0.29f, 0.07f).Cylinder(0.026f, 0.4f, Tone.Trim, 8, 0.021f);
        }

        lot.At(0, -0.01f, 0.47f).Box(0.76f, 0.06f, 0.7f, Tone.Trim);
        lot.At(0, -0.01f, 0.53f).Turned(90).Gable(0.7f, 0.74f, 0.17f, Tone.Roof, Tone.Trim, 0.02f);
        lot.At(0, -0.365f, 0.545f).Face(Tone.Accent, new(-0.24f, 0.01f, 0), new(0, 0.12f, 0), new(0.24f, 0.01f, 0));
    }

    private static void ClockHouse(Lot lot)
    {
        var walls = Body(lot, 0.74f, 0.6f, 0.68f, 3, 5);
        walls.Parapet(0.05f, Tone.Trim, Tone.Roof);
        var tower = lot.At(0, -0.14f).Box(0.24f, 1.06f, 0.24f, Tone.SecondWall);
        tower.Front.Door(Tone.Accent, 0, 0.11f, 0.18f).ArchWindow(0, 0.28f, 0.08f, 0.34f);
        tower.Sides(s => s.Clock(0, 0.88f, 0.085f));
        tower.Ledge(0.72f, 0.025f, 0.018f, Tone.Trim).Ledge(1.04f, 0.03f, 0.025f, Tone.Trim);
        tower.Hip(0.3f, Tone.Roof, 0.02f);
        tower.Top.At(y: 0.29f).Spire(0.012f, 0.12f, Paints.Gold);
        Trees(lot);
    }

    private static void WedgeHouse(Lot lot)
    {
        // Where two streets meet at an angle: narrow in front, broad behind.
        lot.Plaza();
        System.Numerics.Vector2[] Outline(float grow) =>
            [new(-0.1f - grow, -0.38f - grow), new(-0.4f - grow, 0.36f + grow), new(0.4f + grow, 0.36f + grow), new(0.1f + grow, -0.38f - grow)];
        lot.Kit.Prism(0.24f, Tone.Base, Tone.Base, Outline(0.01f));
        lot.At(0, 0, 0.24f).Prism(0.78f, Tone.Wall, Tone.Roof, Outline(0));
        for (var i = 0; i <= 3; i++)
        {
            lot.At(0, 0, 0.22f + (i * 0.26f)).Prism(0.025f, Tone.Trim, i == 3 ? Tone.Roof : Tone.Trim, Outline(i == 3 ? 0.04f : 0.018f));
        }

        var slant = MathF.Atan2(0.3f, 0.74f) * 180 / MathF.PI;
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            var face = lot.At(side * 0.25f, -0.01f, 0.24f).Turned(side * (-90 + slant));
            new Wall(face, 0.76f, 0.78f).Windows(6, 5, Facades.Plain);
            new Wall(face.At(y: -0.22f, z: -0.01f), 0.76f, 0.2f).ArchWindows(5, 1, 0.6f, 0.84f);
        }

        new Wall(lot.At(0, -0.38f, 0.24f), 0.2f, 0.78f).Windows(1, 5, Facades.Wide);
        new Wall(lot.At(0, -0.39f), 0.2f, 0.22f).Door(Tone.Accent, 0, 0.1f, 0.16f);
        new Wall(lot.At(0, 0.36f, 0.24f).Turned(180), 0.8f, 0.78f).Windows(6, 5, Facades.Plain);
        lot.At(0, -0.22f, 1.04f).Flag(0.24f, Tone.Accent, 0.12f);
        lot.At(0.14f, 0.2f, 1.04f).WaterTank(0.18f);
        lot.At(-0.37f, -0.3f).Tree(0.26f, lot.Seed);
        lot.At(0.37f, -0.3f).Tree(0.26f, lot.Seed + 1);
    }

    private static void Exchange(Lot lot)
    {
        var low = lot.Plaza().At(0, 0.02f).Box(0.82f, 0.5f, 0.74f, Tone.SecondWall);
        low.Sides(s => s.ArchWindows(5, 1, 0.56f, 0.8f, Paint.LitGlass));
        low.Front.Columns(7, 0.42f, 0.06f, Tone.Trim);
        low.Ledge(0.46f, 0.05f, 0.025f, Tone.Trim);
        var high = low.Top.Storeys(0.68f, 0.6f, 3, Tone.Wall, 5, Facades.Plain, 0.15f);
        high.Parapet(0.05f, Tone.Trim, Tone.Roof);
        high.Top.Cylinder(0.23f, 0.14f, Tone.Trim, 12);
        high.Top.At(y: 0.14f).Dome(0.24f, Tone.Roof, 12);
        high.Top.At(y: 0.37f).Cylinder(0.05f, 0.07f, Tone.Trim, 8);
        high.Top.At(y: 0.44f).Spire(0.06f, 0.12f, Paints.Gold, 8);
        lot.At(0, -0.41f).Steps(0.4f, 0.05f, 0.08f, 2, Paints.Stone);
    }

    private static void StepTower(Lot lot)
    {
        lot.Plaza();
        var place = Steps(lot, [(0.8f, 3), (0.62f, 4), (0.46f, 4), (0.3f, 2)]);
        place.Hip(0.3f, 0.3f, 0.3f, Tone.Roof, 0.02f);
        place.At(y: 0.28f).Mast(0.3f, Paints.Gold);
    }

    private static void CopperTower(Lot lot)
    {
        lot.Plaza();
        if (lot.Look == 1)
        {
            // The time for half the city.
            var clocks = Steps(lot, [(0.86f, 4), (0.56f, 8)]).Box(0.46f, 0.44f, 0.46f, Tone.Wall);
            clocks.Sides(static s => s.Clock(0, 0.22f, 0.16f));
            clocks.Hip(0.62f, Tone.Roof, 0.05f);
            clocks.Top.At(y: 0.58f).Mast(0.3f, Paints.Gold);
            return;
        }

        var place = Steps(lot, [(0.86f, 3), (0.66f, 6), (0.52f, 4), (0.4f, 2)]);
        // Arches of copper on top of each other, with lit triangles in them.
        for (var i = 0; i < 4; i++)
        {
            var (radius, rise) = (0.26f - (i * 0.055f), 0.2f);
            place.Lathe(Tone.Roof, 8, null, (radius, 0), (radius * 0.86f, rise * 0.7f), (radius * 0.74f, rise));
            for (var side = 0; side < 8; side++)
            {
                var face = place.Turned(side * 45).At(0, 0.015f, (-radius * 0.93f) - 0.006f);
                face.Face(Paint.LitGlass, new(-radius * 0.24f, 0, 0), new(0, rise * 0.66f, radius * 0.12f), new(radius * 0.24f, 0, 0));
            }

            place = place.At(y: rise);
        }

        place.Lathe(Paints.Gold, 8, null, (0.07f, 0), (0.03f, 0.2f), (0, 0.6f));
    }

    private static MeshKit Steps(Lot lot, ReadOnlySpan<(float Size, int Floors)> tiers)
    {
        var place = lot.Kit;
        for (var i = 0; i < tiers.Length; i++)
        {
            var (size, floors) = tiers[i];
            var height = floors * 0.145f;
            var tier = place.Storeys(size, size, floors, i == 0 ? Tone.Base : Tone.Wall, (int)(size * 8), Facades.Plain with { Width = 0.5f, Height = 0.66f }, 0.145f);
            // Ribs that end above the edge lead the eye up.
            tier.Sides(s =>
            {
                s.Panel(0, 0, size * 0.2f, height + 0.07f, 0.025f, Tone.SecondWall);
                new Wall(s.Kit.At(z: -0.025f), size * 0.2f, height).Windows(1, floors, Facades.Plain);
            });
            tier.Parapet(0.03f, i == 0 ? Paints.Gold : Tone.Trim, Tone.Base);
            place = tier.Top;
        }

        new Wall(lot.At(0, (-tiers[0].Size / 2) - 0.026f), 0.3f, 0.3f).ArchWindow(0, 0, 0.11f, 0.22f, Paint.LitGlass, Paints.Gold);
        return place;
    }

    private static Block Body(Lot lot, float width, float depth, float height, int floors, int columns)
    {
        var walls = lot.Plaza().At(0, 0.06f).Box(width, height, depth, Tone.Wall);
        var ground = height / floors;
        walls.Ledge(0, 0.04f, 0.014f, Tone.Base).Ledge(ground, 0.02f, 0.014f, Tone.Trim).Ledge(height - 0.03f, 0.03f, 0.022f, Tone.Trim);
        walls.Sides(s => s.Below(ground).ArchWindows(columns, 1, 0.5f, 0.66f));
        walls.Sides(s => s.Above(ground + 0.02f).Windows(columns, floors - 1, Facades.Cottage));
        return walls;
    }

    private static void Trees(Lot lot)
    {
        lot.At(-0.34f, -0.35f).Tree(0.24f, lot.Seed);
        lot.At(0.34f, -0.35f).Tree(0.26f, lot.Seed + 1);
        lot.At(0.2f, -0.38f).Bench();
        lot.At(-0.2f, -0.38f).Lantern();
    }
}
