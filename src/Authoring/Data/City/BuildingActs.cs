using Spirefold.Authoring.Models;

namespace Spirefold.Authoring;

/// <summary>What the kinds of buildings do. Homes send visitors, and whoever is visited earns.</summary>
internal static class BuildingActs
{
    /// <summary>Deliveries of a factory or service in an hour.</summary>
    private const float Deliveries = 12;

    public static void Home(ProtoBuilding building, int level)
    {
        building.Home = true;
        building.MyTags = (int)RoutingTag.HOME;
        Affect(building, ProtoEconomyModifierType.BASE, Currencies.Visit, Balance.VisitsFromHome, Balance.VisitRange, 0);
        EarnFromVisits(building, level, 1);
        FindBoxes(building, level);
    }

    public static void Shop(ProtoBuilding building, int level)
    {
        building.Shop = true;
        building.MyTags = (int)RoutingTag.SHOP;
        EarnFromVisits(building, level, 2);
        FindBoxes(building, level);
    }

    /// <summary>Offices earn less than shops, and now and then a project point.</summary>
    public static void Office(ProtoBuilding building, int level)
    {
        building.Office = true;
        building.MyTags = (int)RoutingTag.OFFICE;
        EarnFromVisits(building, level, 1.5f, Drop(Currencies.AnyPoint, 0.001f + (0.00025f * level)));
        FindBoxes(building, level);
    }

    /// <summary>Factories earn with lorries to shops, wherever these are. Nobody who lives beside one wants to go out.</summary>
    public static void Factory(ProtoBuilding building, int level)
    {
        building.Factory = true;
        building.MyTags = (int)RoutingTag.FACTORY;
        Affect(building, ProtoEconomyModifierType.ZERO, Currencies.Visitors, 0, 1, RoutingTag.HOME);
        Deliver(building, "CarLorry", RoutingTag.SHOP, Drop(Currencies.Coin, Worth(building, Balance.VisitCoins(level) * 16)));
        FindBoxes(building, level);
    }

    /// <summary>Parks make people go out more. They grow with the animals that come to live in them.</summary>
    public static void Park(ProtoBuilding building, int level)
    {
        building.Park = true;
        building.MyTags = (int)RoutingTag.PARK;
        building.ConstructionData.UpgradeXpProgression = BuildingXPProgression.CRITTER;
        building.ConstructionData.UpgradeXp = building.ConstructionData.UpgradeTo is null ? 0 : Balance.Curve(6, 2.2, level);
        Affect(building, ProtoEconomyModifierType.BONUS, Currencies.Visitors, 0.1f + (0.1f * level), 2, RoutingTag.HOME);
        building.OutingData = new() { OutingTarget = true, LootDrops = [Drop("EPGreen", 0.002f * level)] };
    }

    /// <summary>Whatever is near something beautiful earns more.</summary>
    public static Action<ProtoBuilding, int> Ornament(float bonus, int range = 1) => (building, _) =>
    {
        building.Decoration = true;
        building.MyTags = (int)RoutingTag.DECORATION;
        building.ZoneData!.Rule = AdjacencyRule.FREE;
        Affect(building, ProtoEconomyModifierType.BONUS, Currencies.Coin, bonus, range, 0);
    };

    /// <summary>Services drive to homes and bring project points back.</summary>
    public static Action<ProtoBuilding, int> Service(string car, string points, float perTrip, RoutingTag customers = RoutingTag.HOME, RoutingTag tags = RoutingTag.SPECIAL) => (building, _) =>
    {
        building.Special = true;
        building.Emergency = tags.HasFlag(RoutingTag.EMERGENCY);
        building.Shipping = tags.HasFlag(RoutingTag.SHIPPING);
        building.MyTags = (int)(tags | RoutingTag.SPECIAL);
        Deliver(building, car, customers, Drop(points, perTrip));
    };

    /// <summary>Landmarks bring points with every visitor, and let all around them earn more.</summary>
    public static Action<ProtoBuilding, int> Landmark(string points, float bonus, int range = 3) => (building, level) =>
    {
        building.Special = true;
        building.MyTags = (int)RoutingTag.SPECIAL;
        EarnFromVisits(building, level, 1, Drop(points, 0.01f));
        Affect(building, ProtoEconomyModifierType.BONUS, Currencies.Coin, bonus, range, 0);
    };

    /// <summary>Who lives near a ride has guests, and goes out with them.</summary>
    public static Action<ProtoBuilding, int> Attraction(string points, float bonus, int range) => (building, level) =>
    {
        Landmark(points, 0)(building, level);
        Affect(building, ProtoEconomyModifierType.BONUS, Currencies.Visitors, bonus, range, RoutingTag.HOME);
    };

    /// <summary>The stadium holds a game a few times a day, and grows with rewards of the battle pass.</summary>
    public static void Stadium(ProtoBuilding building, int level)
    {
        Landmark("EPGreen", 0.2f)(building, level);
        building.ConstructionData.UpgradeXpProgression = BuildingXPProgression.GRANT;
        building.ConstructionData.UpgradeXp = building.ConstructionData.UpgradeTo is null ? 0 : 10 * (level - 3);
        building.MinigameData = new() { Home = Minigames.Home, Visiting = Minigames.Visit };
    }

    /// <summary>It stands in our neighbour's town, where guests play.</summary>
    public static void Hall(ProtoBuilding building, int level)
    {
        Landmark("EPGreen", 0.1f)(building, level);
        building.MinigameData = new() { Home = Minigames.Home, Visiting = Minigames.Neighbour };
    }

    private static void EarnFromVisits(ProtoBuilding building, int level, float share, params ProtoCityLootDrop[] more) =>
        building.OutingData = new() { OutingTarget = true, LootDrops = [Drop(Currencies.Coin, Worth(building, Balance.VisitCoins(level) * share)), .. more] };

    private static void Deliver(ProtoBuilding building, string car, RoutingTag customers, params ProtoCityLootDrop[] loot)
    {
        building.CarType = car;
        building.RoutingData = new()
        {
            CarsPerHour = Deliveries,
            TargetTag = (int)customers,
            Type = RoutingType.ADJACENT,
            MinTargets = 1,
            MaxTargets = 1,
            LootArrive = loot,
            PauseSeconds = 1.5f,
            InteractionPrefab = Handovers.Of(car),
            AutoSpawnSeconds = 0.5f,
            CarCount = 1,
        };
    }

    private static void Affect(ProtoBuilding building, ProtoEconomyModifierType modifier, string item, float amount, int range, RoutingTag targets) =>
        building.AreaOfEffect = new() { Range = range, TargetTag = (int)targets, Modifier = modifier, Items = [item], Amount = amount, ItemIcons = [$"icon_{item}"] };

    /// <summary>A merge of grown buildings may leave a box behind.</summary>
    private static void FindBoxes(ProtoBuilding building, int level)
    {
        if (level >= 2)
        {
            building.ConstructionData.UpgradeGrants = [Grant.Draw(Loot.MergeFind)];
        }
    }

    private static float Worth(ProtoBuilding building, float coins) => MathF.Round(coins * Rarities.Worth(building.Rarity!), 1);

    private static ProtoCityLootDrop Drop(string item, float amount) => new() { ItemId = item, Amount = amount };
}
