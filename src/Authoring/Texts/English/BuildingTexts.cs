using Quarn.Content.QLocalization;

namespace Spirefold.Authoring;

/// <summary>Names of all buildings, one for each level, and what is said of their family.</summary>
internal static class BuildingTexts
{
    private static readonly IReadOnlyDictionary<string, (string About, string[] Names)> Families = new Dictionary<string, (string, string[])>
    {
        ["HomeBasic"] = ("Home sweet home. Its people visit everything nearby.", ["Cottage", "Family House", "Porch House", "Townhouse", "Corner Villa", "Mansard House", "Apartment House", "Terrace House", "Garden Tower", "Crown Tower"]),
        ["HomeMediterranean"] = ("White walls, blue doors, and always somebody on the steps.", ["White House", "Arch House", "Dome House", "Pool Villa", "Mill House", "Bell Tower House", "Sea Palace", "Hill Palace"]),
        ["HomeTimber"] = ("It smells of fir, and the stove is never cold.", ["Tent Cabin", "Log Cabin", "Chalet", "Lake House", "Framed House", "Lodge", "Mountain Hotel", "Snow Palace"]),
        ["HomeModern"] = ("Much glass, few things, and a very good view.", ["Studio", "Carport House", "Pool House", "Wing House", "Stacked House", "Hanging Garden", "Shifted Tower", "Forest Tower"]),
        ["HomeDuck"] = ("Nobody asks who lives there. Everybody knows.", ["Duck House", "Duck Villa"]),
        ["HomeDespicable"] = ("It has stood like this for years, and will for many more.", ["Crooked House", "Crooked Manor"]),
        ["Shop"] = ("Every visitor leaves something at the till.", ["Kiosk", "Corner Shop", "Bookshop", "Twin Shop", "Market Hall", "Supermarket", "Fashion House", "Department Store", "Mall", "Galleria"]),
        ["ShopFood"] = ("One smells it three streets away.", ["Food Truck", "Bakery", "Ice Cream Parlor", "Diner", "Pizzeria", "Donut House", "Coffee Palace", "Cake Tower"]),
        ["ShopMusic"] = ("Open until late, and sometimes later.", ["Street Stage", "Record Shop", "Guitar Shop", "Piano Bar", "Cinema", "Club", "Concert Hall", "Music Arena"]),
        ["ShopOutdoors"] = ("For those who would rather be outside.", ["Camp", "Surf Shack", "Bicycle Shop", "Climbing Hall", "Ski House", "Slide Pool", "Sports Hall", "Wheel Park"]),
        ["Office"] = ("Here people think. Now and then a project point comes of it.", ["Corner Office", "Glass Cube", "Wing Office", "Atrium", "Slab Office", "Twin Slab", "Setback Tower", "Round Tower", "Wedge Tower", "Sky Tower"]),
        ["OfficeClassic"] = ("Brass plates, thick carpets, and a clock that is right.", ["Law Office", "Newspaper House", "Column Hall", "Clock House", "Wedge House", "Exchange", "Step Tower", "Copper Tower"]),
        ["OfficeLab"] = ("Something in there glows. That is as it should be.", ["Garage Lab", "Dome Lab", "Observatory", "Ring House", "Pod House", "Biosphere", "Helix Tower", "Orbit Tower"]),
        ["Factory"] = ("Its trucks supply the shops. Better not live next door.", ["Workshop", "Carpentry", "Toy Factory", "Weaving Mill", "Paint Works", "Foundry", "Clock Works", "Car Works", "Power Works", "Grand Works"]),
        ["FactoryFood"] = ("What the city eats comes from here.", ["Vegetable Patch", "Barn", "Dairy", "Glass Farm", "Grain Mill", "Brewery", "Juice Works", "Farm Tower"]),
        ["FactoryRocket"] = ("Please stand back a little further.", ["Tinkerer", "Robot Shop", "Container Port", "Engine Test", "Aircraft Hangar", "Satellite Works", "Shuttle Works", "Launch Pad"]),
        ["Park"] = ("Animals settle here and let it grow. Homes around it send more visitors.", ["Meadow", "Play Park", "Pond Park", "Rose Park", "Palace Park"]),
        ["Fountain"] = (Ornament, ["Fountain"]),
        ["Gazebo"] = (Ornament, ["Gazebo"]),
        ["Playground"] = (Ornament, ["Playground"]),
        ["Statue"] = (Ornament, ["Statue"]),
        ["FlowerClock"] = (Ornament, ["Flower Clock"]),
        ["HedgeMaze"] = (Ornament, ["Hedge Maze"]),
        ["RockGarden"] = (Ornament, ["Rock Garden"]),
        ["Picnic"] = (Ornament, ["Picnic Place"]),
        ["Lighthouse"] = (Ornament, ["Lighthouse"]),
        ["GiantTree"] = (Ornament, ["Giant Tree"]),
        ["Bank"] = ("Where the coins of the city feel at home.", ["Bank"]),
        ["PostOffice"] = ("Brings letters out, and stars back.", ["Post Office"]),
        ["TrainStation"] = ("The five o'clock is on time, mostly.", ["Train Station"]),
        ["School"] = ("Its bus collects children and culture points.", ["School"]),
        ["Library"] = ("The book bus comes to you.", ["Library"]),
        ["Museum"] = ("Old things, new ideas.", ["Museum"]),
        ["FireStation"] = ("Quick, red and loud.", ["Fire Station"]),
        ["Hospital"] = ("For people, and once for a duck.", ["Hospital"]),
        ["PoliceStation"] = ("Mostly they help with bicycles.", ["Police Station"]),
        ["WaterTower"] = ("Keeps every garden green.", ["Water Tower"]),
        ["WindTurbine"] = ("Turns sea wind into light.", ["Wind Turbine"]),
        ["SolarField"] = ("Turns noon into evening light.", ["Solar Field"]),
        ["CityHall"] = ("Yours is the room with the balcony.", ["City Hall"]),
        ["StadiumSoccer"] = ("A game is on several times a day.", ["Playing Field", "Soccer Ground", "Stadium", "Grand Arena"]),
        ["TownSquare"] = ("Everybody meets here.", ["Town Square"]),
        ["Castle"] = ("Older than the island, people say.", ["Castle"]),
        ["Aquarium"] = ("The sea, but dry.", ["Aquarium"]),
        ["BasketballHall"] = ("The neighbors practice late.", ["Basketball Arena"]),
        ["Highrise"] = ("For cities that won.", ["Highrise"]),
        ["Carousel"] = ("One more round! Homes around it send more visitors.", ["Carousel"]),
        ["TallShip"] = ("She brings tea, silk, and stories.", ["Tall Ship"]),
        ["Planetarium"] = ("Saturn passes over the roofs three times a minute.", ["Planetarium"]),
        ["AirRescue"] = ("In the air before the kettle boils.", ["Air Rescue"]),
        ["CuckooClock"] = ("The whole street knows what time it is.", ["Cuckoo Clock"]),
        ["RollerCoaster"] = ("Hands up! Homes far around it send more visitors.", ["Roller Coaster"]),
        ["VolcanoRailway"] = ("All aboard for the warmest ride in town.", ["Volcano Railway"]),
        ["AirshipPort"] = ("Next stop: the clouds.", ["Airship Port"]),
        ["OperaHouse"] = ("Even the seagulls fall silent for the last song.", ["Opera House"]),
        ["GreatGuardian"] = ("Sleep well. Somebody is awake.", ["Great Guardian"]),
    };

