/*
 * Builds the meshes of eight food businesses, from a truck to a tower shaped like a cake, and
 * offers them as one building family. Family holds the builders as delegates; a builder is handed
 * a Lot, lays its plaza and adds parts to it. Bakery, IceParlour, Pizzeria, DonutHouse and
 * CoffeePalace begin with Shop, which lays the plaza, builds the ground floor and returns its
 * walls, so that they add just what stands above. FoodTruck, Diner and CakeTower lay the plaza
 * themselves. Lot.At takes x, z and then height, while At on a kit takes x, height and then z.
 */
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>What is served inside stands on the roof.</summary>
internal static class FoodShops
{
    /// <summary>
    /// The builders' order in this list counts, not their order below. LastLooks = 2 belongs with
    /// the last one: CakeTower tests lot.Look and builds a second model when it is 1.
    /// </summary>
    public static BuildingFamily Family { get; } = new(
        "ShopFood", ZoneType.SHOP, FoodTruck, Bakery, IceParlour, Diner, Pizzeria, DonutHouse, CoffeePalace, CakeTower)
    {
        SubType = 1,
        LastLooks = 2,
    };

    private static void FoodTruck(Lot lot)
    {
        var truck = lot.Plaza().At(-0.04f, 0.08f, 0.05f);
        foreach (var (x, z) in ((float, float)[])[(-0.17f, -0.1f), (0.17f, -0.1f), (-0.17f, 0.1f), (0.17f, 0.1f)])
        {
            // The tilt lays the axis along z, and the step back of 0.015, half the wheel's 0.03
            // length, centres it on its spot. The truck's kit is 0.05 up, so the hub is at 0.038
            // and a radius of 0.04 sinks 0.002 into the ground rather than floating above it.
            truck.At(x, -0.012f, z).Tilted(90).At(y: -0.015f).Cylinder(0.04f, 0.03f, Paints.Dark, 8);
        }

        var body = truck.Box(0.46f, 0.27f, 0.24f, Tone.Wall, 0.02f);
        body.Ledge(0.02f, 0.06f, 0.004f, Tone.Accent);
        body.Front.Window(0, 0.11f, 0.26f, 0.11f, Facades.Shop with { Glass = Paint.LitGlass }).Awning(0.26f, Tone.Accent, awningWidth: 0.32f, stripes: 5);
        // The cab spans x from 0.22 to 0.34 and the body ends at 0.23, so they overlap by 0.01 and
        // leave no gap.
        truck.At(0.28f).Box(0.12f, 0.18f, 0.22f, Tone.Accent, 0.02f).Right.Window(0, 0.08f, 0.16f, 0.07f, Facades.Plain);
        body.Top.At(-0.1f).Burger(0.16f);
        lot.At(-0.28f, -0.28f).Parasol(Tone.Accent);
        lot.At(0.02f, -0.33f).Parasol(Tone.SecondAccent);
        lot.At(0.32f, -0.26f).Planter();
        lot.At(0.36f, 0.36f).Tree(0.3f, lot.Seed);
    }

    private static void Bakery(Lot lot)
    {
        var walls = Shop(lot, 0.34f);
        walls.Top.At(y: 0.04f).Turned(8).Bread(0.46f);
        // This kit starts from the lot, not from the walls, so 0.34 repeats the height given to
        // Shop; change both together.
        lot.At(0.3f, 0.24f, 0.34f).Chimney(0.16f, Paints.Brick, 0.07f);
    }

    private static void IceParlour(Lot lot)
    {
        var walls = Shop(lot, 0.34f);
        walls.Top.At(-0.1f, 0.02f, 0.02f).IceCream(0.5f, Paints.Pink, 0xFFF1C9);
        walls.Top.At(0.2f, 0, 0.1f).AirUnit(0.11f);
        lot.At(0.36f, -0.34f).Parasol(Paints.Pink);
    }

    private static void Diner(Lot lot)
    {
        lot.Plaza();
        var walls = lot.At(0, 0.1f).Box(0.8f, 0.3f, 0.48f, Tone.Wall, 0.05f);
        // Part takes shares of the wall: 0.08 at the left plus 0.84 of width leaves the same 0.08
        // at the right.
        walls.Front.Part(0.08f, 0.3f, 0.84f, 0.5f).Windows(6, 1, Facades.Wide with { LitOfTen = 3 });
        walls.Left.Part(0.15f, 0.3f, 0.7f, 0.5f).Windows(3, 1, Facades.Wide);
        walls.Right.Part(0.15f, 0.3f, 0.7f, 0.5f).Windows(3, 1, Facades.Wide);
        walls.Ledge(0.03f, 0.03f, 0.006f, Tone.Accent).Ledge(0.25f, 0.03f, 0.02f, Tone.Accent);
        walls.Front.Door(Tone.Accent);
        walls.Top.At(-0.12f, 0.01f).Burger(0.4f);
        walls.Top.At(0.25f, 0, 0.05f).Cylinder(0.02f, 0.4f, Paints.White, 6);
        walls.Top.At(0.25f, 0.4f, 0.05f).Closed(0.2f, 0.12f, 0.05f, Tone.Accent);
        // The lamp strip is 0.04 high in the middle of the 0.12 sign. Its depth of 0.058 against
        // 0.05 lets it stand out by 0.004 on both faces; with equal depths it would be hidden or
        // flicker.
        walls.Top.At(0.25f, 0.44f, 0.05f).Closed(0.16f, 0.04f, 0.058f, Paints.Lamp);
        lot.At(-0.26f, -0.3f, 0.004f).Turned(90).ParkedCar(Tone.SecondAccent);
        lot.At(0.18f, -0.33f).Parasol(Tone.Accent);
        lot.At(0.36f, -0.34f).Planter();
    }

