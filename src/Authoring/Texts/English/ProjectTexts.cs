namespace Spirefold.Authoring;

/// <summary>The projects, advisor by advisor: a title, and what the advisor has to say for it.</summary>
internal static class ProjectTexts
{
    private static readonly IReadOnlyDictionary<string, (string Category, string AllDone, (string Title, string Speech)[] Projects)> Topics = new Dictionary<string, (string, string, (string, string)[])>
    {
        ["trade"] = ("Trade and travel", "The ledgers are closed, and so is my umbrella. What a trade town!",
        [
            ("Letters for all", "New neighbors, and nobody can write to them. We need a post office!"),
            ("Room to breathe", "All work and no grass? Let's lay out a park. I know just the man for it."),
            ("A second street", "People queue to live here. I counted them twice."),
            ("Open an office", "Somebody must count what we earn. Somebody with a desk."),
            ("A safe place for coins", "My mattress is full. It is time for a bank."),
            ("Market day", "My umbrellas look lonely. They need a shop beside them."),
            ("Taste of the town", "Trade goes through the stomach. Do you smell it, too?"),
            ("All aboard", "A town is only a town when a train stops there."),
            ("The outdoor mile", "Surfers, climbers, cyclists: they all need something to buy."),
            ("Night life", "The shops close at six. The evenings are long. You see my point."),
            ("Boom town", "More homes, more shops, more of everything!"),
            ("A seat for the mayor", "You have ruled from a bench long enough."),
        ]),
        ["leisure"] = ("Rest and play", "I could not think of more fun if I tried. And I tried.",
        [
            ("Water for the gardens", "Thirsty flowers make sad people. A water tower helps them both."),
            ("First lessons", "The children are bored. A friend of mine would love to teach them."),
            ("Swings and slides", "One playground, please. I only want to test it."),
            ("A place to splash", "On hot days the dogs sit in my hat. They deserve a fountain."),
            ("Two more parks", "The foxes have asked for a second bedroom."),
            ("Kick-off", "Eleven friends, one ball, no field. That can't stay like this."),
            ("Tea in the garden", "A roof, a bench, a teapot. More is not needed."),
            ("Log fires", "Holidays at home: put the mountains into the city!"),
            ("Get lost", "I would like to lose my way between hedges, but safely."),
            ("A light at sea", "The ships wave at us. Let's wave back, with a light."),
            ("Meet in the middle", "Everybody asks where to meet. Let's have an answer."),
            ("Under the sea", "The fish would like to see the city, too."),
        ]),
        ["culture"] = ("Culture and schools", "Every book read, every picture hung. Bravo!",
        [
            ("Story hour", "I have read my book four times. We need a library."),
            ("Ready for anything", "So much paper in one place! I sleep better with a fire station next door."),
            ("Somebody on a plinth", "We are somebody now. We should put up somebody."),
            ("New desks", "One school, and sixty children on one bench."),
            ("Southern quarter", "White walls, blue doors, and poems on every corner."),
            ("The morning paper", "News travels by bicycle here. Let's print it."),
            ("Street of arts", "The painters need homes, and the homes need paint."),
            ("Old treasures", "Somebody dug up a very old spoon. It belongs in a museum."),
            ("Flowers that tell time", "Seven o'clock smells of roses."),
            ("Columns and clocks", "Some buildings should look older than they are."),
            ("Festival week", "They all come for the festival. Where shall they sleep?"),
            ("Once upon a time", "Every good story has a castle in it."),
        ]),
        ["safety"] = ("Health and safety", "Nothing is on fire. I checked twice.",
        [
            ("Get well soon", "Somebody sneezed. We need a hospital, at once!"),
            ("Catch the wind", "When the light fails, people stumble. I know an inventor."),
            ("A second ladder", "One fire station sees half of the city. Guess which half I live in."),
            ("Sea air", "It is good for the lungs. Let people live in it."),
            ("On the beat", "Forty-one bicycles without a bell. We need police!"),
            ("Street lights", "More windows, more eyes on the street."),
            ("Rock solid", "Nothing is safer than a stone that lies already."),
            ("Second opinion", "One doctor says rest. Let's ask another one."),
            ("Glass that never breaks", "I tested it. Twice. With my own head."),
            ("Never too far away", "A fire engine around every corner. What a sound!"),
            ("Safety first", "In a street full of neighbors nobody gets lost."),
            ("House of tomorrow", "Round corners, soft stairs. I could cry."),
        ]),
        ["industry"] = ("Industry and invention", "It works! All of it! At the same time!",
        [
            ("First shift", "Give me a hall, and I make something in it."),
            ("Catch the sun", "It shines all day, and nobody uses it."),
            ("From field to table", "The carrots grow faster than we can eat them."),
            ("More workshops", "My tools have had tools. They need room."),
            ("More of the sun", "It still shines. We still don't use all of it."),
            ("Men and women in white", "Don't touch anything. Nobody knows yet what it does."),
            ("Night shift", "The machines don't sleep. Why should the lights?"),
            ("Ten, nine, eight", "Please step behind the yellow line. No, further."),
            ("More wind", "It comes for nothing. We only have to stand in its way."),
            ("Eureka", "I had an idea in the bath. I need a larger bath."),
            ("Full steam", "Everybody who can hold a spanner wants to move here."),
            ("Touch the sky", "I have calculated it: there is still room above us."),
        ]),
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
            foreach (var (topic, (category, allDone, projects)) in Topics)
            {
                texts[$"schedule_{topic}_all_complete"] = allDone;
                foreach (var (i, (title, speech)) in projects.Index())
                {
                    var id = Projects.IdOf(topic, i + 1);
                    texts[id + "_category"] = category;
                    texts[id + "_title"] = title;
                    texts[id + "_description"] = speech;
                    texts[id + "_completion"] = $"\"{title}\" is done. All of it waits in your storage.";
                }
            }

            return texts;
        }
    }
}
