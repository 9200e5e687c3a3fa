using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>What the city's traffic drops.</summary>
[ProtoContract]
public sealed partial class ProtoCityLootTable : ProtoData
{
    [ProtoMember(1)] public ProtoCityLootDrop[]? FixedDrops { get; set; }
    [ProtoMember(2)] public ProtoCityLootDropWeighted[]? WeightedDrops { get; set; }
}
