using Spirefold.Authoring.Models;
using static Spirefold.Authoring.BuildingActs;

namespace Spirefold.Authoring;

/// <summary>All that can stand on a tile.</summary>
internal static class Buildings
{
    public const string Empty = "BuildingEmpty";
    public const string Road = "BuildingRoads";
    public const string MysteryBox = "BuildingMysteryBox";

    /// <summary>The first line of each zone is the one that merges leave sites of, so the common ones lead.</summary>
    public static IReadOnlyList<BuildingLine> Lines { get; } =
    [
        new(BasicHomes.Family, Home),
        new(MediterraneanHomes.Family, Home) { Rarity = Rarities.Rare },
        new(TimberHomes.Family, Home) { Rarity = Rarities.Rare },
        new(ModernHomes.Family, Home) { Rarity = Rarities.Epic },

        new(Shops.Family, Shop),
        new(FoodShops.Family, Shop) { Rarity = Rarities.Rare },
        new(OutdoorShops.Family, Shop) { Rarity = Rarities.Rare },
        new(MusicShops.Family, Shop) { Rarity = Rarities.Epic },

        new(Offices.Family, Office),
        new(BrickOffices.Family, Office) { Rarity = Rarities.Rare },
        new(LabOffices.Family, Office) { Rarity = Rarities.Epic },

        new(Factories.Family, Factory),
        new(FoodFactories.Family, Factory) { Rarity = Rarities.Rare },
        new(RocketFactories.Family, Factory) { Rarity = Rarities.Epic },

        new(Parks.Family, Park) { FirstLevel = 2 },
        .. Parks.Ornaments.Select(static (family, i) => new BuildingLine(family, Ornament(0.1f + (0.02f * i))) { FirstLevel = 2 + (i / 3) }),
        .. Singles(CivicBuildings.All, Civic),
        .. Singles(Landmarks.All, Famous),
        .. from family in Wonders.All
           let wonder = Find(Wonderful, family)
           select new BuildingLine(family, wonder.Act) { FirstLevel = wonder.Level, Rarity = Rarities.Legendary },
    ];

    public static IEnumerable<BuildingFamily> Families => Lines.Select(static line => line.Family);

    /// <summary>A grown city earns more in a night than its homes can keep.</summary>
    private static IReadOnlyDictionary<string, int> Treasuries => new Dictionary<string, int>
    {
        ["Bank"] = Balance.LargestPurse / 2,
        ["CityHall"] = Balance.LargestPurse,
    };

    private static IReadOnlyDictionary<string, Action<ProtoBuilding, int>> Civic => new Dictionary<string, Action<ProtoBuilding, int>>
    {
        ["Bank"] = Landmark("EPYellow", 0.15f),
        ["PostOffice"] = Service("CarMail", "EPYellow", 0.4f, tags: RoutingTag.SHIPPING),
        ["TrainStation"] = Service("CarTaxi", "EPYellow", 0.5f, RoutingTag.SHOP | RoutingTag.OFFICE, RoutingTag.SHIPPING),
        ["WaterTower"] = Service("CarWaterWorks", "EPGreen", 0.25f),
        ["School"] = Service("CarSchoolBus", "EPViolet", 0.25f),
        ["Library"] = Service("CarBookBus", "EPViolet", 0.3f),
        ["Museum"] = Landmark("EPViolet", 0.15f),
        ["FireStation"] = Service("CarFireEngine", "EPPink", 0.25f, tags: RoutingTag.EMERGENCY),
        ["Hospital"] = Service("CarAmbulance", "EPPink", 0.3f, tags: RoutingTag.EMERGENCY),
        ["PoliceStation"] = Service("CarPolice", "EPPink", 0.3f, RoutingTag.HOME | RoutingTag.SHOP, RoutingTag.EMERGENCY),
        ["WindTurbine"] = Service("CarEngineer", "EPWhite", 0.25f, RoutingTag.HOME | RoutingTag.FACTORY),
        ["SolarField"] = Service("CarEngineer", "EPWhite", 0.3f, RoutingTag.HOME | RoutingTag.FACTORY),
        ["CityHall"] = Landmark(Currencies.AnyPoint, 0.25f, range: 4),
    };