    private static void Pizzeria(Lot lot)
    {
        var walls = Shop(lot, 0.56f);
        // Shop uses the walls up to 0.25, so the upper windows start at 0.27.
        walls.Sides(s => s.Above(0.27f).ShutteredWindows(3, 1, Tone.SecondAccent, 0.24f));
        walls.Top.At(-0.1f, 0.01f).Pizza(0.44f);
        walls.Top.At(0.2f).Pergola(0.22f, 0.36f, 0.13f);
        walls.Top.At(0.2f).Parasol(Tone.Accent, size: 0.08f);
        lot.At(0.3f, 0.24f, 0.5f).Chimney(0.2f, Paints.Brick, 0.07f);
    }

    private static void DonutHouse(Lot lot)
    {
        var walls = Shop(lot, 0.6f);
        walls.Front.Above(0.27f).Part(0.05f, 0, 0.9f, 0.95f).Curtain(4, 1, Paint.LitGlass);
        walls.Left.Above(0.27f).Windows(3, 1, Facades.Wide);
        walls.Right.Above(0.27f).Windows(3, 1, Facades.Wide);
        walls.Back.Above(0.27f).Windows(3, 1, Facades.Wide);
        walls.Ledge(0.53f, 0.065f, 0.03f, Tone.SecondAccent);
        walls.Top.At(0, 0.01f).Donut(0.58f, Paints.Pink);
    }

    private static void CoffeePalace(Lot lot)
    {
        var low = Shop(lot, 0.3f);
        var body = low.Top.At(0, 0, 0.02f).Storeys(0.64f, 0.46f, 3, Tone.SecondWall, 4, Facades.Wide, 0.2f);
        body.Ledge(0, 0.02f, 0.016f, Tone.Trim).Ledge(0.58f, 0.03f, 0.03f, Tone.Accent);
        body.Front.Balconies(2, 3, Tone.Trim, Tone.Accent, 0.6f, 0.05f);
        body.Top.Parapet(0.68f, 0.5f, 0.03f, Tone.Trim, Tone.Roof);
        body.Top.At(y: 0.02f).Cylinder(0.26f, 0.03f, Paints.White, 14);
        // The saucer starts at 0.02 and is 0.03 thick, hence 0.05 for the cup.
        body.Top.At(y: 0.05f).Cup(0.42f, Tone.Accent);
        body.Top.At(0, 0.33f).Ball(0.07f, 0xFFF6E6, 0.4f, 3);
        lot.At(0.36f, -0.34f).Parasol(Tone.SecondAccent);
    }

