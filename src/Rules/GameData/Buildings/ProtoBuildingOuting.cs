using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>What citizens find when they go on an outing to a building.</summary>
[ProtoContract]
public sealed partial class ProtoBuildingOuting
{
    [ProtoMember(2)] public bool OutingTarget { get; set; }
    [ProtoMember(5)] public ProtoCityLootDrop[]? LootDrops { get; set; }
    [ProtoMember(6)] public string? LocKeyOut { get; set; }
    [ProtoMember(7)] public string? LocKeyBack { get; set; }
}
