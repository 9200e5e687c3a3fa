/*
 * Draws the wooden homes, from a tent-shaped cabin to a palace with a tower. Family hands the
 * builder methods to BuildingFamily, and each of them draws straight onto the Lot it is given and
 * returns nothing. A builder stacks boxes through Top, dresses their walls through Sides or Front,
 * then adds roofs and a garden. On a Lot, At takes x, z and then height, but on a mesh kit such as
 * Top it takes x, y, z, so numbers can't move between the two unchanged. Negative z is the front.
 */
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>Wood, stone chimneys and roofs that snow slides from.</summary>
internal static class TimberHomes
{
    public static BuildingFamily Family { get; } = new(
        "HomeTimber", ZoneType.HOME, TentCabin, LogCabin, Chalet, LakeHouses, FramedHouse, Lodge, MountainHotel, SnowPalace)
    {
        SubType = 3,
    };

    private static void TentCabin(Lot lot)
    {
        lot.Lawn().At(0, 0.06f).TentHouse(0.5f, 0.46f, 0.52f, Tone.Roof, Tone.Wall, Tone.Accent);
        lot.At(0, -0.22f).Box(0.44f, 0.025f, 0.12f, Paints.PaleWood);
        lot.At(0.14f, 0.16f, 0.2f).Chimney(0.24f, Paints.Rock);
        Woods(lot);
    }

    private static void LogCabin(Lot lot)
    {
        var walls = lot.Lawn().At(0, 0.08f).Box(0.56f, 0.3f, 0.4f, Tone.Wall);
        walls.Sides(s => s.Boards(6, Tone.Wall.Times(0.7f)).Windows(2, 1, Facades.Cottage with { Width = 0.34f })).Ledge(0, 0.04f, 0.012f, Paints.Rock);
        walls.Gable(0.25f, Tone.Roof, 0.05f);
        walls.Front.Door(Tone.Accent);
        // The floor of the porch spans z -0.26 to -0.12 and so meets the front wall, at 0.08 - 0.2
        // = -0.12. Its roof starts at 0.2, which is also the height of the two posts, so these
        // must change together.
        lot.At(0, -0.19f).Box(0.56f, 0.03f, 0.14f, Paints.PaleWood);
        lot.At(0, -0.19f, 0.2f).Shed(0.56f, 0.13f, 0.06f, Tone.Roof, Tone.Wall, 0.01f);
        foreach (var x in (float[])[-0.26f, 0.26f])
        {
            lot.At(x, -0.245f).Box(0.02f, 0.2f, 0.02f, Paints.DarkWood);
        }

        // Partly sunk into the side wall at x 0.28, so that no gap shows. The stack clears the
        // ridge at 0.3 + 0.25 = 0.55, and its cap starts where it ends.
        lot.At(0.3f, 0.1f).Box(0.1f, 0.68f, 0.14f, Paints.Rock);
        lot.At(0.3f, 0.1f, 0.68f).Box(0.12f, 0.025f, 0.16f, Paints.DarkMetal);
        Woods(lot);
    }

    private static void Chalet(Lot lot)
    {
        var low = lot.Lawn().At(0, 0.08f).Box(0.58f, 0.2f, 0.48f, Paints.White);
        low.Sides(s => s.Windows(3, 1, Facades.Cottage)).Ledge(0, 0.04f, 0.012f, Paints.Rock);
        low.Front.Door(Tone.Accent);
        // 0.02 wider and deeper than the floor below, so it juts out 0.01 on every side.
        var high = low.Top.Box(0.6f, 0.2f, 0.5f, Tone.Wall);
        high.Sides(s => s.Boards(4, Tone.Wall.Times(0.7f)).Windows(3, 1, Facades.Cottage));
        high.Front.Balcony(0, 0, 0.56f, Paints.PaleWood, Tone.Wall, 0.09f);
        // A reach of 0.095 puts the boxes at z -0.085, by the outer edge of the balcony, which is
        // given 0.09.
        FlowerRow(high.Front, 0.045f, 0.5f, 0.095f);
        high.Gable(0.2f, Tone.Roof, 0.08f, frontToBack: true);
        high.Top.At(0, 0.05f, -0.254f).Closed(0.1f, 0.08f, 0.01f, Paint.Glass);
        lot.At(0.17f, 0.18f, 0.5f).Chimney(0.2f, Paints.Rock, 0.08f);
        Woods(lot);
    }

    /// <summary>
    /// Its firs are set one by one, because a spot of Woods, (0.37, -0.36), would lie in the pool,
    /// which covers x -0.16 to 0.4 and z -0.39 to -0.09.
    /// </summary>
    private static void LakeHouses(Lot lot)
    {
        lot.Lawn(pathLength: 0);
        lot.At(0.12f, -0.24f).Pool(0.56f, 0.3f);
        lot.At(-0.21f, 0.14f).TentHouse(0.37f, 0.5f, 0.64f, Tone.Roof, Tone.Wall, Tone.Accent);
        lot.At(0.2f, 0.18f).TentHouse(0.37f, 0.44f, 0.56f, Tone.Roof, Tone.Wall, Tone.SecondAccent);
        lot.At(0.2f, -0.16f).Box(0.12f, 0.035f, 0.26f, Paints.PaleWood);
        lot.At(0.34f, -0.24f, 0.008f).Turned(25).Taper(0.05f, 0.12f, 0.025f, 0.07f, 0.15f, Tone.Accent, Paints.DarkWood);
        lot.At(-0.32f, -0.2f).Cylinder(0.07f, 0.05f, Paints.Wood, 10, top: Paints.Water);
        lot.At(-0.37f, -0.38f).Fir(0.38f);
        lot.At(-0.24f, -0.4f).Fir(0.26f);
        lot.At(0.42f, -0.02f).Fir(0.3f);
    }

