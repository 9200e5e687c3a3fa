using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>White flat roofs over striped awnings, from the kiosk to the galleria.</summary>
internal static class Shops
{
    public static BuildingFamily Family { get; } = new(
        "Shop", ZoneType.SHOP, Kiosk, CornerShop, Bookshop, TwinShops, MarketHall, Supermarket, FashionHouse, DepartmentStore, Mall, Galleria) { GrownLooks = 3, LastLooks = 4 };

    private static void Kiosk(Lot lot)
    {
        var hut = lot.Plaza().At(0, 0.06f).Box(0.4f, 0.28f, 0.34f, Tone.Wall);
        var cloth = lot.Look == 0 ? Tone.Accent : Tone.SecondAccent;
        hut.Ledge(0, 0.09f, 0.012f, cloth);
        hut.Sides(s => s.Window(0, 0.12f, s.Width * 0.7f, 0.12f, Facades.Shop));
        hut.Sides(s => s.Awning(0.28f, cloth, awningWidth: s.Width + 0.06f, reach: 0.1f, drop: 0.04f, stripes: 5));
        hut.Top.At(y: 0.006f).Hip(0.46f, 0.4f, 0.13f, cloth, 0.02f);
        // An ice cream is known from afar.
        hut.Top.At(y: 0.09f).Lathe(0xE2B06A, 7, null, (0.012f, 0), (0.05f, 0.11f));
        hut.Top.At(y: 0.18f).Ball(0.062f, Paints.Pink, 0.1f);
        hut.Top.At(y: 0.255f).Ball(0.042f, Paints.White, 0.1f);

        Stand(lot.At(-0.3f, -0.22f), Paints.Red);
        Stand(lot.At(0.3f, -0.22f), Paints.Orange);
        lot.At(0.36f, 0.34f).Tree(0.3f, lot.Seed);
        lot.At(-0.34f, 0.3f).Crates(lot.Seed);
        lot.At(-0.06f, -0.28f).Turned(170).Standing(lot.Seed);
        lot.At(0.1f, -0.36f).Turned(205).Standing(lot.Seed + 3);
        lot.At(0.37f, 0.02f).Parasol(Paints.Red, Paints.White, 0.16f);
        lot.At(0.34f, -0.07f).Turned(180).Sitting(lot.Seed + 1, 0.05f);
    }

    private static void CornerShop(Lot lot)
    {
        var walls = lot.Plaza().At(0, 0.08f).Box(0.7f, 0.32f, 0.54f, Tone.Wall);
        walls.Front.ShopFront(0.21f, Tone.Accent).Awning(0.25f, Tone.Accent).Panel(0, 0.255f, 0.4f, 0.055f, 0.02f, Tone.Accent);
        walls.Left.Part(0, 0, 1, 0.72f).Windows(2, 1, Facades.Shop);
        walls.Left.Awning(0.25f, Tone.Accent);
        walls.Right.Windows(2);
        walls.Back.Door(Tone.Accent, 0.2f).Window(-0.12f, 0.12f, 0.16f, 0.1f);
        walls.Parapet(0.045f, Tone.Trim, Tone.Roof);
        walls.Top.At(0.18f, 0, 0.1f).AirUnit(0.12f);
        walls.Top.At(-0.2f, 0, 0.1f).Skylight(0.16f);
        Stand(lot.At(-0.2f, -0.32f), Paints.Red);
        lot.At(0.38f, -0.3f).Planter();
        lot.At(0.16f, -0.34f).Turned(140).Standing(lot.Seed + 1);
        lot.At(-0.4f, 0.38f).Crates(lot.Seed);
    }

