using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>A building: its footprint and place in an upgrade chain, its zone, and the traffic and effects it brings.</summary>
[ProtoContract]
public sealed partial class ProtoBuilding : ProtoData
{
    [ProtoMember(2)] public ProtoBuildingConstruction ConstructionData { get; set; } = new();
    [ProtoMember(3)] public ProtoBuildingZone? ZoneData { get; set; }

    /// <summary>Id of a <see cref="ProtoCar"/>.</summary>
    [ProtoMember(7)] public string? CarType { get; set; }

    [ProtoMember(9)] public ProtoBuildingOuting OutingData { get; set; } = new();
    [ProtoMember(11)] public ProtoBuildingRouting? RoutingData { get; set; }
    [ProtoMember(12)] public int CityScore { get; set; }
    [ProtoMember(13)] public string? TapSound { get; set; }
    [ProtoMember(18)] public ProtoAreaOfEffect? AreaOfEffect { get; set; }

    /// <summary>Bits by which cars and effects choose the building.</summary>
    [ProtoMember(19)] public int MyTags { get; set; }

    [ProtoMember(20)] public bool Home { get; set; }
    [ProtoMember(21)] public bool Shipping { get; set; }
    [ProtoMember(22)] public bool Emergency { get; set; }
    [ProtoMember(23)] public bool Shop { get; set; }
    [ProtoMember(24)] public bool Park { get; set; }
    [ProtoMember(25)] public bool Office { get; set; }
    [ProtoMember(26)] public bool Factory { get; set; }

    /// <summary>A building that is not common is a premium one.</summary>
    [ProtoMember(27)] public bool Common { get; set; }

    /// <summary>Id of a <see cref="ProtoRarity"/>.</summary>
    [ProtoMember(28)] public string? Rarity { get; set; }

    [ProtoMember(29)] public bool Decoration { get; set; }
    [ProtoMember(30)] public bool Special { get; set; }
    [ProtoMember(31)] public bool Storable { get; set; }
    [ProtoMember(32)] public ProtoBuildingMinigame? MinigameData { get; set; }
    [ProtoMember(34)] public ProtoBuildingMysteryBox? MysteryBox { get; set; }

    /// <summary>Coins that the building holds until they are collected.</summary>
    [ProtoMember(35)] public int MaxGold { get; set; }

    private static readonly ZoneType[] StandardZones = [ZoneType.HOME, ZoneType.SHOP, ZoneType.OFFICE, ZoneType.FACTORY, ZoneType.ROAD];

    /// <summary>The zones whose buildings merge into higher levels.</summary>
    public static IReadOnlyList<ZoneType> CakeZones { get; } = [ZoneType.HOME, ZoneType.SHOP, ZoneType.OFFICE, ZoneType.FACTORY];

    public LocalizedObjectReference Name => new() { Package = "Building", Key = id + "_name" };

    public LocalizedStringReference Description => new() { Package = "Building", Key = id + "_description" };

    public bool HasLevels => !string.IsNullOrEmpty(ConstructionData.UpgradeFrom) || !string.IsNullOrEmpty(ConstructionData.UpgradeTo);

    /// <summary>The building of that id, else the empty one: what stands on a tile is never unknown.</summary>
    public static ProtoBuilding? Find(IProtoDatabaseFixupMapper database, string? id) =>
        (string.IsNullOrEmpty(id) ? null : database.GetDataByTypeAndId<ProtoBuilding>(id))
        ?? database.GetDataByTypeAndId<ProtoBuilding>("BuildingEmpty");

    public static bool IsCake(ZoneType zoneType) => StandardZones.Contains(zoneType);

    /// <summary>The first common building of a zone at a level, in the order of the given buildings or of the database.</summary>
    public static ProtoBuilding? GetCake(
        IProtoDatabaseFixupMapper database, ZoneType zoneType, int level, IReadOnlyDictionary<string, ProtoBuilding>? buildings = null) =>
        (buildings ?? database.GetDataByType<ProtoBuilding>()).Values
            .FirstOrDefault(b => b.Common && b.ZoneData?.Type == zoneType && b.Level(database) == level);

    public static ProtoBuilding? GetCakeEmpty(IProtoDatabaseFixupMapper database, IReadOnlyDictionary<string, ProtoBuilding>? buildings = null) =>
        GetCake(database, ZoneType.EMPTY, 0, buildings);

    public static ProtoBuilding? GetCakeRoads(IProtoDatabaseFixupMapper database, IReadOnlyDictionary<string, ProtoBuilding>? buildings = null) =>
        GetCake(database, ZoneType.ROAD, 0, buildings);

    public static ProtoBuilding? GetCakeHole(IProtoDatabaseFixupMapper database, IReadOnlyDictionary<string, ProtoBuilding>? buildings = null) =>
        GetCake(database, ZoneType.HOLE, 0, buildings);

    /// <summary>Steps down to the base of the upgrade chain, which is level 0.</summary>
    public int Level(IProtoDatabaseFixupMapper database) => GetUpgradeFrom(database) is { } previous ? previous.Level(database) + 1 : 0;

    public ProtoBuilding? GetUpgradeFrom(IProtoDatabaseFixupMapper database) => FindNeighbour(database, ConstructionData.UpgradeFrom);

    public ProtoBuilding? GetUpgradeTo(IProtoDatabaseFixupMapper database) => FindNeighbour(database, ConstructionData.UpgradeTo);

    public ProtoBuilding GetBase(IProtoDatabaseFixupMapper database) => GetUpgradeFrom(database)?.GetBase(database) ?? this;

    /// <summary>Whether that building is this one or comes before it in the chain.</summary>
    public bool IsDescendantOf(IProtoDatabaseFixupMapper database, string? otherId) =>
        !string.IsNullOrEmpty(otherId) && (id == otherId || (GetUpgradeFrom(database)?.IsDescendantOf(database, otherId) ?? false));

    /// <summary>What it took to get here: each level swallows two of the one before.</summary>
    public int GetCost(IProtoDatabaseFixupMapper database) => GetUpgradeFrom(database) is { } previous
        ? ConstructionData.Cost + (2 * previous.GetCost(database)) - GetBase(database).ConstructionData.Cost
        : ConstructionData.Cost;

    public int GetBaseCost(IProtoDatabaseFixupMapper database) => GetBase(database).GetCost(database);

    /// <summary>The price of the next level alone.</summary>
    public int GetUpgradeCost(IProtoDatabaseFixupMapper database) => GetUpgradeTo(database)?.ConstructionData.Cost ?? 0;

    public bool IsPremium() => !Common;

    public string GetZoneTrackingName() => (ZoneData?.Type ?? ZoneType.FROSTING) switch
    {
        ZoneType.EMPTY or ZoneType.HOLE => "empty",
        var type when IsCake(type) => type.ToString().ToLowerInvariant(),
        _ => "recreation",
    };

    private static ProtoBuilding? FindNeighbour(IProtoDatabaseFixupMapper database, string? id) =>
        string.IsNullOrEmpty(id) ? null : Find(database, id);
}
