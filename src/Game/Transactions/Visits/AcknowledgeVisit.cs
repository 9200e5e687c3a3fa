/*
 * Names a mark by city, tile position and visitor id, so other visitors' marks on that tile can be
 * told apart.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Drops one visitor's mark from a tile.</summary>
[ProtoContract]
public sealed partial class AcknowledgeVisit : Transaction
{
    [ProtoMember(2)] public string? CityId { get; set; }
    [ProtoMember(3)] public int X { get; set; }
    [ProtoMember(4)] public int Z { get; set; }
    [ProtoMember(5)] public long Visitor { get; set; }
}