    private static void Bookshop(Lot lot)
    {
        var low = lot.Plaza().At(0, 0.08f).Box(0.64f, 0.22f, 0.5f, Tone.Accent);
        low.Front.ShopFront(0.2f, Tone.SecondAccent);
        low.Left.Windows(2, 1, Facades.Shop);
        low.Right.Windows(2, 1, Facades.Shop);
        low.Ledge(0.2f, 0.03f, 0.02f, Tone.Trim);
        var high = low.Top.Box(0.62f, 0.26f, 0.48f, Tone.Wall);
        high.Sides(s => s.Windows(3, 1, Facades.Cottage));
        high.Front.Panel(0, 0.03f, 0.2f, 0.2f, 0.07f, Tone.Trim);
        new Wall(high.Front.Kit.At(z: -0.07f), 0.2f, 0.22f).Window(0, 0.06f, 0.15f, 0.14f, Facades.Plain);
        high.Parapet(0.05f, Tone.Trim, Tone.Roof);
        high.Top.At(-0.04f, 0.01f, -0.02f).Turned(14).Box(0.34f, 0.05f, 0.24f, Tone.SecondAccent);
        high.Top.At(-0.04f, 0.06f, -0.02f).Turned(14).Box(0.32f, 0.02f, 0.23f, Paints.White);
        high.Top.At(-0.02f, 0.08f, -0.01f).Turned(-6).Box(0.32f, 0.06f, 0.22f, Tone.Accent);
        high.Top.At(-0.02f, 0.14f, -0.01f).Turned(-6).Box(0.3f, 0.015f, 0.21f, Paints.White);
        lot.At(-0.26f, -0.34f).Bench();
        lot.At(-0.28f, -0.35f).Sitting(lot.Seed + 2);
        lot.At(0.28f, -0.32f).Lantern();
        lot.At(-0.39f, 0.36f).Tree(0.32f, lot.Seed);
        lot.At(0.2f, -0.32f).Planter();
    }

    private static void TwinShops(Lot lot)
    {
        lot.Plaza();
        foreach (var (x, height, wall, cloth) in ((float, float, Paint, Paint)[])[(-0.21f, 0.56f, Tone.Wall, Tone.Accent), (0.21f, 0.48f, Tone.SecondWall, Tone.SecondAccent)])
        {
            var walls = lot.At(x, 0.07f).Box(0.42f, height, 0.58f, wall);
            walls.Front.ShopFront(0.2f, cloth, doorWidth: 0.09f).Awning(0.25f, cloth, stripes: 5);
            walls.Front.Above(0.25f).Windows(2, 1, Facades.Cottage);
            (x < 0 ? walls.Left : walls.Right).Windows(3, 2, Facades.Cottage);
            walls.Back.Windows(2, 2, Facades.Cottage);
            walls.Parapet(0.045f, Tone.Trim, Tone.Roof);
        }

        lot.At(-0.21f, 0.12f, 0.56f).WaterTank(0.2f);
        lot.At(0.21f, 0.16f, 0.48f).AirUnit(0.12f);
        lot.At(0.21f, -0.08f, 0.48f).Parasol(Tone.SecondAccent, size: 0.1f);
        lot.At(0.1f, -0.02f, 0.48f).Planter();
        Stand(lot.At(-0.32f, -0.36f), Paints.Orange);
        lot.At(0.3f, -0.36f).Parasol(Tone.SecondAccent, size: 0.09f);
    }

    private static void MarketHall(Lot lot)
    {
        var hall = lot.Plaza().At(0, 0.06f).Box(0.74f, 0.34f, 0.6f, Tone.Wall);
        hall.Sides(s => s.ArchWindows(5, 1, 0.66f, 0.84f));
        hall.Ledge(0, 0.04f, 0.012f, Tone.Base).Ledge(0.32f, 0.025f, 0.015f, Tone.Trim);
        hall.Top.Gable(0.74f, 0.6f, 0.17f, Paint.Glass, Tone.Wall, 0.02f);
        foreach (var x in (float[])[-0.37f, -0.185f, 0, 0.185f, 0.37f])
        {
            hall.Top.At(x, 0.014f).Gable(0.02f, 0.6f, 0.175f, Tone.Trim, Tone.Trim, 0.02f);
        }

        hall.Top.At(y: 0.17f).Skylight(0.5f, 0.1f, 0.06f);
        hall.Front.Panel(0, 0, 0.2f, 0.42f, 0.05f, Tone.Accent);
        new Wall(hall.Front.Kit.At(z: -0.05f), 0.2f, 0.4f).ArchWindow(0, 0, 0.13f, 0.22f, Paint.LitGlass).Clock(0, 0.33f, 0.055f);
        Stall(lot.At(-0.28f, -0.36f), Tone.Accent);
        Stall(lot.At(0.28f, -0.36f), Tone.SecondAccent);
    }

