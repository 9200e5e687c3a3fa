using Quarn.Core.ProtoBuf;

namespace Spirefold;

[ProtoContract]
public sealed partial class ProtoStartingBuilding
{
    [ProtoMember(1)] public string? BuildingId { get; set; }
    [ProtoMember(2)] public ProtoTileCoordinate? Tile { get; set; }
}
