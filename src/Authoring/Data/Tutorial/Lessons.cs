using static Spirefold.Authoring.Steps;
using static Spirefold.ProtoFeature;

namespace Spirefold.Authoring;

/// <summary>The tutorial. The first seven lessons follow each other; the others wait for a city score. Each opens a part of the game.</summary>
internal static class Lessons
{
    public static IEnumerable<ProtoData> All =>
    [
        Opening(1, [Coins, ProtoFeature.CityScore, ProtoFeature.Settings, MergeHintStart], [Grant.Hero(Heroes.Ids[2])],
            HideTitle,
            Letterbox,
            StopTraffic,
            LookAt("village_first_home", 0),
            Tell("Initial1_welcome"),
            Say("Initial1_merge"),
            Merge("village_first_home", "village_second_home"),
            Hush,
            StartTraffic,
            NoLetterbox,
            Milestone("first_merge")),
        Opening(2, [Storage, Inspect], [Grant.Building("BuildingShop_1"), Grant.Building("BuildingHomeBasic_1", 3)],
            Tell("Initial2_gift"),
            Wait(0.5f)),
        Opening(3, [Roads], [],
            Say("Initial3_place"),
            Place("BuildingHomeBasic_1", "village_free_lot"),
            Hush,
            Tell("Initial3_neighbors")),
        Opening(4, [CarTaps, OfflineCollect], [Grant.Land(Land.FirstParcelId)],
            Tell("Initial4_visitors"),
            LookAt("village_shop"),
            Say("Initial4_tap_cars"),
            WaitForTouch,
            Hush),
        Opening(5, [Advisors, UnlockEPYellow], [Grant.Money("EPYellow", Projects.PointsFor(1))],
            Tell("Initial5_projects"),
            Unlock(UnlockEPYellow),
            PointAt("ProjectPanel"),
            TapOn("ProjectPanel"),
            HideArrow,
            WaitUntilIdle),
        Opening(6, [Cash], [Grant.Cash(20)],
            AskForCityName,
            WaitUntilIdle,
            Tell("Initial6_name")),
        Opening(7, [UnrestrictedMergeFlyoffs], [Grant.Building("BuildingHomeBasic_1", 2), Grant.Building("BuildingShop_1", 2)],
            Say("Initial7_roads"),
            LookAt(Land.NewRoad[0]),
            BuildRoads("village_road_end", Land.NewRoad[^1], [.. Land.NewRoad]),
            Hush,
            Tell("Initial7_land"),
            ExplainFives,
            WaitUntilIdle,
            ReportEndOfLessons,
            Milestone("tutorial_complete")),

        Later("Store", 110, [ProtoFeature.Store, DailyLootPack], [Grant.Pack("pack_wood")],
            Tell("Store_open"),
            PointAt("StoreButton"),
            TapOn("StoreButton"),
            HideArrow,
            WaitUntilIdle),
        Later("BattlePass", 800, [ProtoFeature.BattlePass], [Grant.Money("EPYellow", 3)],
            Tell("BattlePass_open"),
            PointAt("BattlePassHud"),
            TapOn("BattlePassHud"),
            HideArrow,
            WaitForScreen("BattlePassDialogController"),
            ShowBattlePass,
            WaitUntilIdle),
        Later("Critters", 220, [ProtoFeature.Critters], [Grant.Flag("critter")],
            CallAnimal("critter_fox", "village_free_lot"),
            LookAt("village_free_lot"),
            Say("Critters_tap"),
            WaitForAnimal("critter_fox"),
            Hush,
            Tell("Critters_parks")),
        Later("Visits", 550, [Social, Visits], [Grant.Money("EPYellow", 5)],
            Tell("Visits_open"),
            PointAt("TeamButton"),
            TapOn("TeamButton"),
            HideArrow,
            WaitUntilIdle),
        Later("Balloons", 380, [ProtoFeature.Balloons], [],
            Tell("Balloons_open")),
        Later("Flowers", 1_400, [], [Grant.Building("BuildingFlowerClock"), Grant.Money("EPYellow", 4)],
            Tell("Flowers_gift")),
        Later("Newcomer", 2_300, [], [Grant.Hero(Heroes.Ids[5]), Grant.Money("EPYellow", 5)],
            Tell("Newcomer_arrives")),
        Later("MergeHintStop", 3_000, [MergeHintStop], []),
        Later("Minigame", 4_000, [NormalMinigameOutcomes], []),
    ];

    private static ProtoFTUE Opening(int number, ProtoFeature[] features, ProtoGrantEntry[] gifts, params ProtoAction[] steps) =>
        Lesson($"Initial{number}", number == 1 ? null : $"Initial{number - 1}", 0, features, gifts, steps);

    private static ProtoFTUE Later(string name, int score, ProtoFeature[] features, ProtoGrantEntry[] gifts, params ProtoAction[] steps) =>
        Lesson(name, "Initial7", score, features, gifts, steps);

    private static ProtoFTUE Lesson(string name, string? after, int score, ProtoFeature[] features, ProtoGrantEntry[] gifts, ProtoAction[] steps) => new()
    {
        id = $"FTUE{name}",
        spawnsFrom = after is null ? null : $"FTUE{after}",
        startState = ProtoFTUE.kStartState_Idle,
        startLevel = score,
        RewardGrants = [.. features.Select(Grant.Feature), .. gifts],
        actions = steps,
    };
}
