using Spirefold.Authoring.Models;
using static Spirefold.Authoring.Grant;

namespace Spirefold.Authoring;

/// <summary>Projects are where new buildings and whole features come from. Whoever opens another advisor's office also brings the building that earns the first points for it.</summary>
internal static class Projects
{
    private static readonly ProjectPlan[] Plans =
    [
        new("trade", "EPYellow", 0,
            [Building("BuildingPostOffice_1"), .. Lots(2, 1)],
            [Building("BuildingPark_1"), .. Opens(ProtoFeature.UnlockEPGreen)],
            [.. Lots(2, 2)],
            [Building("BuildingOffice_1", 2), Feature(ProtoFeature.AutoCollectCoins)],
            [Pair("ShopFood", 1), Home(3)],
            [Shop(3), Home(3), Feature(ProtoFeature.AutoCollectEPYellow)],
            [Pair("ShopOutdoors", 1)],
            [Building("BuildingTrainStation")],
            [Building("BuildingBank_1")],
            [Rare("ShopFood", 3)],
            [Home(6), Shop(6)],
            [Shop(5), Hero(Heroes.Ids[3], 3)],
            [Rare("ShopOutdoors", 3)],
            [Pair("ShopMusic", 4)],
            [Building("BuildingTrainStation"), Shop(6)],
            [Rare("ShopFood", 5)],
            [Building("BuildingShop_5", 2)],
            [Rare("ShopMusic", 5)],
            [Building("BuildingCityHall")],
            [Shop(7), Home(7)],
            [Building("BuildingBank_1")],
            [Shop(5), Hero(Heroes.Ids[2], 3)],
            [Rare("ShopMusic", 6)],
            [Wonder("TallShip")],
            [Rare("ShopOutdoors", 5)],
            [Building("BuildingHomeBasic_6", 2)],
            [Shop(8)],
            [Rare("ShopMusic", 7)],
            [Shop(9)],
            [Rare("ShopFood", 8), Hero(Heroes.Ids[2], 7)],
            [Rare("ShopFood", 8)],
            [Rare("ShopMusic", 8)],
            [Rare("ShopFood", 8), Hero(Heroes.Ids[0], 7)],
            [Rare("ShopOutdoors", 8)],
            [Shop(9)],
            [Rare("ShopFood", 8), Hero(Heroes.Ids[3], 7)],
            [Wonder("AirshipPort")],
            [Rare("ShopFood", 8), Hero(Heroes.Ids[1], 7)],
            [Rare("ShopFood", 8)],
            [Shop(10), Feature(ProtoFeature.RushProject)]),
        new("leisure", "EPGreen", 120,
            [Building("BuildingWaterTower"), .. Lots(2, 0)],
            [Building("BuildingSchool_1"), .. Opens(ProtoFeature.UnlockEPViolet)],
            [Building("BuildingPlayground"), .. Lots(1, 1), Feature(ProtoFeature.CarPopulation)],
            [Building("BuildingFountain"), Home(3)],
            [Building("BuildingPark_1", 2), Feature(ProtoFeature.AutoCollectEPGreen)],
            [Building("BuildingStadiumSoccer_1")],
            [Building("BuildingGazebo"), Home(4)],
            [Pair("HomeTimber", 1)],
            [Building("BuildingHedgeMaze"), Home(5)],
            [Building("BuildingLighthouse"), Shop(5)],
            [Home(5), Hero(Heroes.Ids[4], 3)],
            [Building("BuildingTownSquare")],
            [Rare("HomeTimber", 3)],
            [Building("BuildingPicnic"), Building("BuildingGazebo")],
            [Building("BuildingPlayground"), Building("BuildingRockGarden")],
            [Building("BuildingGiantTree"), Home(6)],
            [Building("BuildingPark_3")],
            [Rare("HomeTimber", 5)],
            [BuildingXp("BuildingStadiumSoccer_1", 10), Home(6)],
            [Pair("HomeDuck", 1)],
            [Home(5), Hero(Heroes.Ids[5], 3)],
            [Wonder("Carousel")],
            [Building("BuildingLighthouse"), Home(7)],
            [Building("BuildingPark_4")],
            [Building("BuildingPark_5")],
            [Rare("HomeTimber", 7)],
            [Building("BuildingHedgeMaze"), Home(8)],
            [Building("BuildingAquarium")],
            [Rare("HomeTimber", 8)],
            [Rare("HomeTimber", 8), Hero(Heroes.Ids[4], 7)],
            [Building("BuildingHomeDuck_1")],
            [Wonder("RollerCoaster")],
            [Home(9)],
            [BuildingXp("BuildingStadiumSoccer_1", 20), Home(8)],
            [Rare("HomeTimber", 8)],
            [Rare("HomeTimber", 8), Hero(Heroes.Ids[5], 7)],
            [Rare("HomeModern", 8)],
            [Building("BuildingHomeDuck_1"), Home(8)],
            [Home(9)],
            [Home(10)]),
        new("culture", "EPViolet", 300,
            [Building("BuildingLibrary"), .. Lots(2, 0)],
            [Building("BuildingFireStation_1"), .. Lots(1, 1), .. Opens(ProtoFeature.UnlockEPPink)],
            [Building("BuildingStatue"), Building("BuildingOffice_1", 2), Feature(ProtoFeature.Paint)],
            [Building("BuildingSchool_1"), Home(3)],
            [Pair("HomeMediterranean", 1), Feature(ProtoFeature.AutoCollectEPViolet)],
            [Pair("OfficeClassic", 1), Shop(3)],
            [Home(4), Shop(4)],
            [Building("BuildingMuseum"), Home(4)],
            [Building("BuildingFlowerClock"), Shop(5)],
            [Rare("OfficeClassic", 3)],
            [Home(6), Shop(6)],
            [Building("BuildingOffice_5"), Hero(Heroes.Ids[8], 3)],
            [Rare("HomeMediterranean", 3)],
            [Building("BuildingSchool_1"), Home(6)],
            [Building("BuildingLibrary")],
            [Building("BuildingSchool_1"), Shop(5)],
            [Rare("OfficeClassic", 5)],
            [Rare("HomeMediterranean", 5)],
            [Building("BuildingStatue"), Building("BuildingFlowerClock")],
            [Building("BuildingMuseum")],
            [Building("BuildingOffice_5"), Hero(Heroes.Ids[9], 3)],
            [Pair("HomeDespicable", 1)],
            [Building("BuildingOffice_7"), Home(7)],
            [Rare("HomeMediterranean", 4)],
            [Rare("OfficeClassic", 7)],
            [Rare("HomeMediterranean", 7)],
            [Rare("HomeMediterranean", 8)],
            [Building("BuildingCastle")],
            [Wonder("Planetarium")],
            [Rare("OfficeClassic", 8), Hero(Heroes.Ids[8], 7)],
            [Rare("OfficeClassic", 8)],
            [Building("BuildingHomeDespicable_1")],
            [Building("BuildingOffice_9")],
            [Rare("ShopMusic", 8)],
            [Rare("HomeMediterranean", 8)],
            [Rare("OfficeClassic", 8), Hero(Heroes.Ids[9], 7)],
            [Rare("OfficeClassic", 8)],
            [Wonder("OperaHouse")],
            [Home(9)],
            [Building("BuildingOffice_10")]),
        new("safety", "EPPink", 700,
            [Building("BuildingHospital_1"), .. Lots(2, 1)],
            [Building("BuildingWindTurbine"), .. Lots(1, 1), .. Opens(ProtoFeature.UnlockEPWhite)],
            [Building("BuildingFireStation_1"), Home(2)],
            [Pair("HomeMediterranean", 1), Shop(3)],
            [Building("BuildingPoliceStation_1"), Feature(ProtoFeature.AutoCollectEPPink)],
            [Home(4), Shop(4)],
            [Building("BuildingRockGarden"), Home(4)],
            [Building("BuildingHospital_1"), Shop(5)],
            [Building("BuildingFireStation_1"), Home(5)],
            [Home(6), Shop(6)],
            [Rare("HomeMediterranean", 5), Hero(Heroes.Ids[6], 3)],
            [Building("BuildingPoliceStation_1")],
            [Building("BuildingWindTurbine"), Home(6)],
            [Pair("HomeModern", 4)],
            [Home(7), Building("BuildingPicnic")],
            [Building("BuildingHomeBasic_5", 2)],
            [Rare("HomeModern", 5)],
            [Building("BuildingFireStation_1"), Shop(6)],
            [Building("BuildingHospital_1"), Shop(7)],
            [Rare("HomeMediterranean", 5), Hero(Heroes.Ids[7], 3)],
            [Rare("HomeModern", 6)],
            [Home(8)],
            [Building("BuildingPoliceStation_1"), Shop(7)],
            [Building("BuildingFountain"), Home(6)],
            [Shop(8), Building("BuildingPlayground")],
            [Home(9), Shop(9)],
            [Rare("HomeModern", 7)],
            [Wonder("AirRescue")],
            [Building("BuildingRockGarden"), Home(8)],
            [Rare("HomeModern", 8), Hero(Heroes.Ids[6], 7)],
            [Shop(9)],
            [Building("BuildingOffice_8"), Home(8)],
            [Rare("HomeModern", 8)],
            [Home(9)],
            [Rare("HomeModern", 8), Hero(Heroes.Ids[7], 7)],
            [Rare("OfficeLab", 8)],
            [Shop(9)],
            [Rare("HomeModern", 8)],
            [Wonder("GreatGuardian")],
            [Home(10)]),
        new("industry", "EPWhite", 1_500,
            [Building("BuildingFactory_1", 2), .. Lots(1, 1)],
            [Building("BuildingSolarField"), .. Lots(1, 1)],
            [Pair("FactoryFood", 1), Shop(2)],
            [Building("BuildingFactory_1", 2), Home(3)],
            [Building("BuildingSolarField"), Feature(ProtoFeature.AutoCollectEPWhite)],
            [Building("BuildingFactory_4"), Shop(4)],
            [Building("BuildingWindTurbine"), Home(5)],
            [Home(6), Shop(6)],
            [Rare("FactoryFood", 3)],
            [Building("BuildingFactory_6"), Home(6)],
            [Building("BuildingFactory_5"), Hero(Heroes.Ids[10], 3)],
            [Building("BuildingSolarField")],
            [Pair("OfficeLab", 4), Home(4)],
            [Rare("FactoryFood", 5)],
            [Building("BuildingFactory_5", 2)],
            [Pair("FactoryRocket", 1)],
            [Building("BuildingWindTurbine"), Shop(7)],
            [Rare("OfficeLab", 5)],
            [Building("BuildingFactory_7")],
            [Building("BuildingFactory_5"), Hero(Heroes.Ids[11], 3)],
            [Rare("FactoryRocket", 5)],
            [Rare("OfficeLab", 6)],
            [Rare("FactoryRocket", 6)],
            [Building("BuildingFactory_8")],
            [Building("BuildingOffice_6", 2)],
            [Rare("FactoryFood", 7)],
            [Rare("OfficeLab", 7)],
            [Rare("FactoryRocket", 7)],
            [Building("BuildingFactory_9")],
            [Rare("OfficeLab", 8)],
            [Rare("FactoryFood", 8), Hero(Heroes.Ids[10], 7)],
            [Wonder("CuckooClock")],
            [Rare("FactoryRocket", 8)],
            [Rare("FactoryFood", 8), Hero(Heroes.Ids[11], 7)],
            [Rare("FactoryFood", 8)],
            [Wonder("VolcanoRailway")],
            [Rare("OfficeLab", 8)],
            [Building("BuildingFactory_9")],
            [Rare("FactoryRocket", 8)],
            [Building("BuildingFactory_10")]),
    ];