    private static void Supermarket(Lot lot)
    {
        var hall = lot.Plaza().At(0.02f, 0.14f).Box(0.84f, 0.36f, 0.56f, Tone.Wall);
        hall.Ledge(0.285f, 0.07f, 0.02f, Tone.Accent);
        hall.Front.Below(0.28f).Windows(6, 1, Facades.Shop);
        hall.Left.Windows(3);
        hall.Parapet(0.03f, Tone.Trim, Tone.Roof);
        var entrance = lot.At(-0.22f, -0.15f).Box(0.3f, 0.46f, 0.12f, Tone.Accent);
        entrance.Front.Below(0.24f).Windows(2, 1, Facades.Shop with { Glass = Paint.LitGlass });
        entrance.Front.Disc(0, 0.35f, 0.075f, Paints.White).Disc(0, 0.35f, 0.052f, Tone.SecondAccent, 2);
        switch (lot.Look)
        {
            case 1:
                hall.Top.Sawtooth(0.78f, 0.5f, 3, 0.14f, Tone.Accent, Tone.Wall);
                break;
            case 2:
                hall.Top.RoofGarden(0.76f, 0.48f, lot.Seed);
                break;
            default:
                hall.Top.At(0.24f, 0, 0.1f).AirUnit(0.13f);
                hall.Top.At(0.04f, 0, 0.1f).AirUnit(0.13f);
                hall.Top.At(-0.2f, 0, 0.08f).SolarPanels(2, 0.12f);
                break;
        }

        lot.At(0.2f, -0.3f, 0.002f).Ground(0.4f, 0.28f, Paints.Asphalt, 2);
        for (var i = 0; i < 3; i++)
        {
            lot.At(0.07f + (i * 0.13f), -0.3f, 0.006f).ParkedCar(((Paint[])[Paints.Red, Paints.Blue, Paints.White])[(i + lot.Seed) % 3]);
        }

        lot.At(-0.36f, -0.38f).Planter();
    }

    private static void FashionHouse(Lot lot)
    {
        var body = lot.Plaza().At(0, 0.05f).Box(0.72f, 0.86f, 0.66f, Tone.Wall);
        body.Front.Below(0.22f).Windows(4, 1, Facades.Shop with { Glass = Paint.LitGlass });
        body.Sides(s => s.Awning(0.25f, Tone.Accent, reach: 0.08f));
        body.Front.Above(0.26f).Part(0, 0, 0.62f, 1).Curtain(3, 4);
        body.Left.Above(0.26f).Part(0.38f, 0, 0.62f, 1).Curtain(3, 4);
        body.Right.Above(0.26f).Windows(4, 3);
        body.Back.Above(0.26f).Windows(4, 3);
        body.Front.Panel(0.24f, 0.3f, 0.16f, 0.5f, 0.04f, Tone.Accent);
        new Wall(body.Front.Kit.At(0.24f, 0.3f, -0.04f), 0.16f, 0.5f).Disc(0, 0.39f, 0.045f, Tone.Trim).Disc(0, 0.25f, 0.045f, Tone.Trim).Disc(0, 0.11f, 0.045f, Tone.Trim);
        body.Parapet(0.05f, Tone.Trim, Tone.Roof);
        switch (lot.Look)
        {
            case 1:
                body.Top.Hip(0.56f, 0.5f, 0.26f, Paint.Glass, 0);
                break;
            case 2:
                body.Top.RoofGarden(0.64f, 0.58f, lot.Seed);
                body.Top.Pergola(0.4f, 0.3f, 0.16f, Tone.Accent);
                break;
            default:
                body.Top.At(-0.1f, 0, 0.05f).Turned(45).Billboard(0.28f, 0.13f, Tone.SecondAccent);
                body.Top.At(0.2f, 0, 0.16f).AirUnit(0.14f);
                break;
        }

        lot.At(-0.3f, -0.38f).Planter();
        lot.At(0.3f, -0.38f).Planter(seed: 1);
    }

