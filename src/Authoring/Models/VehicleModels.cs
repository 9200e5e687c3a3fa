/*
 * Builds the low-polygon cars, vans, buses and lorries from boxes, wheels and patches. All maps a
 * name to a function; calling it runs Make, which hands a scaled and turned kit to one of the
 * build methods. Those work with the front at -z, and Make's half turn brings it to +z. Car, Van
 * and Bus are shared bodies that others add to, while Wheels, Windscreen, Sides, Sign and Lights
 * place details by distances that must match the body.
 */
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>What drives on the roads, towards +z. The colour of the body is each car's own.</summary>
internal static class VehicleModels
{
    /// <summary>Larger than true beside the houses, so that they are seen.</summary>
    public const float Scale = 1.3f;

    /// <summary>
    /// Only vehicles built with this paint have a colour of their own; those given a fixed paint,
    /// such as the taxi, do not.
    /// </summary>
    private static readonly Paint Body = Paint.Profile(0xE2604A).Glossy(0.2f);

    /// <summary>
    /// The values are functions, so a mesh is made only when one is called, and each call makes a
    /// new one.
    /// </summary>
    public static IReadOnlyDictionary<string, Func<Mesh>> All { get; } = new Dictionary<string, Func<Mesh>>
    {
        ["CarHatchback"] = () => Make("CarHatchback", Hatchback),
        ["CarSaloon"] = () => Make("CarSaloon", Saloon),
        ["CarEstate"] = () => Make("CarEstate", Estate),
        ["CarSport"] = () => Make("CarSport", Sport),
        ["CarPickup"] = () => Make("CarPickup", Pickup),
        ["CarVan"] = () => Make("CarVan", k => Van(k, Body)),
        ["CarTaxi"] = () => Make("CarTaxi", Taxi),
        ["CarIce"] = () => Make("CarIce", IceVan),
        ["CarBus"] = () => Make("CarBus", k => Bus(k, Body, Paints.White)),
        ["CarLorry"] = () => Make("CarLorry", Lorry),
        ["CarPolice"] = () => Make("CarPolice", Police),
        ["CarFireEngine"] = () => Make("CarFireEngine", FireEngine),
        ["CarMail"] = () => Make("CarMail", Mail),
        ["CarAmbulance"] = () => Make("CarAmbulance", Ambulance),
        ["CarEngineer"] = () => Make("CarEngineer", Engineer),
        ["CarWaterWorks"] = () => Make("CarWaterWorks", Tanker),
        ["CarSchoolBus"] = () => Make("CarSchoolBus", k => Bus(k, Paints.Yellow, Paints.Dark)),
        ["CarBookBus"] = () => Make("CarBookBus", BookBus),
        ["CarMovingTruckCompact"] = () => Make("CarMovingTruckCompact", k => MovingTruck(k, 0.2f)),
        ["CarMovingTruck"] = () => Make("CarMovingTruck", k => MovingTruck(k, 0.27f)),
        ["CarMovingTruckOversized"] = () => Make("CarMovingTruckOversized", k => MovingTruck(k, 0.36f)),
    };

    /// <summary>What lies on the roof of a car that has earned something.</summary>
    public static Mesh Coins()
    {
        var kit = new MeshKit();
        for (var i = 0; i < 5; i++)
        {
            // Coins are 0.011 thick and 0.012 apart, and the remainders shift them a little, so
            // that the pile looks uneven: the last lies at x 0.004, y 0.048, z 0, before scaling.
            kit.Scaled(Scale).At(0.004f * (i % 3), i * 0.012f, 0.003f * (i % 2)).Cylinder(0.036f, 0.011f, Paint.Rgb(i % 2 == 0 ? 0xF5B83Du : 0xE5A52Eu).Glossy(0.4f), 10);
        }

        return kit.ToMesh("CarCoins", onGround: false);
    }

    private static Mesh Make(string name, Action<MeshKit> build)
    {
        var kit = new MeshKit();
        // The turned kit writes into the same mesh as the plain one, which is why ToMesh can be
        // called on the latter. Sizes in the build methods are before scaling: a length of 0.23
        // ends as 0.299.
        build(kit.Scaled(Scale).Turned(180));
        return kit.ToMesh(name);
    }

