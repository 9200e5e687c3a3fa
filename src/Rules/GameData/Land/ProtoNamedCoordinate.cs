using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>A board cell that scripts find by this record's id.</summary>
[ProtoContract]
public sealed partial class ProtoNamedCoordinate : ProtoData
{
    [ProtoMember(1)] public ProtoTileCoordinate? TileCoordinate { get; set; }
}
