using static Quarn.Content.QLocalization.LocText;

namespace Spirefold.Authoring;

/// <summary>What lives and drives in the city, its land, and its titles. They stand among the texts of dialogs.</summary>
internal static class PlaceTexts
{
    private static readonly IReadOnlyDictionary<string, string> Inhabitants = new Dictionary<string, string>
    {
        ["CarHatchback"] = "Hatchback",
        ["CarSaloon"] = "Sedan",
        ["CarEstate"] = "Station wagon",
        ["CarSport"] = "Sports car",
        ["CarPickup"] = "Pickup",
        ["CarVan"] = "Van",
        ["CarTaxi"] = "Taxi",
        ["CarIce"] = "Ice cream van",
        ["CarMail"] = "Mail van",
        ["CarAmbulance"] = "Ambulance",
        ["CarEngineer"] = "Engineer's car",
        ["CarWaterWorks"] = "Water truck",
        ["CarLorry"] = "Truck",
        ["CarSchoolBus"] = "School bus",
        ["CarBookBus"] = "Book bus",
        ["CarPolice"] = "Police car",
        ["CarFireEngine"] = "Fire engine",
        ["CarMovingTruckCompact"] = "Small moving van",
        ["CarMovingTruck"] = "Moving van",
        ["CarMovingTruckOversized"] = "Large moving van",
        ["critter_rabbit"] = "Rabbit",
        ["critter_cat"] = "Cat",
        ["critter_dove"] = "Dove",
        ["critter_duck"] = "Duck",
        ["critter_parrot"] = "Parrot",
        ["critter_horse"] = "Horse",
        ["critter_bear"] = "Bear",
        ["critter_balloon"] = "Balloon",
    };

    /// <summary>In the order in which the city lists its parcels.</summary>
    private static readonly string[] Parcels =
    [
        "Windmill Lane", "North Green", "East Bank", "South Green", "Clover Corner", "Plum Corner", "Lantern Corner", "High Meadow", "Orchard Hill", "Mill Fields",
        "Lower Fields", "Tern Beach", "Old Quarry", "Harbor Road", "Fisher's End", "West Cliffs", "Sunset Shore", "Heron Marsh", "Pine Rise", "Gull Point",
        "North Wood", "Fir Hollow", "East Wood", "Pebble Bay", "Lookout Hill", "Seal Rocks", "South Dunes", "Amber Coast", "Sandy Cape", "Little Market", "Golden Glade", "The Sea",
    ];

    private const string WindmillParcel = "parcel_1";

    private static readonly string[] Titles =
    [
        "Hamlet", "Village", "Parish", "Borough", "Small Town", "Town", "Market Town", "Spa Town", "Mill Town", "Harbor Town", "Bridge Town", "Garden Town",
        "Lantern Town", "City", "Trading City", "Island City", "Festival City", "Museum City", "Concert City", "Fountain City", "Large City", "Garden City",
        "City of Bells", "Lighthouse City", "City of Towers", "Royal City", "Capital", "Grand Capital", "Golden Capital", "Metropolis", "Bright Metropolis",
        "World City", "Silver Metropolis", "Amber Metropolis", "Coral Metropolis", "Golden Metropolis", "City of Sails", "City of Clocks",
        "City of Music", "City of Lights", "City of Wings", "City of Dreams", "Friend of the Coast", "Garden of the Coast", "Jewel of the Coast",
        "Queen of the Coast", "Harbor of the Sea", "Lantern of the Sea", "Song of the Sea", "Crown of the Sea", "Pearl of the Sea",
        "Star of the Sea", "Wonder of the Sea",
    ];

    private static readonly (string Topic, string Name, string Job)[] Advisors =
    [
        ("trade", "Tilda", "Trade and travel"),
        ("leisure", "Leon", "Rest and play"),
        ("culture", "Cleo", "Culture and schools"),
        ("safety", "Sami", "Health and safety"),
        ("industry", "Ines", "Industry and invention"),
    ];

    public static void AddTo(TextBundle dialogs)
    {
        foreach (var (id, name) in Inhabitants)
        {
            dialogs[id + "_name"] = EnglishWords.Noun(name);
        }

        dialogs["critter_fox_name"] = Noun("Fox", "Foxes");
        dialogs["critter_deer_name"] = Noun("Deer", "Deer");
        foreach (var (parcel, name) in Land.ParcelIds.Zip(Parcels))
        {
            dialogs[parcel + "_name"] = name;
            dialogs[parcel + "_desc"] = parcel == WindmillParcel ? "New land for your city. The old windmill makes way for it." : "New land for your city.";
        }

        foreach (var (id, title) in Growth.TitleIds.Zip(Titles))
        {
            dialogs[id + "_title"] = title;
        }

        foreach (var (topic, name, job) in Advisors)
        {
            dialogs[$"advisor_{topic}_name"] = name;
            dialogs[$"advisor_{topic}_short"] = name;
            dialogs[$"advisor_{topic}_job"] = job;
        }
    }
}