    private static void FramedHouse(Lot lot)
    {
        var low = lot.Lawn().At(0, 0.06f).Box(0.6f, 0.2f, 0.52f, Tone.Base);
        low.Sides(s => s.Windows(3, 1, Facades.Cottage));
        low.Front.Door(Tone.Accent, doorHeight: 0.16f);
        var high = low.Top.Box(0.66f, 0.38f, 0.58f, Paints.White);
        // Frame and windows get the same 4 by 2 grid, so that a window falls between posts and not
        // across one. The with expression makes a copy and leaves the shared Cottage style alone.
        high.Sides(s => s.Framed(4, 2, Tone.Wall).Windows(4, 2, Facades.Cottage with { Width = 0.42f, Height = 0.46f, HasSill = false }));
        FlowerRow(high.Front, 0.04f, 0.56f, 0.02f);
        high.Gable(0.34f, Tone.Roof, 0.05f, frontToBack: true);
        // A beam along the foot of the gable, 0.004 before its plane at -0.29, as two faces in one
        // plane would flicker.
        high.Top.At(0, 0, -0.294f).Face(Tone.Wall, new(-0.3f, 0, 0), new(-0.3f, 0.025f, 0), new(0.3f, 0.025f, 0), new(0.3f, 0, 0));
        // A gable is no box with a Front, so a Wall is laid over it to carry windows. At 0.19 up,
        // the gable of 0.34 has narrowed to about 0.15 on each side of the middle, which leaves
        // room for one window there, not two.
        new Wall(high.Top.At(z: -0.29f), 0.3f, 0.3f).Window(-0.08f, 0.06f, 0.07f, 0.09f).Window(0.08f, 0.06f, 0.07f, 0.09f).Window(0, 0.19f, 0.05f, 0.06f);
        // It starts inside the roof: at x 0.14 the slope is about 0.78 high, so 0.7 leaves no gap
        // below the bricks.
        lot.At(0.14f, 0.2f, 0.7f).Chimney(0.24f, Paints.Brick, 0.08f);
        Woods(lot);
    }

    private static void Lodge(Lot lot)
    {
        var low = lot.Lawn().At(0, 0.08f).Box(0.78f, 0.2f, 0.5f, Paints.Rock);
        low.Sides(s => s.Windows(5, 1, Facades.Wide));
        var high = low.Top.Box(0.78f, 0.36f, 0.5f, Tone.Wall);
        high.Sides(s => s.Boards(7, Tone.Wall.Times(0.7f)).Windows(5, 2, Facades.Cottage));
        high.Gable(0.26f, Tone.Roof, 0.05f);
        // A cross wing as high as both floors together, 0.2 + 0.36, so the two roofs start level.
        // It stands out 0.08 from the front wall, and its back lies inside the house, which is why
        // that side gets no windows.
        var gable = lot.At(0, -0.1f).Box(0.34f, 0.56f, 0.3f, Tone.SecondWall);
        gable.Front.Windows(1, 1, Facades.Wide with { Glass = Paint.LitGlass, Height = 0.8f }).Patch(0, 0.06f, 0.012f, 0.5f, Tone.Wall, 3);
        gable.Left.Windows(1, 3, Facades.Cottage);
        gable.Right.Windows(1, 3, Facades.Cottage);
        gable.Gable(0.26f, Tone.Roof, 0.05f, frontToBack: true);
        // The slope is about 0.63 high at z -0.1, so dormers that start at 0.6 are rooted in the
        // roof.
        lot.At(-0.25f, -0.1f, 0.6f).Dormer(0.12f, Tone.SecondWall, Tone.Roof, 0.14f);
        lot.At(0.25f, -0.1f, 0.6f).Dormer(0.12f, Tone.SecondWall, Tone.Roof, 0.14f);
        lot.At(0.3f, 0.2f).Box(0.12f, 0.98f, 0.12f, Paints.Rock);
        lot.At(0, -0.3f).Canopy(Paints.PaleWood);
        lot.At(-0.38f, -0.36f).Fir(0.42f);
        lot.At(-0.26f, -0.4f).Fir(0.3f);
        lot.At(0.38f, -0.38f).Fir(0.36f);
    }