    /// <summary>These ask for little but points.</summary>
    private const int EarlyProjects = 4;

    /// <summary>After that many, goals are of more than one kind.</summary>
    private const int FirstWeeks = 18;

    /// <summary>Up to that number, the next one is a session of the first days away.</summary>
    private const int FirstDays = 6;

    public static IEnumerable<ProtoData> All => Plans.SelectMany(static (plan, i) => Make(plan, i));

    public static IEnumerable<ProtoProjectSchedule> Schedules => All.OfType<ProtoProjectSchedule>();

    public static string IdOf(string topic, int number) => $"project_{topic}_{number:00}";

    /// <summary>
    /// Points that the project of that number costs. After the first days it is less than a day's work of the advisor's buildings, and later a night's:
    /// who also plays and sends heroes may see a second one on the same day.
    /// </summary>
    public static int PointsFor(int number) => number switch
    {
        1 => 5,
        2 => 12,
        3 => 18,
        <= FirstDays => 25 + (5 * number),
        _ => Balance.Readable(Math.Min(150, 55 * Math.Pow(number - 4, 0.57))),
    };

    public static int HighestPrice => All.OfType<ProtoProject>().Max(static p => p.Points);

    /// <summary>
    /// The city score that the project of that number asks for. It sets the pace of a grown city: missing points can be bought, merges must be made.
    /// </summary>
    public static int ScoreFor(int firstScore, int position, int number) => number switch
    {
        1 => firstScore,
        <= EarlyProjects => firstScore + Balance.Curve(60, 1.8, number - 1),
        <= FirstDays => Balance.EarlyGoalScore((Plans.Length * (number - EarlyProjects - 1)) + position),
        _ => Balance.GoalScore(number - FirstDays - 1 + (position / (Plans.Length + 1d))),
    };

