/*
 * Builds a cuckoo clock house and a volcano with a railway, and supplies the parts that move on
 * them. The stationary scenery is drawn into a Lot, while Clockwork and Train give separate pieces
 * that know nothing of that scenery. They fit only because their numbers agree: the pendulum and
 * birds with the clock house's walls and door, the wagons with the track radius of 0.42. Change a
 * measure on one side and the other must follow. Lot.At takes x, z and then height, whereas
 * MeshKit.At takes x, y, z.
 */
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>Clocks and fire, as large as they go.</summary>
internal static class IndustryWonders
{
    private static readonly Paint Brass = Paint.Rgb(0xE3A83C).Glossy(0.3f);
    private static readonly Paint Brick = 0xB5604C;
    private static readonly Paint Lava = Paint.Rgb(0xF0561E).Glowing(0.45f);
    private static readonly Paint Ash = 0x8A7880;

    /// <summary>A pendulum and a bird on the front, and the same at the back.</summary>
    public static MovingPart[] Clockwork =>
    [
        new("Pendulum", new(0, 0.4f, 0), Pendulum, new AnimationClip("Swing") { Loops = true }
            .Animate("", AnimatedValue.Roll, Curve.Through((0, -15), (1, 15), (2, -15)))),
        Cuckoo("Cuckoo", -1),
        Cuckoo("CuckooBehind", 1),
    ];

    public static void CuckooClock(Lot lot)
    {
        Paint wood = 0xB0703F, dark = 0x6E4228, plaster = 0xFBEBCB;
        lot.Lawn(0, 0.3f, 0.14f);
        // The heights stack up from here: the foot ends at 0.38, the house at 0.96 and the gable
        // at 1.38, where the brass finial is set by hand. The house is also 0.1 deeper than the
        // foot, which leaves room under its overhang for pendulum and weights.
        var foot = lot.Kit.Box(0.56f, 0.38f, 0.4f, plaster);
        foot.Ledge(0, 0.05f, 0.02f, Paints.Stone);
        foreach (var wall in (ReadOnlySpan<Wall>)[foot.Front, foot.Back])
        {
            wall.Panel(0, 0.05f, 0.2f, 0.33f, 0.012f, dark);
            wall.Window(-0.2f, 0.14f, 0.08f, 0.12f, Facades.Cottage).Door(Paints.Red, 0.2f, 0.08f, 0.17f);
        }

        foot.Left.Windows(2, 1, Facades.Cottage);
        foot.Right.Windows(2, 1, Facades.Cottage);

        // The clock itself, as wide as a street.
        var house = foot.Top.Box(0.7f, 0.58f, 0.5f, wood);
        house.Ledge(0, 0.045f, 0.02f, dark).Ledge(0.56f, 0.03f, 0.01f, dark);
        house.Left.Above(0.1f).Boards(5, dark).ShutteredWindows(2, 1, Paints.Leaves with { Sway = 0 }, 0.34f).FlowerBox(0, 0.02f, 0.4f);
        house.Right.Above(0.1f).Boards(5, dark).ShutteredWindows(2, 1, Paints.Leaves with { Sway = 0 }, 0.34f).FlowerBox(0, 0.02f, 0.4f);
        house.Gable(0.42f, 0x8C5034, 0.06f, frontToBack: true);
        foreach (var front in (ReadOnlySpan<MeshKit>)[house.Front.Kit, house.Back.Kit])
        {
            // The wall is made anew with the size of the house box, 0.7 by 0.58. Heights are
            // measured from the house floor, so the bird's door at 0.64 lies above the wall, in
            // the gable.
            var wall = new Wall(front, 0.7f, 0.58f);
            wall.Clock(0, 0.3f, 0.225f);
            for (var hour = 0; hour < 12; hour++)
            {
                // The order matters: go to the middle of the dial, turn by the hour, then move
                // 0.165 outwards along the turned axis. Hour 3 is turned by 90 degrees and so
                // lands at the side. Moving out before turning would spin the marks on one spot.
                front.At(0, 0.3f, -0.014f).Tilted(0, 0, hour * 30).At(y: 0.165f).Face(dark, new(-0.011f, -0.018f, 0), new(-0.011f, 0.018f, 0), new(0.011f, 0.018f, 0), new(0.011f, -0.018f, 0));
            }

            // The bird's door in the gable.
            wall.Patch(0, 0.64f, 0.16f, 0.17f, dark, 1).Patch(0, 0.65f, 0.13f, 0.15f, Paints.Dark, 2);
            foreach (var side in (ReadOnlySpan<int>)[-1, 1])
            {
                front.At(side * 0.085f, 0.65f, -0.035f).Turned(side * -20).Closed(0.014f, 0.15f, 0.07f, Paints.Red);
                // The beams follow the gable and meet at height 1, which is the wall's 0.58 plus
                // the gable's 0.42.
                front.Beam(new(side * 0.405f, 0.52f, -0.065f), new(0, 1, -0.065f), 0.045f, 0x5E9A46);

                // Weights like fir cones.
                front.At(side * 0.15f, -0.2f, -0.02f).Box(0.008f, 0.2f, 0.008f, Brass);
                front.At(side * 0.15f, -0.3f, -0.02f).Lathe(dark, 6, null, (0.008f, 0), (0.032f, 0.04f), (0.02f, 0.1f), (0, 0.11f));
            }
        }

        lot.At(0, 0, 1.38f).Lathe(Brass, 6, null, (0.03f, 0), (0.045f, 0.05f), (0, 0.14f));
        lot.At(-0.38f, -0.36f).Fir(0.3f);
        lot.At(0.4f, -0.38f).Bush(0.06f, 2);
        lot.At(-0.12f, -0.42f).Turned(200).Standing(4);
    }

