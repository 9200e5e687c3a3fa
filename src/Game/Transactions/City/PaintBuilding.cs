/*
 * Carries a palette id for the building at one tile, given as X and Z and not as a single tile
 * index.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class PaintBuilding : TimeBasedTransaction
{
    [ProtoMember(3)] public string? CityId { get; set; }
    [ProtoMember(4)] public int X { get; set; }
    [ProtoMember(5)] public int Z { get; set; }
    [ProtoMember(6)] public string? PaletteId { get; set; }
}
