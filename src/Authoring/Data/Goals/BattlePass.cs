using static Spirefold.BattlePassTaskGoalType;

namespace Spirefold.Authoring;

/// <summary>Seasons of three weeks. A player of every day sees the last tier some days before the end.</summary>
internal static class BattlePass
{
    public const int Tiers = 30;
    public const int SeasonTasks = 12;

    /// <summary>Too early for the stadium to grow: without one, that would give it away before its project does.</summary>
    private const int StadiumTier = 5;

    /// <summary>Points of a task: for an easy one of the day, a hard one, and one of the season.</summary>
    public const int EasyPoints = 10;
    public const int HardPoints = 20;
    public const int SeasonPoints = 25;

    /// <summary>A season lasts from the day on which its player begins it; the dates only say that it may be played.</summary>
    private static readonly DateTimeOffset Start = new(2020, 1, 1, 0, 0, 0, TimeSpan.Zero);
    private static readonly DateTimeOffset End = new(2120, 1, 1, 0, 0, 0, TimeSpan.Zero);

    public static IEnumerable<ProtoData> All =>
    [
        .. Season("season_harbour", "BuildingShopMusic_1", Heroes.Ids[4]),
        .. Season("season_garden", "BuildingHomeModern_1", Heroes.Ids[7]),

        // The first day: whatever a new player can do at once.
        First("Merge_001", MERGE, 5, 5, static t => t.building = "BuildingHomeBasic_1"),
        First("GainCityScore_001", GAIN_CITY_SCORE, 100, 100),
        First("CollectCoin_001", COLLECT_CURRENCY, 2_000, 2_000, static t => t.currency = Currencies.Coin),
        First("GainPopulation_001", GAIN_POPULATION, 20, 20),

        Easy("Merge_010", MERGE, 15, 30, static t => t.building = "BuildingHomeBasic_1"),
        Easy("Merge_011", MERGE, 8, 15, static t => t.building = "BuildingShop_1"),
        Easy("CollectFromCars_010", COLLECT_FROM_CARS, 10, 25),
        Easy("CollectFromBalloons_010", COLLECT_FROM_BALLOONS, 5, 10),
        Easy("CollectCritters_010", COLLECT_CRITTERS, 2, 5),
        Easy("GainCityScore_010", GAIN_CITY_SCORE, 1_000, 1_000),
        Easy("CollectCoin_010", COLLECT_CURRENCY, 50_000, 50_000, static t => t.currency = Currencies.Coin),
        Easy("GainPopulation_010", GAIN_POPULATION, 150, 150),
        Easy("VisitLike_010", VISIT_LIKE, 1, 3),
        Easy("Visit_010", VISIT, 1, 2),
        // Once: a neighbour's next game may come only after the day's tasks have gone.
        Easy("PlayMinigameVisit_001", PLAY_MINIGAME_VISIT, 1, 1),
        Easy("StartHeroAction_010", START_HERO_ACTION, 2, 3),
        Easy("FinishHeroAction_010", FINISH_HERO_ACTION, 2, 3),

        Hard("Merge_020", MERGE, 10, 20, static t => t.building = "BuildingHomeBasic_2"),
        Hard("FundProject_020", FUND_PROJECT, 1, 1),
        Hard("GainCityScore_020", GAIN_CITY_SCORE, 5_000, 5_000),
        Hard("CollectCoin_020", COLLECT_CURRENCY, 500_000, 500_000, static t => t.currency = Currencies.Coin),
        Hard("PlayMinigame_020", PLAY_MINIGAME, 1, 2),
        Hard("PlayMinigameVisit_020", PLAY_MINIGAME_VISIT, 1, 1),
        .. Currencies.Points.Select(static p => Hard($"Collect{p.Id}_020", COLLECT_CURRENCY, 15, 30, t => t.currency = p.Id)),

        // Everybody draws twelve of these, also a beginner in his first half hour: some are done in hours, others in days, and whatever he draws, the
        // last takes until the second week.
        ForSeason("SeasonMerge_Home", MERGE, 250, static t => t.building = "BuildingHomeBasic_1"),
        ForSeason("SeasonMerge_Shop", MERGE, 150, static t => t.building = "BuildingShop_1"),
        ForSeason("SeasonMerge_Home3", MERGE, 60, static t => t.building = "BuildingHomeBasic_3"),
        ForSeason("SeasonMerge_Shop3", MERGE, 40, static t => t.building = "BuildingShop_3"),
        ForSeason("SeasonCityScore", GAIN_CITY_SCORE, 5_000),
        ForSeason("SeasonCityScoreLarge", GAIN_CITY_SCORE, 200_000),
        ForSeason("SeasonPopulation", GAIN_POPULATION, 1_000),
        ForSeason("SeasonPopulationLarge", GAIN_POPULATION, 8_000),
        ForSeason("SeasonProjects", FUND_PROJECT, 6),
        ForSeason("SeasonProjectsLarge", FUND_PROJECT, 40),
        ForSeason("SeasonMinigame", PLAY_MINIGAME, 15),
        ForSeason("SeasonCoins", COLLECT_CURRENCY, 1_000_000, static t => t.currency = Currencies.Coin),
        ForSeason("SeasonCars", COLLECT_FROM_CARS, 1_000),
        ForSeason("SeasonBalloons", COLLECT_FROM_BALLOONS, 80),
        ForSeason("SeasonCritters", COLLECT_CRITTERS, 80),
        ForSeason("SeasonHeroes", FINISH_HERO_ACTION, 60),
        ForSeason("SeasonHeroCards", LEVEL_UP_HERO, 3),
    ];

