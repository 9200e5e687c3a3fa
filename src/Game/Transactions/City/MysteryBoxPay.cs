using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Pays for the rest of a mystery box's timer.</summary>
[ProtoContract]
public sealed partial class MysteryBoxPay : TimeBasedTransaction
{
    [ProtoMember(3)] public string? CityId { get; set; }
    [ProtoMember(4)] public int TileIndex { get; set; }
    [ProtoMember(5)] public string? BuildingId { get; set; }
}
