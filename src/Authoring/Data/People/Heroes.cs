using Spirefold.Authoring.Models;

namespace Spirefold.Authoring;

/// <summary>The people: a crowd without names, and heroes who are sent to work.</summary>
internal static class Heroes
{
    public const int Levels = 5;

    /// <summary>Coins are percents of the full purse.</summary>
    private static readonly Calling[] Callings =
    [
        new(CitizenFamily.MONEY, Currencies.Coin, 1, ZoneType.OFFICE, RoutingTag.OFFICE),
        new(CitizenFamily.TRADE, "EPYellow", 2, ZoneType.SHOP, RoutingTag.SHOP),
        new(CitizenFamily.RECREATION, "EPGreen", 2, ZoneType.HOME, RoutingTag.PARK),
        new(CitizenFamily.SAFETY, "EPPink", 2, ZoneType.HOME, RoutingTag.HOME),
        new(CitizenFamily.CULTURE, "EPViolet", 2, ZoneType.SHOP, RoutingTag.SPECIAL),
        new(CitizenFamily.INDUSTRY, "EPWhite", 2, ZoneType.FACTORY, RoutingTag.FACTORY),
    ];

    /// <summary>So many are common, as many after them rare, and the last epic.</summary>
    public const int OfEachRarity = 4;

    /// <summary>Ids of the heroes at their first level.</summary>
    public static IReadOnlyList<string> Ids { get; } = [.. People.Heroes.Select(static p => p.Name)];

    public static IEnumerable<ProtoData> All =>
    [
        new ProtoCitizen
        {
            id = "CitizenMeeple",
            Type = CitizenType.BASIC,
            Prefab = People.Meeple.Name,
            RouteCurvesPath = Turns.OfWalkers,
            ZoneType = ZoneType.HOME,
            TargetTag = (int)RoutingTag.HOME,
            Acceleration = 3,
            MaxSpeed = 0.7f,
        },
        Performance("act_work", "work", 8, ArriveOptions.StaySidewalk),
        Performance("act_dance", "dance", 10, ArriveOptions.StaySidewalk),
        Performance("act_visit", "CELEBRATE", 6, ArriveOptions.EnterBuilding),
        .. Ids.SelectMany(static (id, i) => Hero(id, Callings[i / 2], i / OfEachRarity)),
    ];

    public static string IdAt(string hero, int level) => level == 1 ? hero : $"{hero}_{level}";

    public static string ActionOf(string hero, int number) => $"{hero}_action_{number}";

    /// <param name="rarity">Of its first level. Later ones are as rare as they are hard to reach.</param>
    private static IEnumerable<ProtoData> Hero(string hero, Calling calling, int rarity)
    {
        for (var level = 1; level <= Levels; level++)
        {
            // No CityScore: a new hero adds it, and the next full count takes it off, on the device and on the game server at other moments.
            yield return new ProtoCitizen
            {
                id = IdAt(hero, level),
                Type = CitizenType.HERO,
                Prefab = IdAt(hero, level),
                RouteCurvesPath = Turns.OfWalkers,
                Family = calling.Family,
                ZoneType = calling.Zone,
                TargetTag = (int)calling.Tags,
                RarityId = Rarities.InOrder[Math.Max(rarity, level switch { 1 => 0, 2 or 3 => 1, 4 => 2, _ => 3 })],
                Acceleration = 0.8f,
                MaxSpeed = 0.35f,
                TapSound = "HeroTap",

                // Cards for the next level.
                LevelExAmount = level == Levels ? 0 : Balance.Curve(2, 2.2, level),
                UpgradeFrom = level == 1 ? null : IdAt(hero, level - 1),
                UpgradeTo = level == Levels ? null : IdAt(hero, level + 1),
            };
        }

        yield return Work(hero, calling, 1, CitizenActionType.RANDOM_BUILDING, "act_work");
        yield return Work(hero, calling, 2, CitizenActionType.SELF, "act_dance");
        yield return Work(hero, calling, 3, CitizenActionType.RANDOM_BUILDING, "act_visit");
        yield return Work(hero, calling, 4, CitizenActionType.RANDOM_BUILDING, "act_work");
    }

    private static ProtoCitizenAction Work(string hero, Calling calling, int number, CitizenActionType type, string performance) => new()
    {
        id = ActionOf(hero, number),
        CitizenId = hero,
        LevelUnlock = number - 1,
        Type = type,
        PrimaryDest = calling.Zone,
        SecondaryDest = ZoneType.HOME,
        LootCurrency1 = RewardOf(calling, number).Currency,
        LootAmount1 = RewardOf(calling, number).Amount,
        HeroActionId = performance,
    };

    /// <summary>A hero offers several things at once: each brings something else, so that there is something to choose.</summary>
    private static (string Currency, int Amount) RewardOf(Calling calling, int number) => number switch
    {
        1 => (calling.Reward, 2 * calling.Amount),
        2 => calling.Reward == Currencies.Coin ? ("EPYellow", 3) : (Currencies.Coin, 1),
        3 => (Currencies.BattlePassPoint, 1),
        _ => (Currencies.Cash, 1),
    };

    private static ProtoScriptedHeroActions Performance(string id, string trigger, int seconds, ArriveOptions arrival) => new()
    {
        id = id,
        IntialPerformanceTrigger = trigger,
        IntialPerformanceDuration = seconds,
        FinalPerformanceTrigger = "CELEBRATE",
        FinalPerformanceDuration = 2,
        PerformanceEndTrigger = "end_performance",
        HeroFacingBuilding = arrival == ArriveOptions.StaySidewalk,
        RewardBlipPlace = arrival == ArriveOptions.EnterBuilding ? RewardBlip.Building : RewardBlip.Self,
        ArrivalOption = arrival,
    };
}
