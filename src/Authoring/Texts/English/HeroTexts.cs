using static Quarn.Content.QLocalization.LocText;

namespace Spirefold.Authoring;

/// <summary>The heroes: who they are, what they say, and what they can be sent to do.</summary>
internal static class HeroTexts
{
    /// <summary>In the order of the heroes. The four actions are those of both heroes of a calling.</summary>
    private static readonly (string Name, string About, string Bubble)[] Heroes =
    [
        ("Mr. Florin", "He knows every coin of the city by its first name.", "A penny here, a penny there…"),
        ("Aunt Gilda", "She collects what others lose, and gives back what they miss.", "Did you drop this, dear?"),
        ("Bruno the Baker", "He is up before the sun, and smells better.", "Still warm!"),
        ("Postwoman Pia", "Rain, snow or geese: the mail arrives.", "One for you, and one for the duck."),
        ("Quick Kofi", "He was here a moment ago.", "Once more around the park?"),
        ("Gardener Greta", "She talks to the roses. They answer.", "Mind the tulips!"),
        ("Captain Blaze", "First in, last out, and always hungry.", "Is that smoke? Ah, lunch."),
        ("Doctor Dao", "He has a plaster for everything, even for bad days.", "Deep breath. And out."),
        ("Paolo the Painter", "No wall is safe from him.", "A little more blue."),
        ("Mrs. Chalk", "She has taught half of the city to read, and the other half to listen.", "And what have we learned?"),
        ("Engineer Enno", "Whatever squeaks, he finds it.", "It only needs a tap."),
        ("Astra", "She has been further up than anybody, and came back for the cake.", "It looks so small from up there."),
    ];

    private static readonly string[][] Actions =
    [
        ["Count the coins", "Dance for joy", "Visit a client", "Close a deal"],
        ["Help in the shop", "Sing a song", "Deliver to the door", "Open a stall"],
        ["Water the flowers", "Stretch a little", "Have tea with friends", "Prepare the party"],
        ["Look for hazards", "Practice the rescue", "Make a house call", "Sleep lightly"],
        ["Start a lesson", "Recite a poem", "Hang a picture", "Give a speech"],
        ["Oil the machines", "Do the robot", "Inspect a workshop", "Invent something"],
    ];

    public static TextBundle Bundle
    {
        get
        {
            var texts = new TextBundle { ["CitizenMeeple_name"] = Noun("Citizen", "Citizens") };
            foreach (var (i, hero) in Authoring.Heroes.Ids.Index())
            {
                for (var level = 1; level <= Authoring.Heroes.Levels; level++)
                {
                    texts[Authoring.Heroes.IdAt(hero, level) + "_name"] = Heroes[i].Name;
                    texts[Authoring.Heroes.IdAt(hero, level) + "_bubble"] = Heroes[i].Bubble;
                }

                foreach (var (number, action) in Actions[i / 2].Index())
                {
                    texts[Authoring.Heroes.ActionOf(hero, number + 1) + "_name"] = action;
                }
            }

            return texts;
        }
    }

    /// <summary>What is said when one moves in stands among the texts of dialogs.</summary>
    public static void AddTo(TextBundle dialogs)
    {
        foreach (var (i, hero) in Authoring.Heroes.Ids.Index())
        {
            for (var level = 1; level <= Authoring.Heroes.Levels; level++)
            {
                dialogs[Authoring.Heroes.IdAt(hero, level) + "_desc"] = Heroes[i].About;
            }
        }
    }
}