    private static void Hatchback(MeshKit kit) => Car(kit, 0.2f, 0.036f, cabin: 0.12f, cabinAt: 0.025f, cabinHeight: 0.036f);

    private static void Saloon(MeshKit kit) => Car(kit, 0.23f, 0.034f, cabin: 0.115f, cabinAt: 0.01f, cabinHeight: 0.032f);

    private static void Estate(MeshKit kit)
    {
        Car(kit, 0.23f, 0.036f, cabin: 0.15f, cabinAt: 0.032f, cabinHeight: 0.033f);
        // The load sits just over the roof, which Car puts at 0.018 + 0.036 + 0.033 = 0.087. A
        // change to those heights has to move it too.
        kit.At(0, 0.09f, 0.035f).Box(0.05f, 0.012f, 0.08f, Paints.Wood);
    }

    private static void Sport(MeshKit kit)
    {
        Car(kit, 0.225f, 0.028f, cabin: 0.09f, cabinAt: 0.025f, cabinHeight: 0.024f);
        kit.At(0, 0.047f, 0.1f).Closed(0.09f, 0.006f, 0.018f, Body);
        // The bonnet is at 0.018 + 0.028 = 0.046, so the stripes lie 0.0005 over it. They run from
        // z -0.105 to -0.015 and end just under the cabin, which begins at -0.02.
        kit.At(-0.02f, 0.0465f, -0.06f).Box(0.01f, 0.001f, 0.09f, Paints.White);
        kit.At(0.02f, 0.0465f, -0.06f).Box(0.01f, 0.001f, 0.09f, Paints.White);
    }

    private static void Pickup(MeshKit kit)
    {
        Car(kit, 0.24f, 0.04f, cabin: 0.075f, cabinAt: -0.01f, cabinHeight: 0.036f);
        // The dark bed begins at z 0.0275, exactly where the cabin ends, and lies on the body's
        // top at 0.058.
        kit.At(0, 0.058f, 0.07f).Box(0.08f, 0.003f, 0.085f, Paints.Dark);
        kit.At(0.01f, 0.06f, 0.07f).Box(0.04f, 0.024f, 0.04f, Paints.Wood);
    }

    /// <summary>
    /// The 0.12 for windscreen and lights is half the body's length, and the 0.05 for the side
    /// windows half its width.
    /// </summary>
    private static void Van(MeshKit kit, Paint paint)
    {
        Wheels(kit, 0.07f, 0.09f);
        kit.At(y: 0.016f).Box(0.1f, 0.088f, 0.24f, paint, 0.014f);
        Windscreen(kit, 0.12f, 0.06f, 0.08f);
        Sides(kit, 0.05f, -0.075f, 0.06f, 0.05f, 0.03f);
        Lights(kit, 0.12f);
    }

    private static void Mail(MeshKit kit)
    {
        Van(kit, Paints.Yellow);
        Sign(kit, 0.051f, static wall => wall.Patch(0, 0, 0.05f, 0.032f, Paints.White).Patch(0, 0.012f, 0.012f, 0.008f, Paints.Red, 2));
    }

    private static void Ambulance(MeshKit kit)
    {
        Van(kit, Paints.White);
        // A little wider and longer than the body, so the band shows on all four sides instead of
        // sharing its surface.
        kit.At(y: 0.04f).Closed(0.1015f, 0.009f, 0.2415f, Paints.Red);
        // A cross from two bars: the upright is 0.036 high, and the other starts at 0.012, which
        // puts its 0.012 in the middle.
        Sign(kit, 0.051f, static wall => wall.Patch(0, 0, 0.012f, 0.036f, Paints.Red, 2).Patch(0, 0.012f, 0.036f, 0.012f, Paints.Red, 2));
        kit.At(0, 0.104f, -0.06f).Box(0.06f, 0.012f, 0.018f, Paint.Rgb(0x5FA8FF).Glowing(0.7f));
    }