    private static void DepartmentStore(Lot lot)
    {
        var low = lot.Plaza().At(0, 0.03f).Box(0.82f, 0.26f, 0.76f, Tone.Base);
        low.Sides(s => s.Windows(5, 1, Facades.Shop with { Glass = Paint.LitGlass }).Awning(0.26f, Tone.Accent, reach: 0.07f, stripes: 9));
        var body = low.Top.Storeys(0.8f, 0.74f, 4, Tone.Wall, 6, Facades.Plain with { Height = 0.7f }, 0.18f);
        body.Belts(2, Tone.Trim);
        body.Sides(s => s.Panel(0, 0, 0.18f, 0.78f, 0.03f, Tone.SecondWall));
        body.Sides(s => new Wall(s.Kit.At(z: -0.03f), 0.18f, 0.78f).ArchWindow(0, 0.04f, 0.11f, 0.5f).Clock(0, 0.66f, 0.06f));
        body.Parapet(0.05f, Tone.Trim, Tone.Roof);
        switch (lot.Look)
        {
            case 1:
                // A clock tower.
                var tower = body.Top.Box(0.28f, 0.4f, 0.28f, Tone.Wall);
                tower.Sides(static s => s.Clock(0, 0.26f, 0.09f));
                tower.Hip(0.26f, Tone.Accent, 0.04f);
                tower.Top.At(y: 0.24f).Mast(0.16f, Paints.Gold);
                break;
            case 2:
                // What is new this season.
                body.Top.At(y: 0.02f).Closed(0.46f, 0.05f, 0.38f, Tone.Accent);
                body.Top.At(y: 0.07f).Box(0.4f, 0.24f, 0.32f, Paints.White);
                body.Top.At(y: 0.07f).Box(0.08f, 0.26f, 0.34f, Tone.Accent);
                body.Top.At(y: 0.07f).Box(0.42f, 0.255f, 0.08f, Tone.Accent);
                body.Top.At(-0.07f, 0.34f).Ball(0.07f, Tone.Accent);
                body.Top.At(0.07f, 0.34f).Ball(0.07f, Tone.Accent);
                break;
            default:
                body.Top.Cylinder(0.19f, 0.12f, Tone.Wall, 12);
                body.Top.At(y: 0.12f).Dome(0.205f, Tone.Accent, 12);
                body.Top.At(y: 0.31f).Flag(0.2f, Tone.SecondAccent);
                break;
        }

        foreach (var (x, z) in ((float, float)[])[(-0.36f, -0.33f), (0.36f, -0.33f), (0.36f, 0.33f), (-0.36f, 0.33f)])
        {
            body.Top.At(x, 0.03f, z).Flag(0.22f, Tone.Accent, 0.09f);
        }
    }

    private static void Mall(Lot lot)
    {
        lot.Plaza();
        var ring = lot.At(0, 0.02f);
        for (var floor = 0; floor < 5; floor++)
        {
            var radius = 0.44f - (floor * 0.022f);
            ring.At(y: floor * 0.21f).Cylinder(radius - 0.02f, 0.19f, floor == 0 ? Paint.LitGlass : Paint.Glass, 16);
            ring.At(y: (floor * 0.21f) + 0.17f).Cylinder(radius, 0.045f, floor % 2 == 0 ? Tone.Wall : Tone.Accent, 16, top: Tone.Roof);
        }

        var top = ring.At(y: 1.05f);
        top.Cylinder(0.2f, 0.03f, Tone.Trim, 12);
        switch (lot.Look)
        {
            case 1:
                top.At(y: 0.03f).FerrisWheel(0.56f, Tone.Accent, Paints.Yellow, Paints.Blue, Paints.Pink, Paints.White);
                break;
            case 2:
                // A circus on the roof.
                top.At(y: 0.03f).Cylinder(0.26f, 0.1f, Paints.White, 12);
                top.At(y: 0.13f).Lathe(Tone.Accent, 12, null, (0.3f, 0), (0.12f, 0.14f), (0, 0.3f));
                top.At(y: 0.42f).Flag(0.18f, Paints.Yellow, 0.12f);
                break;
            default:
                top.At(y: 0.03f).Dome(0.19f, Paint.Glass, 12, 0.9f);
                for (var i = 0; i < 6; i++)
                {
                    top.Turned(i * 60).At(z: -0.28f).Tree(0.15f, i);
                }

                break;
        }

        ring.At(0, 0, -0.42f).Box(0.26f, 0.3f, 0.1f, Tone.Accent).Front.Windows(2, 1, Facades.Shop with { Glass = Paint.LitGlass });
        foreach (var x in (float[])[-0.39f, 0.39f])
        {
            lot.At(x, -0.39f).Lantern(0.24f);
            lot.At(x, 0.39f).Tree(0.26f, lot.Seed);
        }
    }

