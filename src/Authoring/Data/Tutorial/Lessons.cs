using static Spirefold.Authoring.Steps;
using static Spirefold.ProtoFeature;

namespace Spirefold.Authoring;

/// <summary>The tutorial. The first seven lessons follow each other; the others wait for a city score. Each opens a part of the game.</summary>
internal static class Lessons
{
    /// <summary>On the card of the first project, when it has its points.</summary>
    private const string Ready = "ReadyEPYellow";

    public static IEnumerable<ProtoData> All =>
    [
        Opening(1, 0, [Coins, ProtoFeature.Settings], [Grant.Hero(Heroes.Ids[2])],
            BeginFilm,
            HoldInput,
            KeepInView("village_corner", 0.82f, 2),
            Wait(2),
            FreeInput,
            EndFilm,
            Say("Initial1_merge"),
            Merge("village_first_home", "village_second_home"),
            WaitUntilIdle,
            Milestone("first_merge"),
            Say("Initial1_grown"),
            Wait(3.5f)),
        Opening(2, 0, [Storage], [Grant.Building("BuildingShop_1"), Grant.Building("BuildingHomeBasic_1", 2)],
            Wait(1)),
        Opening(3, 0, [CarTaps, OfflineCollect], [],
            Say("Initial3_build"),
            PointAt("BuildButton"),
            TapOn("BuildButton"),
            PointNoMore,
            Say("Initial3_place"),
            Place("BuildingHomeBasic_1", "village_free_lot"),
            Say("Initial3_others"),
            WaitUntilIdle),
        Opening(4, 0, [MergeHintStart], [Grant.Land(Land.FirstParcelId)],
            LookAt("NewCityStartingCameraFocus"),
            ZoomTo(1),
            Say("Initial4_tap_cars"),
            PointAt("Coins"),
            WaitToSee("CityFlyoff"),
            PointNoMore,
            Say("Initial4_merges"),
            Merge("village_free_lot", "village_last_home"),
            Hush,
            WaitUntilIdle),
        Opening(5, 80, [Roads, Advisors, UnlockEPYellow], [Grant.Money("EPYellow", Projects.PointsFor(1))],
            LookAt(Land.NewRoad[0]),
            ZoomTo(0.85f),
            Wait(3),
            Unlock(Roads),
            Say("Initial5_roads"),
            WaitToSee("RoadButton"),
            PointAt("RoadButton"),
            TapOn("RoadButton"),
            PointNoMore,
            Say("Initial5_draw"),
            DrawRoads("village_road_end", Land.NewRoad[^1], [.. Land.NewRoad]),
            Say("Initial5_stars"),
            Wait(2.5f)),
        Opening(6, 0, [ProtoFeature.CityScore], [],
            WaitToSee(Ready, 12),
            GoOnWith(Ready),
            Say("Initial6_projects"),
            PayForProject("schedule_trade", "ProjectEPYellow"),
            Hush,
            WaitUntilIdle,
            Say("Initial6_points"),
            Wait(4)),
        Opening(7, 200, [Cash, Inspect, UnrestrictedMergeFlyoffs], [Grant.Cash(20), Grant.Building("BuildingHomeBasic_1", 2), Grant.Building("BuildingShop_1")],
            AskForCityName,
            WaitUntilIdle,
            Say("Initial7_name"),
            Wait(3),
            Say("Initial7_goal"),
            Wait(4),
            ReportEndOfLessons,
            Milestone("tutorial_complete")),

        Later("Store", 110, [ProtoFeature.Store, DailyLootPack], [],
            Unlock(ProtoFeature.Store),
            Say("Store_opens"),
            WaitToSee("StoreButton"),
            PointAt("StoreButton"),
            TapOn("StoreButton"),
            PointNoMore,
            Hush,
            WaitUntilIdle),
        Later("Hero", 230, [], [],
            Say("Hero_ready"),
            FollowHero(Heroes.Ids[2]),
            WaitForScreen<CitizenInspectController>(),
            LeaveHero,
            Hush,
            WaitUntilIdle),
        Later("Fives", 260, [], [Grant.Draw("loot_pack_wood", 4)],
            ExplainFives,
            WaitUntilIdle),
        Later("Critters", 320, [ProtoFeature.Critters], [Grant.Flag("critter"), Grant.Building("BuildingPark_1")],
            CallAnimal("critter_fox", "village_free_lot"),
            Say("Critters_tap"),
            WaitForAnimal("critter_fox"),
            Hush),
        Later("Balloons", 380, [ProtoFeature.Balloons], [],
            Say("Balloons_open"),
            Wait(4)),
        Later("Thanks", 550, [], [Grant.Money("EPYellow", 5)],
            Say("Thanks_gift"),
            Wait(4)),
        Later("Contest", 680, [], [],
            Say("Contest_open"),
            WaitToSee("TeamButton"),
            PointAt("TeamButton"),
            TapOn("TeamButton"),
            PointNoMore,
            Hush,
            WaitUntilIdle),
        Later("Market", 800, [], [Grant.Money("EPYellow", 3)],
            Say("Market_gift"),
            Wait(4)),
        Later("Flowers", 1_400, [], [Grant.Building("BuildingFlowerClock"), Grant.Building("BuildingHomeBasic_1", 2), Grant.Money("EPYellow", 4)],
            Say("Flowers_gift"),
            Wait(4)),
        Later("Newcomer", 2_300, [], [Grant.Hero(Heroes.Ids[5]), Grant.Building("BuildingHomeBasic_1", 2), Grant.Building("BuildingShop_1"), Grant.Money("EPYellow", 5)],
            Say("Newcomer_arrives"),
            Wait(4)),
        Later("MergeHintStop", 3_000, [MergeHintStop], []),
        Later("Minigame", 4_000, [NormalMinigameOutcomes], []),

        Later("Visits", 550, [Social, Visits], [],
            Unlock(Visits),
            Say("Visits_open"),
            WaitToSee("VisitButton"),
            PointAt("VisitButton"),
            TapOn("VisitButton"),
            PointNoMore,
            Hush),

        // Who builds their screens opens them, and writes what they say. What they would give comes with other lessons.
        Closed("BattlePass", 800, ProtoFeature.BattlePass),
    ];

    private static ProtoFTUE Closed(string name, int score, params ProtoFeature[] features)
    {
        var lesson = Later(name, score, features, []);
        lesson.startState = ProtoFTUE.kStartState_None;
        return lesson;
    }

    private static ProtoFTUE Opening(int number, int score, ProtoFeature[] features, ProtoGrantEntry[] gifts, params ProtoAction[] steps) =>
        Lesson($"Initial{number}", number == 1 ? null : $"Initial{number - 1}", score, features, gifts, steps);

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
