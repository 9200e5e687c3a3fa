using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Takes a building off the board into the storage tray.</summary>
[ProtoContract]
public sealed partial class StoreBuilding : TimeBasedTransaction
{
    [ProtoMember(3)] public string? CityId { get; set; }
    [ProtoMember(4)] public int TileIndex { get; set; }
    [ProtoMember(5)] public string? BuildingId { get; set; }
}