    private static void Engineer(MeshKit kit)
    {
        Car(kit, 0.24f, 0.04f, cabin: 0.075f, cabinAt: -0.01f, cabinHeight: 0.036f, paint: Paints.Orange);
        kit.At(0, 0.095f, -0.01f).Box(0.018f, 0.014f, 0.018f, Paints.Lamp);
        // The same body as the pickup, so the box stands on the bed at 0.058.
        kit.At(0, 0.058f, 0.07f).Box(0.07f, 0.03f, 0.07f, Paints.White);
        kit.At(0.02f, 0.09f, 0.03f).Turned(90).Fence(0.17f, Paints.Metal, 0.02f, 5);
    }

    private static void Tanker(MeshKit kit)
    {
        Wheels(kit, 0.13f, 0.1f);
        kit.At(0, 0.02f, 0.01f).Box(0.08f, 0.016f, 0.35f, Paints.Dark);
        kit.At(0, 0.024f, -0.15f).Box(0.1f, 0.085f, 0.08f, Paints.White, 0.012f);
        // The tank's radius is 0.055, so it reaches down to 0.033 and sinks slightly into the
        // chassis, whose top is at 0.036. The white band is 0.0015 larger in radius to stand out.
        kit.At(0, 0.088f, 0.05f).Wheel(0.055f, 0.27f, 0x4FA8D8, 10);
        kit.At(0, 0.088f, 0.05f).Wheel(0.0565f, 0.05f, Paints.White, 10);
        Windscreen(kit, 0.19f, 0.062f, 0.08f);
        Lights(kit, 0.19f);
    }

    private static void BookBus(MeshKit kit)
    {
        Bus(kit, Paints.Teal, Paints.White);
        foreach (var (z, paint) in ((float, Paint)[])[(-0.06f, Paints.Red), (-0.035f, Paints.Yellow), (-0.012f, Paints.Blue), (0.012f, Paints.White)])
        {
            // 0.128 is the roof of the bus, 0.018 + 0.11, so the books stand on it.
            kit.At(0, 0.128f, z).Box(0.05f, 0.036f, 0.018f, paint);
        }
    }

