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
            ("Taste of the town", "Trade goes through the stomach. Do you smell it, too?"),
            ("Market day", "My umbrellas look lonely. They need a shop beside them."),
            ("The outdoor mile", "Surfers, climbers, cyclists: they all need something to buy."),
            ("All aboard", "A town is only a town when a train stops there."),
            ("A safe place for coins", "My mattress is full. A bank would let your purse grow, too."),
            ("Second helping", "One scoop is never enough. I speak for all of us."),
            ("Boom town", "More homes, more shops, more of everything!"),
            ("Faster letters", "Our postwoman has learned to whistle. The dogs make way."),
            ("Pedals and ropes", "They want to go up, and they want to go fast."),
            ("Night life", "The shops close at six. The evenings are long. You see my point."),
            ("The second platform", "Trains leave town full and come back full. Nobody knows how."),
            ("Fresh from the oven", "Follow your nose. It has found a good investment."),
            ("Two for one", "Buy one shop, get a neighbor."),
            ("Six strings", "I bought a guitar. The neighbors would like me to take lessons."),
            ("A seat for the mayor", "You have ruled from a bench long enough. From now on a signature buys what is missing."),
            ("Window shopping", "People look in and sigh. Let them in, and they pay."),
            ("Snow in summer", "I sold skis at the beach today. Imagine what a real ski house would sell!"),
            ("The night bakery", "At four in the morning the whole street smells of buns."),
            ("Curtain up", "I have the popcorn. Now we need the film."),
            ("The golden till", "One bank for coins, one for counting them."),
            ("The last crumb", "A whole tower of cake. My doctor mustn't hear of it."),
            ("Small change", "I found it behind the sofa. It was enough for two houses."),
            ("Grand opening", "Somebody must cut the ribbon. I have brought scissors. Twelve pairs."),
            ("The great fair", "Everybody comes, everybody sings, and nobody wants to go home."),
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
            ("Morning run", "Somebody runs past my bench each morning. It makes me tired."),
            ("Meet in the middle", "Everybody asks where to meet. Let's have an answer."),
            ("Cocoa weather", "A wooden balcony, a blanket, a cup. I am ready."),
            ("Picnic for all", "You bring the blanket. I bring the friends. About sixty."),
            ("Hide and seek", "I have been hiding since Tuesday. Nobody looks."),
            ("The oldest neighbor", "He is four hundred years old, and he needs a place to stand."),
            ("Room for ducks", "The ducks have seen the puddle. They expect more."),
            ("A house by the lake", "You bring the lake, I bring the boat."),
            ("Extra time", "They play so well that the benches have run out."),
            ("Coming up roses", "Red ones, white ones, and one that bites."),
            ("Green fingers", "She talks to the tomatoes, and they listen."),
            ("Rubber duck", "Don't ask. Just look at it and smile."),
            ("Two lights at sea", "One light is lonely. Now they can wink at each other."),
            ("The quiet corner", "One tree, one roof, no questions."),
            ("A palace for everybody", "No king, no queen, but very good lawns."),
            ("Palace of snow", "It doesn't melt. I tried with a hair dryer."),
            ("Still lost", "I have found the way out of the first maze. A pity."),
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
            ("Fresh paint", "He paints what he sees. On Sundays he sees blue."),
            ("Blue domes", "The sky has come down for a visit. Let's give it a roof."),
            ("Late bloomers", "Grandmothers want to learn, too. They ask the better questions."),
            ("Volume two", "The library ends at M. I must know how it goes on."),
            ("Chalk and slate", "They write on the walls, so let's give them more walls."),
            ("Sharp corners", "It is shaped like a slice of cheese. Critics love it."),
            ("Bells and sails", "A mill that turns, a bell that rings. I could write an opera."),
            ("A plinth too many", "We ordered two by mistake. It would be rude to leave one empty."),
            ("The new wing", "The spoon has got company: we found the fork."),
            ("Evening classes", "She taught me to dance. My knees took notes."),
            ("Crooked lane", "The architect sneezed. I wouldn't change a thing."),
            ("Poets upstairs", "Poets need light, quiet, and somebody who pays the rent."),
            ("Wish you were here", "So many postcards, and all of them from here."),
            ("Green roofs", "Copper turns green when it has thought long enough."),
            ("Summer palace", "Three hundred rooms, and each one wants a poem."),
            ("The long novel", "It has nine hundred pages. The publisher needs a higher shelf."),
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
            ("Never too far away", "A fire engine around every corner. What a sound!"),
            ("Safety first", "In a street full of neighbors nobody gets lost."),
            ("Boots for everybody", "Size forty-four, bright red. They fit nobody but him."),
            ("Night watch", "Somebody must be awake while we sleep. Not me."),
            ("A spare breeze", "What if the first one takes a day off?"),
            ("Glass that never breaks", "I tested it. Twice. With my own head."),
            ("Blanket inspection", "I looked under every picnic blanket. Ants. We need more room."),
            ("Mind the step", "I have marked each step with a little flag."),
            ("House of tomorrow", "Round corners, soft stairs. I could cry."),
            ("Fire drill", "Everybody was out in two minutes. The firemen took three."),
            ("House calls", "The doctor has bought running shoes. Now she needs a third hospital."),
            ("The doctor's bicycle", "It has a bell, a lamp, and a second bell for the first one."),
            ("Gardens in the air", "Plants catch whatever falls. Usually water."),
            ("Well insulated", "Warm in winter, cool in summer, and you can't hear my whistle."),
            ("Lost and found", "Nine umbrellas, one goose, and a tooth. They need an office."),
            ("Deep breaths", "In, out. In, out. And now the same beside a fountain."),
            ("Soft landing", "I slid down eleven slides today. One was too fast."),
            ("Stones that stay", "I have asked each of them to promise it."),
            ("A forest with elevators", "You can climb this tree without a helmet. Take one anyway."),
            ("The calmest town", "Not one scratched knee since Monday. I don't know what to do with myself."),
        ]),
        ["industry"] = ("Industry and invention", "It works! All of it! At the same time!",
        [
            ("First shift", "Give me a hall, and I make something in it."),
            ("Catch the sun", "It shines all day, and nobody uses it."),
            ("From field to table", "The carrots grow faster than we can eat them."),
            ("More workshops", "My tools have had tools. They need room."),
            ("More of the sun", "It still shines. We still don't use all of it."),
            ("Night shift", "The machines don't sleep. Why should the lights?"),
            ("More wind", "It comes for nothing. We only have to stand in its way."),
            ("Full steam", "Everybody who can hold a wrench wants to move here."),
            ("Milk and glass", "The cows have asked for more light. I have drawn something."),
            ("Spare parts", "I always have one screw left. By now I have a whole factory of them."),
            ("The right wrench", "She hears what is loose before it falls off."),
            ("Even more of the sun", "I have nearly got all of it."),
            ("Men and women in white", "Don't touch anything. Nobody knows yet what it does."),
            ("Flour power", "The mill turns, the dough rises, and I take notes."),
            ("On the belt", "It goes round and round, and at the end it is a chair."),
            ("Ten, nine, eight", "Please step behind the yellow line. No, further."),
            ("Wind from both sides", "It comes from the left as well. I checked with a sock."),
            ("Eureka", "I had an idea in the bath. I need a larger bath."),
            ("Right on time", "All my clocks agree. It took me years."),
            ("Moon boots", "He has been up there. He says that it needs a bench."),
            ("A loud afternoon", "We test the engine today. Please hold on to your hat."),
            ("Weather indoors", "It rains on the second floor, and it is meant to."),
            ("Clear for takeoff", "It flies! Now it needs a place to come back to."),
            ("Four wheels", "It has four wheels and goes where you point it. Mostly."),
            ("A bright idea", "I switched it on, and now I can't find the switch."),
            ("A farm with floors", "Carrots on the third, cabbage on the fourth."),
            ("The long staircase", "Nine hundred steps. I shall invent something against that."),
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
            foreach (var project in Projects.All.OfType<ProtoProject>().Where(static p => p.OnComplete == ProtoProjectCompleteAction.ShowNewAdvisor))
            {
                texts[project.id + "_cta"] = "Meet the new advisor";
            }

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
