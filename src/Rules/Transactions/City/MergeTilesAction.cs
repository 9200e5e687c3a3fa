using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
[ProtoSkipOverrideCodeGen]
public sealed partial class MergeTilesAction
{
    [ProtoMember(1)] public int X { get; set; }
    [ProtoMember(2)] public int Z { get; set; }

    public TileCoordinates Coord
    {
        get => new(X, Z);
        set => (X, Z) = (value.x, value.y);
    }
}