    public static void Volcano(Lot lot)
    {
        lot.Lawn(pathLength: 0);
        lot.Kit.Cylinder(0.475f, 0.012f, 0xB8A894, 20);
        // The track lies between the radii 0.385 and 0.455. Their middle, 0.42, is the radius on
        // which Train sets its wagons and on which the stations stand.
        lot.At(0, 0, 0.012f).Striped(32, Paints.DarkWood, 0xB8A894, (0.455f, 0.003f), (0.385f, 0.003f));
        lot.At(0, 0, 0.012f).Cylinder(0.37f, 0.03f, Paints.Lawn, 14, 0.36f);
        var mountain = lot.At(0, 0, 0.03f);
        // Seven profile points give six rings, 0 to 5. The last point drops back from the rim at
        // 0.79 to 0.73, so ring 5 is the inner wall of the crater. The lava disc ends at 0.725,
        // just below that edge, and is wider than the opening, which hides its border.
        mountain.Facetted(13, Rock, 0.1f, (0.355f, 0), (0.3f, 0.13f), (0.225f, 0.32f), (0.16f, 0.56f), (0.135f, 0.72f), (0.17f, 0.79f), (0.115f, 0.73f));
        mountain.At(y: 0.72f).Cylinder(0.13f, 0.005f, Lava, 8);
        mountain.At(y: 0.726f).Ground(0.03f, 0.03f, new Paint(MeshKit.Soot));
        foreach (var (turn, y, reach, size) in ((float, float, float, float)[])[(20, 0.02f, 0.24f, 0.1f), (130, 0.1f, 0.2f, 0.1f), (235, 0, 0.25f, 0.11f), (300, 0.16f, 0.17f, 0.09f)])
        {
            mountain.Turned(turn).At(0, y, -reach).Ball(size, Ash.Times(1.08f), 0.5f, (int)turn);
        }

        foreach (var (turn, height) in ((float, float)[])[(0, 0.2f), (100, 0.17f), (160, 0.22f), (205, 0.16f), (280, 0.19f)])
        {
            mountain.Turned(turn).At(0, 0.01f, -0.325f).Fir(height);
        }

        // The train passes through its station.
        foreach (var turn in (ReadOnlySpan<float>)[45, 225])
        {
            // The station straddles the track. Its two walls leave a gap of 0.115 under a roof
            // that starts at 0.15, while the widest part of the train, the cab roof, is 0.074
            // deep.
            var station = lot.Kit.Turned(turn).At(0, 0, -0.42f);
            foreach (var side in (ReadOnlySpan<float>)[-0.07f, 0.07f])
            {
                station.At(z: side).Box(0.17f, 0.15f, 0.025f, Paints.White).Front.Patch(0, 0.05f, 0.1f, 0.055f, Paint.LitGlass);
            }

            station.At(y: 0.15f).Gable(0.18f, 0.17f, 0.08f, Paints.Red, Paints.White, 0.015f);
        }

        // The first match wins. Ring 5 stays ash even above a lava stream; then side 5 runs with
        // lava down to the ground, side 1 stops above ring 0 and side 9 above ring 1. What is left
        // is green at the foot and ash in two shades above.
        static Paint Rock(int side, int ring) => ring >= 5 ? Ash.Times(1.2f)
            : (side is 1 && ring > 0) || side is 5 || (side is 9 && ring > 1) ? Lava.Times(1 - (0.07f * ((side + ring) % 2)))
            : ring == 0 ? 0x7FA05A
            : Ash.Times(side % 2 == 0 ? 1 : 0.9f);
    }

