using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>What a grown city shows to its friends. There is one of each, most of them move, and from afar none looks like anything else.</summary>
internal static class Wonders
{
    public static IReadOnlyList<BuildingFamily> All { get; } =
    [
        Alone("Carousel", Carousel.Build, MovingPart.Turning("Horses", new(0, 0.05f, 0), 14, Carousel.Horses)),
        Alone("TallShip", TradeWonders.Dock, new MovingPart("Ship", new(0, 0.03f, 0.02f), TradeWonders.Ship, Rocking)),
        Alone("Planetarium", CultureWonders.Planetarium, CultureWonders.Planets),
        Alone("AirRescue", SafetyWonders.AirRescue, SafetyWonders.Helicopter),
        Alone("CuckooClock", IndustryWonders.CuckooClock, IndustryWonders.Clockwork),
        Alone("RollerCoaster", Coaster.Build, Coaster.Cars) with { TilesWide = 2, TilesDeep = 2 },
        Alone("VolcanoRailway", IndustryWonders.Volcano, MovingPart.Turning("Train", new(0, 0.012f, 0), -16, IndustryWonders.Train)),
        Alone("AirshipPort", TradeWonders.AirshipPort, new MovingPart("Airship", new(0, 1.2f, 0), TradeWonders.Airship, Floating)),
        Alone("OperaHouse", CultureWonders.OperaHouse, CultureWonders.Swan) with { TilesWide = 2, TilesDeep = 2 },
        Alone("GreatGuardian", SafetyWonders.Guardian, SafetyWonders.Head),
    ];

    private static AnimationClip Rocking => new AnimationClip("Rock") { Loops = true }
        .Animate("", AnimatedValue.Pitch, Curve.Through((0, -1.6f), (2.4f, 1.6f), (4.8f, -1.6f)))
        .Animate("", AnimatedValue.Y, Curve.Through((0, 0), (1.6f, 0.008f), (3.2f, -0.004f), (4.8f, 0)));

    private static AnimationClip Floating => new AnimationClip("Float") { Loops = true }
        .Animate("", AnimatedValue.Yaw, Curve.Through((0, -5), (6, 5), (12, -5)))
        .Animate("", AnimatedValue.Y, Curve.Through((0, 0), (3, 0.04f), (6, 0), (9, 0.03f), (12, 0)));

    private static BuildingFamily Alone(string name, Action<Lot> build, params MovingPart[] moving) =>
        new(name, ZoneType.FROSTING, build) { IsNumbered = false, CommonLevels = 0, FirstLooks = 1, Moving = moving };
}
