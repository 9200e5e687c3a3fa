using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Takes an expired or paid mystery box off the board and hands out what it holds.</summary>
[ProtoContract]
public sealed partial class MysteryBoxOpen : TimeBasedTransaction
{
    [ProtoMember(3)] public string? CityId { get; set; }
    [ProtoMember(4)] public int TileIndex { get; set; }
    [ProtoMember(5)] public string? BuildingId { get; set; }
}