    private static void CakeTower(Lot lot)
    {
        lot.Plaza();
        if (lot.Look == 1)
        {
            Sundae(lot.At(0, 0.01f));
            return;
        }

        var place = lot.At(0, 0.01f);
        place.Cylinder(0.46f, 0.04f, Paints.Gold, 16);
        place = place.At(y: 0.04f);
        for (var tier = 0; tier < 4; tier++)
        {
            // The radii are 0.42, 0.325, 0.23 and 0.135. A tier rises 0.42 plus 0.03 of icing, so
            // place climbs by 0.45 per round.
            var radius = 0.42f - (tier * 0.095f);
            const float Height = 0.42f;
            place.Cylinder(radius, Height, tier % 2 == 0 ? Tone.Wall : Tone.SecondWall, 16);
            for (var i = 0; i < 16; i++)
            {
                // The tier has 16 sides with corners at radius. The middle of a side is then
                // cos(11.25°) = 0.981 of the radius away, and the side is 2 × sin(11.25°) = 0.39
                // of it wide; both numbers must change with the count of sides. The half step
                // turns from a corner to the middle of a side.
                var side = place.Turned((i + 0.5f) * 22.5f).At(z: -radius * 0.981f);
                new Wall(side, radius * 0.39f, Height).ArchWindow(0, 0.07f, radius * 0.2f, 0.2f, (i + tier) % 5 == 0 ? Paint.LitGlass : null);
                // A drip of icing with five corners. Its tip hangs 0.1 below the tier's top on
                // even sides and 0.065 on odd ones.
                side.At(0, Height - 0.1f).Face(Tone.Accent, new(-radius * 0.2f, 0.05f, -0.012f), new(-radius * 0.2f, 0.11f, -0.006f), new(radius * 0.2f, 0.11f, -0.006f), new(radius * 0.2f, 0.05f, -0.012f), new(0, i % 2 * 0.035f, -0.012f));
            }

            place.At(y: Height).Cylinder(radius + 0.012f, 0.03f, Tone.Accent, 16);
            place = place.At(y: Height + 0.03f);
            // The top tier carries candles instead of balls. The break comes after place has moved
            // up, because the candles and the cherry below start from there.
            if (tier == 3)
            {
                break;
            }

            for (var i = 0; i < 8; i++)
            {
                // The step to the next tier is 0.095 wide. A ball of radius 0.035, set 0.045 in
                // from the edge, fits on it.
                place.Turned(i * 45).At(z: -radius + 0.045f).Ball(0.035f, i % 2 == 0 ? Paints.Red : Tone.Trim);
            }
        }

        for (var i = 0; i < 5; i++)
        {
            var candle = place.Turned(i * 72).At(z: -0.08f);
            candle.Cylinder(0.016f, 0.14f, i % 2 == 0 ? Tone.Accent : Paints.White, 6);
            candle.At(y: 0.14f).Lathe(Paints.Lamp, 5, null, (0.008f, 0), (0.018f, 0.02f), (0, 0.06f));
        }

        place.Ball(0.055f, Paints.Red);
        lot.At(0, -0.38f).Box(0.18f, 0.2f, 0.1f, Tone.Accent).Front.Door(Tone.SecondAccent, doorHeight: 0.15f);
        lot.At(-0.39f, -0.39f).Parasol(Tone.Accent);
        lot.At(0.39f, -0.39f).Parasol(Tone.SecondAccent);
    }

    /// <summary>Three scoops in a glass of five floors.</summary>
    private static void Sundae(MeshKit place)
    {
        place.Cylinder(0.4f, 0.05f, Paints.Gold, 16);
        for (var floor = 0; floor < 5; floor++)
        {
            // A floor is 0.18 of glass and a slab of 0.04, which makes the 0.22 step. Five floors
            // on the 0.05 foot end at 1.15, where the scoops start, so a change to the count or
            // the step must reach that number too.
            var (glass, radius) = (place.At(y: 0.05f + (floor * 0.22f)), 0.22f + (floor * 0.03f));
            glass.Lathe(floor % 3 == 0 ? Paint.LitGlass : Paint.Glass, 16, null, (radius, 0), (radius + 0.02f, 0.18f));
            glass.At(y: 0.18f).Cylinder(radius + 0.04f, 0.04f, floor == 4 ? Tone.Accent : Tone.Wall, 16);
        }

        var top = place.At(y: 1.15f);
        top.At(-0.14f, 0.1f, -0.07f).Ball(0.19f, Tone.SecondWall, fine: true);
        top.At(0.15f, 0.1f, -0.05f).Ball(0.19f, Paints.Pink, fine: true);
        top.At(0, 0.26f, 0.05f).Ball(0.2f, Paints.White, fine: true);
        top.At(0, 0.48f, 0.05f).Ball(0.06f, Paints.Red);
        top.Beam(new(0.1f, 0.16f, 0.13f), new(0.22f, 0.64f, 0.2f), 0.05f, 0xE2B06A);
    }

    /// <summary>
    /// Lays the plaza, so callers don't. Side and back windows stay below 0.25 whatever the height,
    /// which leaves the wall above free for the caller. The walls returned already have their
    /// parapet, and their Top is where callers put the roof piece.
    /// </summary>
    private static Block Shop(Lot lot, float height)
    {
        var walls = lot.Plaza().At(0, 0.08f).Box(0.74f, height, 0.56f, Tone.Wall);
        walls.Front.ShopFront(0.21f, Tone.Accent).Awning(0.26f, Tone.Accent, reach: 0.12f);
        walls.Left.Below(0.25f).Windows(3, 1, Facades.Shop);
        walls.Right.Below(0.25f).Windows(3, 1, Facades.Shop);
        walls.Back.Below(0.25f).Windows(3);
        walls.Parapet(0.04f, Tone.Trim, Tone.Roof);
        lot.At(-0.32f, -0.35f).Parasol(Tone.Accent, size: 0.11f);
        lot.At(-0.12f, -0.37f).Parasol(Tone.SecondAccent, size: 0.09f);
        lot.At(0.2f, -0.38f).Planter();
        return walls;
    }
}
