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
}