    private static IReadOnlyDictionary<string, Action<ProtoBuilding, int>> Famous => new Dictionary<string, Action<ProtoBuilding, int>>
    {
        ["StadiumSoccer"] = Stadium,
        ["TownSquare"] = Landmark("EPGreen", 0.15f, range: 4),
        ["Castle"] = Landmark("EPViolet", 0.15f, range: 4),
        ["Aquarium"] = Landmark("EPGreen", 0.25f),

        ["BasketballHall"] = Hall,

        // The winner of each contest gets another one.
        ["Highrise"] = Landmark("EPWhite", 0.05f, range: 4),
        ["HomeDuck"] = Home,
        ["HomeDespicable"] = Home,
    };

    /// <summary>They come from the fourth week on, the last ones in the eighth, when a city is full of towers: each counts as much as one of these.</summary>
    private static IReadOnlyDictionary<string, (int Level, Action<ProtoBuilding, int> Act)> Wonderful => new Dictionary<string, (int, Action<ProtoBuilding, int>)>
    {
        ["Carousel"] = (8, Attraction("EPGreen", 0.4f, range: 3)),
        ["TallShip"] = (8, Landmark("EPYellow", 0.2f)),
        ["Planetarium"] = (8, Landmark("EPViolet", 0.2f, range: 4)),
        ["AirRescue"] = (8, Landmark("EPPink", 0.2f, range: 4)),
        ["CuckooClock"] = (8, Landmark("EPWhite", 0.25f, range: 4)),
        ["RollerCoaster"] = (8, Attraction("EPGreen", 0.5f, range: 5)),
        ["VolcanoRailway"] = (9, Landmark("EPWhite", 0.25f, range: 5)),
        ["AirshipPort"] = (9, Landmark("EPYellow", 0.25f, range: 5)),
        ["OperaHouse"] = (9, Landmark("EPViolet", 0.3f, range: 5)),
        ["GreatGuardian"] = (9, Landmark("EPPink", 0.3f, range: 5)),
    };

    public static IEnumerable<ProtoData> All =>
    [
        Ground(Empty, ZoneType.EMPTY, look: Empty),
        Ground("BuildingHole", ZoneType.HOLE, look: "BuildingHole"),
        Ground(Road, ZoneType.ROAD, look: null),
        .. Lines.SelectMany(static line => line.Records),
        Box(),
        .. BuildingPalettes.All.Select(Palette),
    ];

    private static IEnumerable<BuildingLine> Singles(IEnumerable<BuildingFamily> families, IReadOnlyDictionary<string, Action<ProtoBuilding, int>> acts) =>
        families.Select(family => new BuildingLine(family, Find(acts, family))
        {
            FirstLevel = 4,
            Purse = Treasuries.GetValueOrDefault(family.Name),
            Rarity = family.CommonLevels == 0 ? Rarities.Legendary : Rarities.Common,
        });

    /// <param name="look">Roads have none of their own: the board puts them together from pieces.</param>
    private static ProtoBuilding Ground(string id, ZoneType zone, string? look) => new()
    {
        id = id,
        Common = true,
        Rarity = Rarities.Common,
        ZoneData = new() { Type = zone },
        ConstructionData = new() { X = 1, Y = 1, Z = 1, BuildingAssetPath = look },
    };

    private static T Find<T>(IReadOnlyDictionary<string, T> acts, BuildingFamily family) => acts.TryGetValue(family.Name, out var act)
        ? act
        : throw new InvalidDataException($"{family.Name} does nothing: say what it does, in {nameof(Buildings)}.");

    private static ProtoBuilding Box() => new()
    {
        id = MysteryBox,
        Rarity = Rarities.Rare,
        ZoneData = new() { Type = ZoneType.FROSTING },
        MysteryBox = new() { Timer = TimeSpan.FromHours(3) },
        ConstructionData = new() { X = 1, Y = 1, Z = 1, BuildingAssetPath = MysteryBox, UpgradeGrants = [Grant.Draw(Loot.MysteryBox)] },
    };

    private static ProtoColorPalette Palette(BuildingPalette palette) => new()
    {
        id = palette.Id,
        PaletteAssetPath = palette.Id,
        SubType = palette.SubType,
        ValidTargets = (int)Enum.Parse<ColorTarget>(palette.Zone.ToString()),
    };
}
