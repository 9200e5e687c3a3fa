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
            [Building("BuildingBank_1"), Home(3)],
            [Shop(3), Home(3), Feature(ProtoFeature.AutoCollectEPYellow)],
            [Building("BuildingShopFood_1", 2), Home(4)],
            [Building("BuildingTrainStation")],
            [Building("BuildingShopOutdoors_1", 2), Home(5)],
            [Building("BuildingShopMusic_1", 2), Shop(5)],
            [Home(6), Shop(6), Cash(40)],
            [Building("BuildingCityHall"), Feature(ProtoFeature.RushProject)]),
        new("leisure", "EPGreen", 120,
            [Building("BuildingWaterTower"), .. Lots(2, 0)],
            [Building("BuildingSchool_1"), .. Opens(ProtoFeature.UnlockEPViolet)],
            [Building("BuildingPlayground"), .. Lots(1, 1), Feature(ProtoFeature.CarPopulation)],
            [Building("BuildingFountain"), Home(3)],
            [Building("BuildingPark_1", 2), Feature(ProtoFeature.AutoCollectEPGreen)],
            [Building("BuildingStadiumSoccer_1")],
            [Building("BuildingGazebo"), Home(4)],
            [Building("BuildingHomeTimber_1", 2)],
            [Building("BuildingHedgeMaze"), Home(5)],
            [Building("BuildingLighthouse"), Shop(5)],
            [Building("BuildingTownSquare")],
            [Building("BuildingAquarium"), Cash(60)]),
        new("culture", "EPViolet", 300,
            [Building("BuildingLibrary"), .. Lots(2, 0)],
            [Building("BuildingFireStation_1"), .. Lots(1, 1), .. Opens(ProtoFeature.UnlockEPPink)],
            [Building("BuildingStatue"), Building("BuildingOffice_1", 2), Feature(ProtoFeature.Paint)],
            [Building("BuildingSchool_1"), Home(3)],
            [Building("BuildingHomeMediterranean_1", 2), Feature(ProtoFeature.AutoCollectEPViolet)],
            [Building("BuildingOfficeClassic_1", 2), Shop(3)],
            [Home(4), Shop(4)],
            [Building("BuildingMuseum"), Home(4)],
            [Building("BuildingFlowerClock"), Shop(5)],
            [Building("BuildingOfficeClassic_1", 2), Home(5)],
            [Home(6), Shop(6), Cash(40)],
            [Building("BuildingCastle"), Cash(60)]),
        new("safety", "EPPink", 700,
            [Building("BuildingHospital_1"), .. Lots(2, 1)],
            [Building("BuildingWindTurbine"), .. Lots(1, 1), .. Opens(ProtoFeature.UnlockEPWhite)],
            [Building("BuildingFireStation_1"), Home(2)],
            [Building("BuildingHomeMediterranean_1", 2), Shop(3)],
            [Building("BuildingPoliceStation_1"), Feature(ProtoFeature.AutoCollectEPPink)],
            [Home(4), Shop(4)],
            [Building("BuildingRockGarden"), Home(4)],
            [Building("BuildingHospital_1"), Shop(5)],
            [Building("BuildingHomeModern_1", 2), Shop(5)],
            [Building("BuildingFireStation_1"), Home(5)],
            [Home(6), Shop(6), Cash(40)],
            [Building("BuildingHomeModern_1", 4), Cash(60)]),
        new("industry", "EPWhite", 1_500,
            [Building("BuildingFactory_1", 2), .. Lots(1, 1)],
            [Building("BuildingSolarField"), .. Lots(1, 1)],
            [Building("BuildingFactoryFood_1", 2), Shop(2)],
            [Building("BuildingFactory_1", 2), Home(3)],
            [Building("BuildingSolarField"), Feature(ProtoFeature.AutoCollectEPWhite)],
            [Building("BuildingOfficeLab_1", 2), Home(4)],
            [Building("BuildingFactory_1", 2), Shop(4)],
            [Building("BuildingFactoryRocket_1", 2)],
            [Building("BuildingWindTurbine"), Home(5)],
            [Building("BuildingOfficeLab_1", 2), Shop(5)],
            [Home(6), Shop(6), Cash(40)],
            [Building("BuildingHighrise"), Cash(60)]),
    ];

    public static IEnumerable<ProtoData> All => Plans.SelectMany(static (plan, i) => Make(plan, i));

    public static IEnumerable<ProtoProjectSchedule> Schedules => All.OfType<ProtoProjectSchedule>();

    public static string IdOf(string topic, int number) => $"project_{topic}_{number:00}";

    /// <summary>Points that the project of that number costs, each some minutes of the city's work.</summary>
    public static int PointsFor(int number) => number == 1 ? 5 : Balance.Readable(12 * Math.Pow(number - 1, 2.2));

    public static int HighestPrice => Plans.Max(static plan => PointsFor(plan.Rewards.Length));

    public static int ScoreFor(int firstScore, int number) => number == 1 ? firstScore : firstScore + Balance.Curve(60, 1.8, number - 1);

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
        yield return new ProtoProjectSchedule { id = schedule, Advisor = advisor, UISortIndex = position, Currency = plan.Points };
        foreach (var (i, rewards) in plan.Rewards.Index())
        {
            var opened = Plans.FirstOrDefault(p => rewards.Any(r => r.Id == p.Points));
            yield return new ProtoProject
            {
                id = IdOf(plan.Topic, i + 1),
                ProjectScheduleId = schedule,
                Points = PointsFor(i + 1),
                CityScore = ScoreFor(plan.FirstScore, i + 1),
                Icon = opened is null ? rewards[0].Id : $"advisor_{opened.Topic}",
                FlavorIcons = [],
                RewardGrants = rewards,
                OnComplete = opened is null ? ProtoProjectCompleteAction.OpenStorage : ProtoProjectCompleteAction.ShowNewAdvisor,
            };
        }
    }

    /// <summary>Another advisor's office: the game shows the one whose first points are given.</summary>
    private static ProtoGrantEntry[] Opens(ProtoFeature feature) => [Feature(feature), Money(Currencies.Points.Single(p => p.Feature == feature).Id, 1)];

    private static ProtoGrantEntry[] Lots(int homes, int shops) =>
        [.. homes > 0 ? [Building("BuildingHomeBasic_1", homes)] : Array.Empty<ProtoGrantEntry>(), .. shops > 0 ? [Building("BuildingShop_1", shops)] : Array.Empty<ProtoGrantEntry>()];

    // A grown city has little land left: it gets few buildings, but good ones.
    private static ProtoGrantEntry Home(int level) => Building($"BuildingHomeBasic_{level}");

    private static ProtoGrantEntry Shop(int level) => Building($"BuildingShop_{level}");
}
