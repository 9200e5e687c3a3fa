namespace Spirefold.Authoring;

/// <summary>What quests ask for, and how an advisor says that it is done.</summary>
internal static class QuestTexts
{
    private static readonly IReadOnlyDictionary<QuestGoalType, (string Goal, string Hint)> Goals = new Dictionary<QuestGoalType, (string, string)>
    {
        [QuestGoalType.BUILD] = ("Place {num} {thing}", "Open Build, and put them beside your roads. Projects and the season bring more."),
        [QuestGoalType.BUILD_ANY_EXCEPT] = ("Place {num} {thing}", "Open Build, and put them beside your roads. Projects and crates bring more."),
        [QuestGoalType.COLLECT] = ("Collect {num} coins", "Tap cars with coins on the roof. What your city earns by itself counts too."),
        [QuestGoalType.COINS_PER_HOUR] = ("Earn {num} coins an hour", "Merge your buildings: each level earns more than twice as much. Homes nearby bring visitors."),
        [QuestGoalType.CITY_SCORE] = ("Reach a city score of {num}", "Merge your buildings: the better they are, the more they count."),
        [QuestGoalType.PROJECT_VIEW] = ("Look at a project", "Each advisor has a card at the bottom of the screen. Tap one."),
        [QuestGoalType.PROJECT_COMPLETE] = ("Finish {num} {thing}", "Tap the card of a project: it says what is missing."),
        [QuestGoalType.MINIGAME] = ("Play a ball game", "The next one begins in {time}, in your stadium or at a neighbor's."),
    };

    /// <summary>The key of such a quest's texts.</summary>
    public static string KeyOf(QuestGoalType goal) => $"quest_{goal}";

    public static void AddTo(TextBundle texts)
    {
        foreach (var (goal, (words, hint)) in Goals)
        {
            texts[KeyOf(goal)] = words;
            texts[$"{KeyOf(goal)}_hint"] = hint;
            texts[$"{KeyOf(goal)}_hint_cta"] = "Got it";
        }
    }
}