    private const string Ornament = "Lets all around it earn a little more.";

    /// <summary>Dialogs look for names of buildings among their own texts.</summary>
    public static void AddNamesTo(TextBundle dialogs)
    {
        foreach (var (key, text) in Bundle.Texts.Where(static t => t.Key.EndsWith("_name", StringComparison.Ordinal)))
        {
            dialogs[key] = text;
        }
    }

    public static TextBundle Bundle
    {
        get
        {
            var texts = new TextBundle
            {
                ["BuildingLevel"] = "Level {0}",
                ["BuildingWithLevelUncolored"] = "{0}, level {1}",
                ["LevelUp_Stat_CityScore"] = "City score",
                ["LevelUp_Stat_VehicleEarnings"] = "Earnings of each trip",
                ["LevelUp_Stat_VisitorEarnings"] = "Earnings of each visit",
                ["LevelUp_Stat_VehicleCount"] = "{vehicle:plural}",
                ["LevelUp_Stat_CoinCap"] = "Room in your purse",
                [Buildings.Empty + "_name"] = LocText.Noun("Empty lot", "Empty lots"),
                [Buildings.Empty + "_description"] = "Room for something.",
                ["BuildingHole_name"] = LocText.Noun("Empty lot", "Empty lots"),
                ["BuildingHole_description"] = "Room for something.",
                [Buildings.Road + "_name"] = LocText.Noun("Road", "Roads"),
                [Buildings.Road + "_description"] = "Everything needs one.",
                [Buildings.MysteryBox + "_name"] = LocText.Noun("Mystery Box", "Mystery Boxes"),
                [Buildings.MysteryBox + "_description"] = "It opens when it is ready to.",
            };
            foreach (var line in Buildings.Lines)
            {
                var (about, names) = Families.GetValueOrDefault(line.Family.Name, ("", []));
                if (names.Length != line.Family.Levels.Length)
                {
                    throw new InvalidDataException($"{line.Family.Name} has {line.Family.Levels.Length} levels and {names.Length} names: give each level one, in {nameof(BuildingTexts)}.");
                }

                for (var level = 1; level <= names.Length; level++)
                {
                    texts[line.IdOf(level) + "_name"] = EnglishWords.Noun(names[level - 1]);
                    texts[line.IdOf(level) + "_description"] = about;
                    texts[line.IdOf(level) + "_xp"] = $"{names[level - 1]} experience";
                }
            }

            return texts;
        }
    }
}