    private static IEnumerable<ProtoData> Make(ProjectPlan plan, int position)
    {
        var schedule = $"schedule_{plan.Topic}";
        var advisor = $"advisor_{plan.Topic}";
        yield return new ProtoAdvisor
        {
            id = advisor,
            Name = $"{advisor}_name",
            Job = $"{advisor}_job",
            ShortName = $"{advisor}_short",
            UIVisual = $"portrait_{plan.Topic}",
            HUDCardVisual = $"card_{plan.Topic}",
            UnlockVisual = $"portrait_{plan.Topic}",
        };
        yield return new ProtoProjectSchedule { id = schedule, Advisor = advisor, UISortIndex = position, Currency = plan.Points, AdvisorIntroVO = $"{advisor}_voice" };
        foreach (var (i, rewards) in plan.Rewards.Index())
        {
            var opened = Plans.FirstOrDefault(p => rewards.Any(r => r.Id == p.Points));
            var takesStars = i >= FirstWeeks && TakesStars(rewards);
            yield return new ProtoProject
            {
                id = IdOf(plan.Topic, i + 1),
                ProjectScheduleId = schedule,
                Points = PointsFor(i + 1) * (takesStars ? 2 : 1),
                CityScore = ScoreFor(plan.FirstScore, position, takesStars ? i : i + 1),
                Icon = opened is null ? rewards[0].Id : $"advisor_{opened.Topic}",
                FlavorIcons = [],
                RewardGrants = i < EarlyProjects ? rewards : [.. rewards, Cash(2 + (i / 4))],
                OnComplete = opened is not null ? ProtoProjectCompleteAction.ShowNewAdvisor
                    : rewards.Any(static r => r.GrantType == ProtoGrantItemType.BuildingXp) ? ProtoProjectCompleteAction.FindBuildingUpgrade
                    : ProtoProjectCompleteAction.OpenStorage,
            };
        }
    }

