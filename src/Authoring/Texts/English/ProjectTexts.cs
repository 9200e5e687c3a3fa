namespace Spirefold.Authoring;

/// <summary>Titles of the projects, advisor by advisor, with what is said when one is done.</summary>
internal static class ProjectTexts
{
    private static readonly IReadOnlyDictionary<string, (string Category, string AllDone, string[] Titles)> Topics = new Dictionary<string, (string, string, string[])>
    {
        ["trade"] = ("Trade and travel", "The ledgers are closed, and so is my umbrella. What a trade town!",
            ["New neighbors", "Letters for all", "A second street", "Open an office", "A safe place for coins", "Market day", "Taste of the town", "All aboard", "The outdoor mile", "Night life", "Boom town", "A seat for the mayor"]),
        ["leisure"] = ("Rest and play", "I could not think of more fun if I tried. And I tried.",
            ["Room to breathe", "Water for the gardens", "Swings and slides", "A place to splash", "Two more parks", "Kick-off", "Tea in the garden", "Log fires", "Get lost", "A light at sea", "Meet in the middle", "Under the sea"]),
        ["culture"] = ("Culture and schools", "Every book read, every picture hung. Bravo!",
            ["First lessons", "Story hour", "Somebody on a plinth", "Quiet, please", "Southern quarter", "The morning paper", "Street of arts", "Old treasures", "Flowers that tell time", "Columns and clocks", "Festival week", "Once upon a time"]),
        ["safety"] = ("Health and safety", "Nothing is on fire. I checked twice.",
            ["Ready for anything", "Safe streets", "Get well soon", "Sea air", "On the beat", "Street lights", "Rock solid", "Second opinion", "Glass that never breaks", "Second engine", "Safety first", "House of tomorrow"]),
        ["industry"] = ("Industry and invention", "It works! All of it! At the same time!",
            ["First shift", "Catch the wind", "From field to table", "More workshops", "Catch the sun", "Men and women in white", "Night shift", "Ten, nine, eight", "More wind", "Eureka", "Full steam", "Touch the sky"]),
    };

    public static TextBundle Bundle
    {
        get
        {
            var texts = new TextBundle
            {
                ["pcd_project"] = "Project",
                ["pcd_complete"] = "complete!",
            };
            foreach (var (topic, (category, allDone, titles)) in Topics)
            {
                texts[$"schedule_{topic}_all_complete"] = allDone;
                foreach (var (i, title) in titles.Index())
                {
                    var id = Projects.IdOf(topic, i + 1);
                    texts[id + "_category"] = category;
                    texts[id + "_title"] = title;
                    texts[id + "_completion"] = $"\"{title}\" is done. Look into your storage!";
                }
            }

            return texts;
        }
    }
}
