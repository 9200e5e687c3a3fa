/*
 * Pure data without logic, reached through ProtoBuilding.RoutingData, which may be null. The
 * ProtoMember numbers identify the fields in serialized data, so a number must stay with its field
 * when members are renamed or moved.
 */
using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>The cars that a building sends out.</summary>
[ProtoContract]
public sealed partial class ProtoBuildingRouting
{
    /// <summary>
    /// Fractions count: 0.5 is one car in two hours.
    /// </summary>
    [ProtoMember(1)] public float CarsPerHour { get; set; }

    /// <summary>Tag bits of the buildings that the cars drive to.</summary>
    [ProtoMember(2)] public int TargetTag { get; set; }

    [ProtoMember(3)] public RoutingType Type { get; set; }
    [ProtoMember(4)] public int MinTargets { get; set; }
    [ProtoMember(5)] public int MaxTargets { get; set; }
    /// <summary>
    /// Like the other loot arrays, null rather than empty when unset, so test before looping.
    /// </summary>
    [ProtoMember(6)] public ProtoCityLootDrop[]? LootDepart { get; set; }
    [ProtoMember(7)] public ProtoCityLootDrop[]? LootArrive { get; set; }
    [ProtoMember(8)] public ProtoCityLootDrop[]? LootReturn { get; set; }
    [ProtoMember(9)] public float AutoSpawnSeconds { get; set; }
    [ProtoMember(10)] public ProtoCityLootDrop[]? LootArriveCar { get; set; }
    [ProtoMember(11)] public float PauseSeconds { get; set; }
    [ProtoMember(12)] public string? InteractionPrefab { get; set; }
    [ProtoMember(13)] public string? LocKeyOut { get; set; }
    [ProtoMember(14)] public string? LocKeyBack { get; set; }
    [ProtoMember(15)] public int CarCount { get; set; }
}
