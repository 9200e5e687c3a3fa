using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>A parcel of land that the player unlocks.</summary>
[ProtoContract]
public sealed partial class ProtoSubdivision : ProtoData
{
    [ProtoMember(2)] public int UnlockAmount { get; set; }
    [ProtoMember(3)] public SubdivisionType LandType { get; set; }
    [ProtoMember(4)] public ProtoTileCoordinate[]? Tiles { get; set; }
    [ProtoMember(5)] public ProtoTileCoordinate? SignCoordinate { get; set; }
    [ProtoMember(7)] public string? BuildingAssetPath { get; set; }
    [ProtoMember(8)] public bool SkipAnnounce { get; set; }

    public string SubdivisionId => id;
}
