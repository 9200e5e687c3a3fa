using static Spirefold.QuestGoalType;

namespace Spirefold.Authoring;

/// <summary>One goal after the other, from the first merge to a city that others visit.</summary>
internal static class Quests
{
    private static readonly (QuestGoalType Goal, int Amount, Action<ProtoQuest>? More)[] Steps =
    [
        (MERGE_ZONE, 1, static q => q.GoalZoneType = ZoneType.HOME),
        (COLLECT, 100, Coins),
        (BUILD, 1, static q => q.goalTileId = "BuildingHomeBasic_1"),
        (MERGE_ZONE, 1, static q => q.GoalZoneType = ZoneType.SHOP),
        (CITY_SCORE, 70, null),
        (PROJECT_VIEW, 1, null),
        (PROJECT_COMPLETE, 1, null),
        (MERGE_ZONE, 5, static q => q.GoalZoneType = ZoneType.HOME),
        (COLLECT, 1_000, Coins),
        (CITY_SCORE, 200, null),
        (BUILD, 1, static q => q.goalTileId = "BuildingPark_1"),
        (PROJECT_COMPLETE, 3, null),
        (MERGE_ZONE, 3, static q => q.GoalZoneType = ZoneType.OFFICE),
        (CITY_SCORE, 600, null),
        (MINIGAME, 1, null),
        (BUILD_ANY_EXCEPT, 5, static q => q.goalTileId = Buildings.Road),
        (COLLECT, 20_000, Coins),
        (PROJECT_COMPLETE, 10, null),
        (MERGE_ZONE, 5, static q => q.GoalZoneType = ZoneType.FACTORY),
        (CITY_SCORE, 5_000, null),
    ];

    public static IEnumerable<ProtoData> All => Steps.Select(static (step, i) =>
    {
        var quest = new ProtoQuest
        {
            id = IdOf(i),
            locKey = IdOf(i),
            first = i == 0,
            goalType = step.Goal,
            goalAmount = step.Amount,
            nextQuestId = i + 1 < Steps.Length ? IdOf(i + 1) : null,
            Advisor = "advisor_trade",
            Icon = $"icon_quest_{step.Goal}",
            RewardGrants = [Grant.PurseOfCoins(5), Grant.Cash(1 + (i / 4))],
        };
        step.More?.Invoke(quest);
        return quest;
    });

    private static string IdOf(int index) => $"quest_{index + 1:00}";

    private static void Coins(ProtoQuest quest) => quest.goalCurrency = Currencies.Coin;
}
