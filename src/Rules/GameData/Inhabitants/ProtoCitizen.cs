using Quarn.Core.ProtoBuf;

namespace Spirefold;

[ProtoContract]
public sealed partial class ProtoCitizen : ProtoData
{
    [ProtoMember(1)] public CitizenType Type { get; set; }
    [ProtoMember(2)] public string? Prefab { get; set; }
    [ProtoMember(3)] public string? RouteCurvesPath { get; set; }
    [ProtoMember(4)] public string? MainBuilding { get; set; }
    [ProtoMember(5)] public ZoneType ZoneType { get; set; }
    [ProtoMember(6)] public string? RarityId { get; set; }
    [ProtoMember(7)] public int CityScore { get; set; }
    [ProtoMember(8)] public float Acceleration { get; set; }
    [ProtoMember(9)] public float MaxSpeed { get; set; }
    [ProtoMember(10)] public string? TapSound { get; set; }

    /// <summary>Tag bits of the buildings that the citizen visits.</summary>
    [ProtoMember(11)] public int TargetTag { get; set; }

    [ProtoMember(12)] public CitizenFamily Family { get; set; }
    [ProtoMember(13)] public int LevelExAmount { get; set; }

    /// <summary>Id of the next citizen of the chain.</summary>
    [ProtoMember(14)] public string? UpgradeTo { get; set; }

    /// <summary>Id of the previous citizen of the chain.</summary>
    [ProtoMember(15)] public string? UpgradeFrom { get; set; }

    public LocalizedObjectReference Name => new() { Package = "Heroes", Key = id + "_name" };

    /// <summary>The same one for the same variation, as long as the order of the game data stays.</summary>
    public static ProtoCitizen? GetRandomCitizen(IProtoDatabaseFixupMapper database, CitizenType type, int variation) =>
        database.GetDataByType<ProtoCitizen>().Values.PickVariation(c => c.Type == type, variation);
}
