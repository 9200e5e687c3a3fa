using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Finishes a building whose construction time has run out.</summary>
[ProtoContract]
public sealed partial class PopConstruction : TimeBasedTransaction
{
    [ProtoMember(3)] public string? CityId { get; set; }
    [ProtoMember(4)] public int TileIndex { get; set; }
    [ProtoMember(5)] public string? BuildingId { get; set; }
}
