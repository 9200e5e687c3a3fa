using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Puts the building stored last, of those with this id, back on the board.</summary>
[ProtoContract]
public sealed partial class PlaceFromBuildingStorage : TimeBasedTransaction
{
    [ProtoMember(3)] public string? CityId { get; set; }
    [ProtoMember(4)] public int TileIndex { get; set; }
    [ProtoMember(5)] public string? BuildingId { get; set; }
    [ProtoMember(6)] public int BuildingRotation { get; set; }
}
