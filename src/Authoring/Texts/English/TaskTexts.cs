namespace Spirefold.Authoring;

/// <summary>The tasks of a season, by what they ask for. Season and day share them.</summary>
internal static class TaskTexts
{
    private static readonly IReadOnlyDictionary<string, (string Title, string Details, string Done)> Goals = new Dictionary<string, (string, string, string)>
    {
        ["MERGE_building"] = ("Let {num} {building} grow", "Merge two, and one grows. Merge five, and three do.", "{num} {building} have grown!"),
        ["GAIN_CITY_SCORE"] = ("Raise your city score by {more}", "Better buildings count more.", "City score raised!"),
        ["GAIN_POPULATION"] = ("Welcome {more} more people", "They come with every home that you place or merge.", "All of them have moved in!"),
        ["COLLECT_CURRENCY_item"] = ("Earn {num} {item}", "Whatever your city earns counts, even while you are away.", "{num} {item} earned!"),
        ["COLLECT_FROM_CARS"] = ("Tap {num} {type}", "Those with coins on the roof. A lucky one pays twenty times as much.", "{num} {type} tapped!"),
        ["COLLECT_FROM_BALLOONS"] = ("Tap balloons {num} times", "They come over the sea. Look up now and then.", "Balloons tapped {num} times!"),
        ["COLLECT_CRITTERS"] = ("Find a home for {num} {type}", "They wait on free land. Tap them until they run to a park.", "{num} {type} at home!"),
        ["VISIT"] = ("Visit {num} {type}", "Friends would love to see you. So would Elvary.", "{num} {type} visited!"),
        ["VISIT_LIKE"] = ("Give {num} {type}", "Visit another city, and drop your heart on what you like there.", "{num} {type} given!"),
        ["FUND_PROJECT"] = ("Finish {num} {type}", "Your advisors have plenty of ideas.", "{num} {type} finished!"),
        ["PLAY_MINIGAME"] = ("Play {num} {type} at home", "Tap your stadium when a game is on.", "{num} {type} played at home!"),
        ["PLAY_MINIGAME_VISIT"] = ("Play {num} {type} in another city", "Elvary has a ball for you every few hours.", "{num} {type} played as a guest!"),
        ["START_HERO_ACTION"] = ("Send heroes to work {num} times", "Tap one who is ready for it.", "Heroes sent out {num} times!"),
        ["LEVEL_UP_HERO"] = ("Find your heroes in crates {num} times", "Prizes of the season count too. New heroes don't, and neither do gifts in the city.", "Your heroes found {num} times!"),
        ["FINISH_HERO_ACTION"] = ("Let heroes finish {num} times", "Tap one who is ready, and wait for the result.", "Heroes finished {num} times!"),
    };

    public static TextBundle Bundle
    {
        get
        {
            var texts = new TextBundle
            {
                ["season_harbour_name"] = "Harbor season",
                ["season_garden_name"] = "Garden season",
                ["DaysLeft"] = "{0} days left",
                ["EndsIn"] = "Ends in {0}: take your rewards!",
                ["NewTasksIn"] = "New ones in {0}",
                ["GrownBy"] = "+{0} XP",
                ["InTheCity"] = "In your city",
                ["InTheStore"] = "In the store",
                ["ReadyToBuild"] = "Ready to build",
                ["ToGo"] = "{0} to go",
                ["HUDToaster_CompleteTask"] = "Task complete",
                ["HUDToaster_SeasonEnds"] = "The season ends soon. Take your rewards!",
            };
            foreach (var (goal, (title, details, done)) in Goals)
            {
                texts[$"DailyTask_{goal}_desc"] = title;
                texts[$"DailyTask_{goal}_details"] = details;
                texts[$"DailyTask_{goal}_completed"] = done;
            }

            return texts;
        }
    }
}