    private static void Galleria(Lot lot)
    {
        var low = lot.Plaza().Kit.Box(0.86f, 0.36f, 0.86f, Tone.Base);
        low.Sides(s => s.ArchWindows(5, 1, 0.7f, 0.86f, Paint.LitGlass).Panel(0, 0.33f, s.Width, 0.04f, 0.015f, Paints.Gold));
        low.Parapet(0.03f, Paints.Gold, Tone.Roof);
        foreach (var (x, z) in ((float, float)[])[(-0.37f, -0.37f), (0.37f, -0.37f), (0.37f, 0.37f), (-0.37f, 0.37f)])
        {
            low.Top.At(x, 0, z).Palm(0.26f);
        }

        if (lot.Seed % 4 == 2)
        {
            // Round, with a terrace on every second floor.
            for (var i = 0; i < 6; i++)
            {
                low.Top.At(y: i * 0.22f).Cylinder(0.3f - (i * 0.016f), 0.18f, Paint.Glass, 14);
                low.Top.At(y: (i * 0.22f) + 0.17f).Cylinder(0.33f - (i * 0.016f), 0.05f, Tone.Wall, 14);
            }

            low.Top.At(y: 1.32f).Dome(0.18f, Tone.Accent, 12);
            low.Top.At(y: 1.48f).Mast(0.2f, Paints.Gold);
            return;
        }

        if (lot.Seed % 4 == 3)
        {
            // Like parcels, one on the other.
            var place = low.Top;
            foreach (var (i, paint) in ((Paint[])[Tone.SecondWall, Tone.Wall, Tone.SecondWall, Tone.Accent]).Index())
            {
                var parcel = place.Turned(i * 24).Box(0.6f - (i * 0.08f), 0.36f, 0.6f - (i * 0.08f), paint);
                parcel.Sides(s => s.Part(0.12f, 0.1f, 0.76f, 0.8f).Curtain(3, 2));
                place = low.Top.At(y: (i + 1) * 0.37f);
            }

            place.Cylinder(0.16f, 0.03f, Paints.Gold, 10);
            place.At(y: 0.03f).Mast(0.26f, Paints.Gold);
            return;
        }

        var hasBag = lot.Seed % 2 == 1;
        var tower = low.Top.Box(0.58f, hasBag ? 1.16f : 1.5f, 0.58f, Tone.Wall, 0.05f);
        tower.Sides(s => s.Part(0.1f, 0, 0.8f, 0.97f).Curtain(4, hasBag ? 7 : 9));
        foreach (var x in (ReadOnlySpan<float>)[-0.19f, 0.19f])
        {
            // Long cloths, narrow enough to leave the tower its glass.
            tower.Front.Panel(x, 0.42f, 0.08f, 0.6f, 0.03f, Tone.Accent);
            tower.Left.Panel(x, 0.42f, 0.08f, 0.6f, 0.03f, Tone.Accent);
        }

        if (hasBag)
        {
            // What one carries home from here.
            tower.Top.Box(0.3f, 0.27f, 0.2f, Tone.Accent).Sides(static s => s.Disc(0, 0.14f, 0.055f, Tone.Trim));
            foreach (var z in (ReadOnlySpan<float>)[-0.07f, 0.07f])
            {
                tower.Top.At(-0.08f, 0.27f, z).Box(0.02f, 0.08f, 0.02f, Paints.Gold);
                tower.Top.At(0.08f, 0.27f, z).Box(0.02f, 0.08f, 0.02f, Paints.Gold);
                tower.Top.At(0, 0.34f, z).Closed(0.18f, 0.02f, 0.02f, Paints.Gold);
            }
        }
        else
        {
            tower.Top.Cylinder(0.24f, 0.06f, Paints.Gold, 8);
            tower.Top.At(y: 0.06f).Lathe(Paint.Glass, 8, null, (0.2f, 0), (0.24f, 0.1f), (0, 0.36f));
            tower.Top.At(y: 0.4f).Mast(0.24f, Paints.Gold);
        }
    }

    /// <summary>A slanted tray of fruit.</summary>
    private static void Stand(MeshKit kit, Paint fruit)
    {
        kit.Box(0.16f, 0.04f, 0.07f, Paints.PaleWood);
        for (var i = 0; i < 3; i++)
        {
            kit.At((i - 1) * 0.05f, 0.035f).Box(0.042f, 0.016f, 0.055f, i == 1 ? Paints.Leaves with { Sway = 0 } : fruit);
        }
    }

    private static void Stall(MeshKit kit, Paint cloth)
    {
        Stand(kit, Paints.Orange);
        new Wall(kit.At(z: 0.05f), 0.2f, 0.15f).Awning(0.17f, cloth, awningWidth: 0.2f, stripes: 5);
        kit.At(-0.09f, 0, -0.04f).Box(0.01f, 0.12f, 0.01f, Paints.White);
        kit.At(0.09f, 0, -0.04f).Box(0.01f, 0.12f, 0.01f, Paints.White);
    }
}