    private static void Taxi(MeshKit kit)
    {
        Car(kit, 0.23f, 0.035f, cabin: 0.12f, cabinAt: 0.01f, cabinHeight: 0.034f, paint: Paints.Yellow);
        kit.At(0, 0.088f, 0.01f).Box(0.035f, 0.014f, 0.016f, Paints.Lamp);
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            for (var i = 0; i < 6; i++)
            {
                // Subtracting 2.5 centres the six checks, from z -0.075 to 0.075. They are half
                // sunk into the door, at 0.05.
                kit.At(side * 0.0505f, 0.028f, (i - 2.5f) * 0.03f).Box(0.002f, 0.008f, 0.015f, Paints.Dark);
            }
        }
    }

    private static void IceVan(MeshKit kit)
    {
        Wheels(kit, 0.065f, 0.08f);
        kit.At(y: 0.016f).Box(0.1f, 0.04f, 0.23f, Paints.Pink, 0.01f);
        kit.At(0, 0.056f, 0.02f).Box(0.096f, 0.05f, 0.16f, Paints.White, 0.01f);
        // The glass belongs to the upper box, whose front is at z -0.06, not to the lower body,
        // which reaches to -0.115, where the lights are.
        Windscreen(kit, 0.061f, 0.058f, 0.035f);
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            var wall = new Wall(kit.At(side * 0.048f, 0.05f, 0.025f).Turned(side * -90), 0.12f, 0.06f);
            wall.Patch(0, 0.012f, 0.07f, 0.026f, Paint.LitGlass).Awning(0.046f, Paints.Pink, awningWidth: 0.09f, reach: 0.022f, drop: 0.008f, stripes: 5);
        }

        kit.At(0, 0.105f, 0.03f).IceCream(0.09f, Paints.Pink, Paints.White);
        Lights(kit, 0.115f);
    }

    private static void Bus(MeshKit kit, Paint paint, Paint stripe)
    {
        Wheels(kit, 0.12f, 0.12f);
        kit.At(y: 0.018f).Box(0.115f, 0.11f, 0.4f, paint, 0.014f);
        kit.At(0, 0.128f, 0.08f).Box(0.06f, 0.014f, 0.1f, Paints.White);
        Windscreen(kit, 0.2f, 0.062f, 0.095f);
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            // The wall stands at half the width of the body, 0.0575, and is turned to face
            // outwards on either side.
            new Wall(kit.At(side * 0.0575f, 0.068f).Turned(side * -90), 0.36f, 0.04f).Windows(6, 1, Facades.Wide with { Height = 1 });
        }

        // Wider and longer than the body by 0.0015 and 0.002, so the stripe runs visibly round the
        // bus.
        kit.At(y: 0.045f).Closed(0.1165f, 0.008f, 0.402f, stripe);
        Lights(kit, 0.2f);
    }

    private static void Lorry(MeshKit kit)
    {
        Wheels(kit, 0.13f, 0.1f);
        kit.At(0, 0.02f, 0.01f).Box(0.08f, 0.016f, 0.35f, Paints.Dark);
        kit.At(0, 0.024f, -0.15f).Box(0.1f, 0.085f, 0.08f, Body, 0.012f);
        // The load rests on the chassis, 0.02 + 0.016 = 0.036, and leaves a gap of 0.02 behind the
        // cab.
        kit.At(0, 0.036f, 0.05f).Box(0.11f, 0.115f, 0.28f, Paints.White);
        kit.At(0, 0.075f, 0.05f).Closed(0.113f, 0.03f, 0.283f, Body);
        Windscreen(kit, 0.19f, 0.062f, 0.08f);
        Lights(kit, 0.19f);
    }

    private static void Police(MeshKit kit)
    {
        Car(kit, 0.23f, 0.035f, cabin: 0.12f, cabinAt: 0.01f, cabinHeight: 0.034f, paint: Paints.White);
        // Shorter than the body, 0.17 against 0.23, so the blue marks only the doors and leaves
        // both ends white.
        kit.At(y: 0.024f).Closed(0.1015f, 0.014f, 0.17f, 0x2F5584);
        kit.At(-0.018f, 0.087f, 0.01f).Box(0.03f, 0.012f, 0.014f, Paint.Rgb(0x5FA8FF).Glowing(0.7f));
        kit.At(0.018f, 0.087f, 0.01f).Box(0.03f, 0.012f, 0.014f, Paints.Beacon);
    }

    private static void FireEngine(MeshKit kit)
    {
        Wheels(kit, 0.11f, 0.1f);
        kit.At(y: 0.018f).Box(0.11f, 0.085f, 0.34f, 0xD9402F, 0.01f);
        kit.At(y: 0.04f).Closed(0.112f, 0.01f, 0.342f, Paints.White);
        Windscreen(kit, 0.17f, 0.062f, 0.08f);
        Sides(kit, 0.055f, -0.12f, 0.06f, 0.06f, 0.028f);
        kit.At(0, 0.104f, -0.13f).Box(0.08f, 0.012f, 0.02f, Paint.Rgb(0x5FA8FF).Glowing(0.7f));
        // The ladder runs along the vehicle, and 4 degrees over its length of 0.3 make one end
        // about 0.02 higher than the other.
        kit.At(0, 0.108f, 0.02f).Tilted(4).Turned(90).Fence(0.3f, Paints.White, 0.02f, 7);
        kit.At(0, 0.104f, 0.12f).Cylinder(0.03f, 0.014f, Paints.Metal, 8);
        Lights(kit, 0.17f);
    }

    /// <summary>
    /// The three sizes differ only in the length of the box, so wheels, chassis and cab are
    /// reckoned from it. For 0.2 the cab's front is at -0.1 - 0.015 - 0.0375 = -0.1525, which is
    /// the length / 2 + 0.0525 used for windscreen and lights.
    /// </summary>
    private static void MovingTruck(MeshKit kit, float length)
    {
        Paint orange = 0xF0883C;
        Wheels(kit, (length / 2) + 0.01f, (length / 2) - 0.01f);
        kit.At(0, 0.02f).Box(0.08f, 0.016f, length + 0.1f, Paints.Dark);
        kit.At(0, 0.024f, (-length / 2) - 0.015f).Box(0.1f, 0.08f, 0.075f, orange, 0.012f);
        var box = kit.At(0, 0.036f, 0.045f);
        box.Box(0.112f, 0.12f, length, 0xFFF6E6, 0.006f);
        // Placed from the box, not from the ground: 0.1 here is 0.136 above the road.
        box.At(y: 0.1f).Closed(0.114f, 0.014f, length + 0.002f, orange);
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            // A little house: somebody moves in.
            var wall = new Wall(box.At(side * 0.056f).Turned(side * -90), length, 0.1f);
            wall.Patch(0, 0.02f, 0.05f, 0.034f, orange).Patch(0, 0.02f, 0.014f, 0.02f, 0xFFF6E6, 2);
            // The roof starts at 0.054, on top of the 0.02 + 0.034 of the house, and juts out
            // 0.009 on either side. The small step along z puts it in front of the wall.
            wall.Kit.At(z: -0.004f).Face(0xD9503F, new(-0.034f, 0.054f, 0), new(0, 0.08f, 0), new(0.034f, 0.054f, 0));
        }

        Windscreen(kit, (length / 2) + 0.0525f, 0.058f, 0.08f);
        Lights(kit, (length / 2) + 0.0525f);
    }

    /// <summary>
    /// The body starts at 0.018 and the cabin stands on its top, narrowing towards the roof.
    /// Without a paint the car takes the changeable Body colour.
    /// </summary>
    private static void Car(MeshKit kit, float length, float height, float cabin, float cabinAt, float cabinHeight, Paint? paint = null)
    {
        var body = paint ?? Body;
        // The axles move with the length: 0.23 puts them 0.0713 before and behind the middle.
        Wheels(kit, length * 0.31f, length * 0.31f);
        kit.At(y: 0.018f).Box(0.1f, height, length, body, 0.012f);
        var roof = kit.At(0, 0.018f + height, cabinAt);
        roof.Taper(0.09f, cabin, cabinHeight, 0.072f, cabin * 0.66f, Paint.Glass, body);
        Lights(kit, length / 2);
    }

    /// <summary>
    /// Both distances are given as positive numbers, and the front one is negated here. The centre
    /// is as high as the radius, 0.022, so the wheels touch the road; the quarter turn sets their
    /// axles across the car.
    /// </summary>
    private static void Wheels(MeshKit kit, float front, float back)
    {
        foreach (var (x, z) in ((float, float)[])[(-0.045f, -front), (0.045f, -front), (-0.045f, back), (0.045f, back)])
        {
            kit.At(x, 0.022f, z).Turned(90).Wheel(0.022f, 0.02f, 0x33363C, 8);
        }
    }

    /// <summary>
    /// The distance must be that of the surface which carries the glass. The wall of 1 by 1 only
    /// gives the patch a place and is not drawn to that size.
    /// </summary>
    private static void Windscreen(MeshKit kit, float at, float y, float width) => new Wall(kit.At(z: -at), 1, 1).Patch(0, y, width, 0.034f, Paint.Glass);

    /// <summary>
    /// Mind the order: z comes before y. The windows are mirrored to both sides, with x as half the
    /// width of the body.
    /// </summary>
    private static void Sides(MeshKit kit, float x, float z, float y, float length, float height)
    {
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            new Wall(kit.At(side * x, y, z).Turned(side * -90), 1, 1).Patch(0, 0, length, height, Paint.Glass);
        }
    }

    /// <summary>
    /// Runs the same painting on both sides. Callers pass an x slightly over half the body's width,
    /// such as 0.051 for 0.05, to keep the sign clear of the wall.
    /// </summary>
    private static void Sign(MeshKit kit, float x, Action<Wall> paint)
    {
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            paint(new Wall(kit.At(side * x, 0.045f, 0.045f).Turned(side * -90), 0.1f, 0.05f));
        }
    }

    private static void Lights(MeshKit kit, float at)
    {
        var front = new Wall(kit.Detail.At(z: -at), 1, 1);
        // Turned first and moved after, so -z now points backwards and the lamps land at +at. One
        // distance serves both ends, which needs a body centred on the origin.
        var back = new Wall(kit.Detail.Turned(180).At(z: -at), 1, 1);
        foreach (var x in (ReadOnlySpan<float>)[-0.032f, 0.032f])
        {
            front.Patch(x, 0.032f, 0.02f, 0.012f, Paints.Lamp);
            back.Patch(x, 0.034f, 0.018f, 0.01f, Paints.Beacon);
        }
    }
}