    /// <summary>The first tier comes with the first task; each next one takes a little more.</summary>
    public static int PointsFor(int tier) => EasyPoints * tier * (11 + tier) / 12;

    private static IEnumerable<ProtoData> Season(string id, string building, string hero)
    {
        yield return new ProtoBattlePassSeason { id = id, StartTime = Start, EndTime = End, SeasonTaskCount = SeasonTasks };
        for (var tier = 1; tier <= Tiers; tier++)
        {
            yield return new ProtoBattlePassTier
            {
                id = $"{id}_tier_{tier:00}",
                SeasonId = id,
                PointRequirement = PointsFor(tier),
                FreeGrant = Free(tier, building),
                PremiumGrant = Premium(tier, building, hero),
            };
        }
    }

    private static ProtoGrantEntry Free(int tier, string building) => tier switch
    {
        Tiers => Grant.Building(building),
        _ when tier % 10 == 0 => Grant.Pack("pack_silver"),
        StadiumTier => Grant.Pack("pack_wood"),
        _ when tier % 5 == 0 => Grant.BuildingXp("BuildingStadiumSoccer_1", 5),
        _ when tier % 3 == 0 => Grant.Cash(5),
        _ when tier % 2 == 0 => Grant.Homes(4 + (tier / 2)),
        _ => Grant.PurseOfCoins(5),
    };

    private static ProtoGrantEntry Premium(int tier, string building, string hero) => tier switch
    {
        1 => Grant.Hero(hero),
        Tiers => Grant.Pack("pack_gold", 2),
        _ when tier % 10 == 0 => Grant.Building(building, 2),
        StadiumTier => Grant.Pack("pack_wood", 2),
        _ when tier % 5 == 0 => Grant.BuildingXp("BuildingStadiumSoccer_1", 10),
        _ when tier % 4 == 0 => Grant.Pack("pack_silver"),
        _ when tier % 3 == 0 => Grant.Cash(20),
        _ when tier % 2 == 0 => Grant.Hero(hero, 2),
        _ => Grant.PurseOfCoins(10),
    };

    private static ProtoBattlePassTask First(string id, BattlePassTaskGoalType goal, int least, int most, Action<ProtoBattlePassTask>? more = null) =>
        Task(id, goal, least, most, EasyPoints, t => t.first = true, more);

    private static ProtoBattlePassTask Easy(string id, BattlePassTaskGoalType goal, int least, int most, Action<ProtoBattlePassTask>? more = null) =>
        Task(id, goal, least, most, EasyPoints, null, more);

    private static ProtoBattlePassTask Hard(string id, BattlePassTaskGoalType goal, int least, int most, Action<ProtoBattlePassTask>? more = null) =>
        Task(id, goal, least, most, HardPoints, static t => t.hard = true, more);

    private static ProtoBattlePassTask ForSeason(string id, BattlePassTaskGoalType goal, int amount, Action<ProtoBattlePassTask>? more = null) =>
        Task(id, goal, amount, amount, SeasonPoints, static t => t.season = true, more);

    private static ProtoBattlePassTask Task(
        string id, BattlePassTaskGoalType goal, int least, int most, int points, Action<ProtoBattlePassTask>? kind, Action<ProtoBattlePassTask>? more)
    {
        var task = new ProtoBattlePassTask
        {
            id = id,
            goalType = goal,
            minAmount = least,
            maxAmount = most,
            grants = [Grant.Money(Currencies.BattlePassPoint, points)],
        };
        kind?.Invoke(task);
        more?.Invoke(task);

        // The text shows a coin, whatever is to be earned.
        task.icon = $"icon_{task.currency ?? $"task_{goal}"}";
        return task;
    }
}