    private static void MountainHotel(Lot lot)
    {
        var low = lot.Lawn().At(0, 0.05f).Box(0.78f, 0.24f, 0.6f, Paints.Rock);
        low.Sides(s => s.ArchWindows(6, 1, 0.6f, 0.8f, Paint.LitGlass));
        var high = low.Top.Box(0.78f, 0.66f, 0.6f, Paints.White);
        high.Sides(s => s.Framed(6, 4, Tone.Wall).Windows(6, 4, Facades.Plain with { Width = 0.42f }));
        high.Ledge(0, 0.03f, 0.02f, Tone.Wall);
        high.Gable(0.32f, Tone.Roof, 0.02f);
        // The turrets stand on the ground and swallow the front corners of the house, at x 0.39
        // and z -0.25.
        foreach (var x in (float[])[-0.36f, 0.36f])
        {
            lot.At(x, -0.22f).Turret(0.11f, 1.12f, Tone.SecondWall, Tone.Roof, 0.34f);
        }

        foreach (var x in (float[])[-0.13f, 0.13f])
        {
            lot.At(x, -0.22f, 0.92f).Dormer(0.14f, Paints.White, Tone.Roof, 0.18f);
        }

        lot.At(0, -0.28f).Canopy(Tone.Accent);
        lot.At(-0.2f, -0.4f).Fir(0.26f);
        lot.At(0.2f, -0.4f).Fir(0.26f);
        lot.At(0.2f, 0.14f, 1.1f).Chimney(0.24f, Paints.Rock, 0.08f);
    }

    private static void SnowPalace(Lot lot)
    {
        var low = lot.Lawn().Kit.Box(0.84f, 0.28f, 0.74f, Paints.Rock);
        low.Sides(s => s.ArchWindows(6, 1, 0.6f, 0.8f, Paint.LitGlass));
        low.Ledge(0.26f, 0.03f, 0.014f, Paints.Gold);
        var wings = low.Top.Box(0.8f, 0.78f, 0.5f, Paints.White);
        wings.Sides(s => s.Framed(6, 4, Tone.Wall).Windows(6, 4, Facades.Plain with { Width = 0.42f }));
        wings.Gable(0.34f, Tone.Roof, 0.04f);
        // Tower and wings both stand on the stone floor and run through each other. The tower is
        // 0.68 deep against 0.5, so its front and back show 0.09 before the wings.
        var tower = low.Top.Box(0.36f, 1.5f, 0.68f, Tone.SecondWall);
        tower.Sides(s => s.Windows(3, 8, Facades.Plain));
        // Heights of ledges are lengths from the foot of the box, not shares: 0.5 and 1 cut the
        // tower of 1.5 into thirds.
        tower.Ledge(0.5f, 0.02f, 0.012f, Tone.Wall).Ledge(1, 0.02f, 0.012f, Tone.Wall);
        tower.Front.Balconies(1, 4, Paints.PaleWood, Tone.Wall, 0.8f, 0.05f);
        tower.Gable(0.46f, Tone.Roof, 0.04f, frontToBack: true);
        new Wall(tower.Top.At(z: -0.34f), 0.3f, 0.3f).Clock(0, 0.13f, 0.075f);
        foreach (var (x, z) in ((float, float)[])[(-0.37f, -0.3f), (0.37f, -0.3f), (0.37f, 0.3f), (-0.37f, 0.3f)])
        {
            lot.At(x, z).Turret(0.09f, 1.26f, Tone.SecondWall, Tone.Roof, 0.38f);
        }

        // 0.46 is the height of the gable, so the pole stands on the ridge.
        tower.Top.At(0, 0.46f).Flag(0.3f, Tone.Accent, 0.14f);
        lot.At(-0.2f, -0.42f).Fir(0.26f, true);
        lot.At(0.2f, -0.42f).Fir(0.26f, true);
    }

    /// <summary>
    /// Hangs three boxes side by side before a wall. Each takes a quarter of the width, in steps of
    /// a third: a width of 0.56 gives middles at -0.19, 0 and 0.19, boxes of 0.14 and gaps of about
    /// 0.05. Outwards is negative z, hence the minus before reach.
    /// </summary>
    private static void FlowerRow(Wall wall, float y, float width, float reach)
    {
        for (var i = 0; i < 3; i++)
        {
            new Wall(wall.Kit.At(z: -reach + 0.01f), width, 0.1f).FlowerBox((i - 1) * width / 3, y, width / 4, i);
        }
    }

    /// <summary>
    /// Calls the Canopy of Wall, not itself. The wall is laid 0.04 behind the given place, so
    /// callers pass a point a little before the house.
    /// </summary>
    private static void Canopy(this MeshKit kit, Paint paint) => new Wall(kit.At(z: 0.04f), 0.3f, 0.2f).Canopy(0, 0.17f, 0.24f, paint);

    /// <summary>
    /// The spots are the four corners of the lot, so a house that calls this must leave them free.
    /// Scatter gets spots and plants as separate lists and does the pairing.
    /// </summary>
    private static void Woods(Lot lot) => lot.Scatter(
        (Vector2[])[new(-0.37f, -0.36f), new(0.37f, 0.37f), new(-0.38f, 0.36f), new(0.37f, -0.36f)],
        k => k.Fir(0.4f),
        k => k.Stone(0.05f, lot.Seed),
        k => k.Fir(0.3f),
        k => k.Bush(0.05f, lot.Seed));
}