    /// <summary>
    /// Goals of another kind: heroes, and what stands in no other city, cost twice the points, and no more city score than the project before. So who plays,
    /// visits neighbours and sends heroes to work has them sooner.
    /// </summary>
    private static bool TakesStars(ProtoGrantEntry[] rewards) =>
        rewards.Any(static r => r.GrantType == ProtoGrantItemType.HeroCitizen || Wonders.All.Any(w => w.IdOf(1) == r.Id));

    /// <summary>Another advisor's office: the game shows the one whose first points are given.</summary>
    private static ProtoGrantEntry[] Opens(ProtoFeature feature) => [Feature(feature), Money(Currencies.Points.Single(p => p.Feature == feature).Id, 1)];

    private static ProtoGrantEntry[] Lots(int homes, int shops) =>
        [.. homes > 0 ? [Building("BuildingHomeBasic_1", homes)] : Array.Empty<ProtoGrantEntry>(), .. shops > 0 ? [Building("BuildingShop_1", shops)] : Array.Empty<ProtoGrantEntry>()];

    // A grown city has little land left: it gets few buildings, but good ones.
    private static ProtoGrantEntry Home(int level) => Building($"BuildingHomeBasic_{level}");

    private static ProtoGrantEntry Shop(int level) => Building($"BuildingShop_{level}");

    /// <summary>What stands in no other city.</summary>
    private static ProtoGrantEntry Wonder(string name) => Building($"Building{name}");

    private static ProtoGrantEntry Rare(string family, int level) => Building($"Building{family}_{level}");

    /// <summary>Two of a rare family become the next of their kind at once: two looks that the player has never seen.</summary>
    private static ProtoGrantEntry Pair(string family, int level) => Building($"Building{family}_{level}", 2);
}
