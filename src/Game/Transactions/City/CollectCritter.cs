using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Adds a critter's experience to the building that it reached.</summary>
[ProtoContract]
public sealed partial class CollectCritter : TimeBasedTransaction
{
    [ProtoMember(3)] public string? CityId { get; set; }
    [ProtoMember(4)] public int X { get; set; }
    [ProtoMember(5)] public int Z { get; set; }
    [ProtoMember(6)] public string? CritterId { get; set; }
    [ProtoMember(7)] public bool UpdateVisuals { get; set; }
}