    /// <summary>An engine with three wagons of ore, around the middle.</summary>
    public static void Train(MeshKit kit)
    {
        for (var i = 0; i < 4; i++)
        {
            // Twenty degrees at radius 0.42 is about 0.146 from one wagon to the next, so wagons
            // 0.11 long keep a small gap. Longer wagons need a larger step.
            var wagon = kit.Turned(i * 20).At(0, 0.008f, -0.42f);
            wagon.Closed(0.11f, 0.02f, 0.06f, Paints.Dark);
            if (i == 0)
            {
                // A cylinder grows upwards from its base, so the boiler is tilted onto its side
                // and then moved back along its own axis by about half its length.
                wagon.At(-0.02f, 0.055f).Tilted(0, 0, 90).At(y: -0.045f).Cylinder(0.03f, 0.085f, Paints.Red, 8);
                wagon.At(0.032f, 0.02f).Box(0.045f, 0.075f, 0.062f, Paints.Red);
                wagon.At(0.032f, 0.095f).Closed(0.06f, 0.01f, 0.074f, Paints.Dark);
                wagon.At(-0.04f, 0.075f).Cylinder(0.01f, 0.045f, Paints.Dark, 6, 0.016f);
                wagon.At(-0.066f, 0.055f).Ball(0.01f, Paints.Lamp);
                continue;
            }

            wagon.At(y: 0.02f).Taper(0.085f, 0.05f, 0.04f, 0.1f, 0.066f, i % 2 == 0 ? Paints.Blue : Paints.Yellow);
            // The flattened ball is 0.02 high from its middle, so the ore reaches 0.065 and peeps
            // just over the wagon's rim at 0.06.
            wagon.At(y: 0.045f).Scaled(1.3f, 0.6f, 0.8f).Ball(0.033f, i == 2 ? Brass : 0x8FD0E8);
        }
    }

    /// <summary>
    /// Hangs down from the origin, because the part swings about that point. One roll moves the
    /// front and back pendulums together, each between the foot's wall at 0.2 and the house's at
    /// 0.25.
    /// </summary>
    private static void Pendulum(MeshKit kit)
    {
        foreach (var z in (ReadOnlySpan<float>)[-0.24f, 0.24f])
        {
            kit.At(0, -0.24f, z).Closed(0.014f, 0.24f, 0.014f, Brass);
            kit.At(0, -0.24f, z).Wheel(0.062f, 0.024f, Brass);
        }
    }

    /// <param name="side">-1 to the front, 1 to the back.</param>
    private static MovingPart Cuckoo(string name, int side) => new(name, new(0, 1.04f, side * 0.17f), kit => Bird(kit.Turned(side < 0 ? 0 : 180)), new AnimationClip(name) { Loops = true }
        .Animate("", AnimatedValue.Z, Curve.Through((0, 0), (0.25f, side * 0.2f), (2.6f, side * 0.2f), (2.9f, 0), (8, 0)))
        .Animate("", AnimatedValue.Pitch, Curve.Through((0, 0), (0.5f, 0), (0.7f, side * -20), (0.9f, 0), (1.3f, 0), (1.5f, side * -20), (1.7f, 0), (2.1f, 0), (2.3f, side * -20), (2.5f, 0), (8, 0))));

    /// <summary>
    /// Modelled looking towards -z; Cuckoo turns the mesh for the back, but not the animation,
    /// which is why the slide and the nod carry the sign of the side. The bird waits at 0.17,
    /// inside the wall at 0.25, and slides out to 0.37.
    /// </summary>
    private static void Bird(MeshKit kit)
    {
        // The perch sticks out behind the bird, so that it still reaches almost to the wall when
        // the bird is fully out.
        kit.At(0, -0.008f, 0.03f).Closed(0.07f, 0.012f, 0.16f, Brass);
        kit.Scaled(0.8f, 0.85f, 1.1f).Ball(0.055f, Paints.Yellow, fine: true);
        kit.At(0, 0.062f, -0.03f).Ball(0.036f, Paints.Yellow, fine: true);
        kit.At(0, 0.09f, -0.065f).Tilted(-90).Lathe(Paints.Orange, 4, null, (0.016f, 0), (0, 0.045f));
        foreach (var x in (ReadOnlySpan<float>)[-0.028f, 0.028f])
        {
            kit.At(x, 0.1f, -0.05f).Ball(0.008f, Paints.Dark);
        }
    }
}
