using static Spirefold.QuestGoalType;

namespace Spirefold.Authoring;

/// <summary>One goal after the other, from the first coins to a city that others visit. No rule counts merges for them.</summary>
internal static class Quests
{
    private static readonly (QuestGoalType Goal, int Amount, Action<ProtoQuest>? More)[] Steps =
    [
        (COLLECT, 100, Coins),
        (BUILD, 2, static q => q.goalTileId = "BuildingHomeBasic_1"),
        (CITY_SCORE, 90, null),
        (PROJECT_VIEW, 1, null),
        (COINS_PER_HOUR, 5_000, null),
        (PROJECT_COMPLETE, 1, null),
        (BUILD_ANY_EXCEPT, 10, static q => q.goalTileId = Buildings.Road),
        (CITY_SCORE, 1_000, null),
        (COLLECT, 50_000, Coins),
        (BUILD, 5, static q => q.goalTileId = "BuildingHomeBasic_1"),
        (PROJECT_COMPLETE, 3, null),
        (COINS_PER_HOUR, 100_000, null),
        (MINIGAME, 1, null),
        (CITY_SCORE, 10_000, null),
        (COLLECT, 5_000_000, Coins),
        (PROJECT_COMPLETE, 10, null),
        (COINS_PER_HOUR, 1_000_000, null),
        (CITY_SCORE, 100_000, null),
    ];

    public static IEnumerable<ProtoData> All => Steps.Select(static (step, i) =>
    {
        var quest = new ProtoQuest
        {
            id = IdOf(i),
            locKey = QuestTexts.KeyOf(step.Goal),
            first = i == 0,
            goalType = step.Goal,
            goalAmount = step.Amount,
            nextQuestId = i + 1 < Steps.Length ? IdOf(i + 1) : null,
            Advisor = "advisor_trade",
            RewardGrants = [Grant.PurseOfCoins(2), Grant.Cash(1 + (i / 4))],
        };
        step.More?.Invoke(quest);
        return quest;
    });

    private static string IdOf(int index) => $"quest_{index + 1:00}";

    private static void Coins(ProtoQuest quest) => quest.goalCurrency = Currencies.Coin;
}
