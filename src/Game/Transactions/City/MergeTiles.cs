using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Merges like buildings into better ones.</summary>
[ProtoContract]
public sealed partial class MergeTiles : TimeBasedTransaction
{
    [ProtoMember(3)] public string? CityId { get; set; }
    [ProtoMember(4)] public string? TileId { get; set; }

    /// <summary>Packed index of the tile that was dragged.</summary>
    [ProtoMember(6)] public int Origin { get; set; }

    /// <summary>Packed index of the tile it was dropped on.</summary>
    [ProtoMember(7)] public int Dest { get; set; }

    /// <summary>Packed indices of the tiles that merge.</summary>
    [ProtoMember(8)] public int[]? Targets { get; set; }
}
