/*
 * Names a grant, a city and a tile index, serialized as fields 1 to 3.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class CheatAddGrant : TimeBasedTransaction
{
    [ProtoMember(1)] public string? GrantId { get; set; }
    [ProtoMember(2)] public string? CityId { get; set; }
    [ProtoMember(3)] public int TileIndex { get; set; }
}
