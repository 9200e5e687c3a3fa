/*
 * Carries a city id, the X and Z of one tile, and the building, population and palette meant for
 * it, as transaction kind 509.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class CheatModifyTileData : Transaction
{
    [ProtoMember(1)] public string? CityId { get; set; }
    [ProtoMember(2)] public int X { get; set; }
    [ProtoMember(3)] public int Z { get; set; }
    [ProtoMember(4)] public string? BuildingId { get; set; }
    [ProtoMember(5)] public int Population { get; set; }
    [ProtoMember(6)] public string? PaletteId { get; set; }
}
