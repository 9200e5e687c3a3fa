using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>The new content of one tile.</summary>
[ProtoContract]
[ProtoSkipOverrideCodeGen]
public sealed partial class ModifyCityAction
{
    [ProtoMember(1)] public int X { get; set; }
    [ProtoMember(2)] public int Z { get; set; }
    [ProtoMember(3)] public TileData? Data { get; set; }

    public TileCoordinates Coord
    {
        get => new(X, Z);
        set => (X, Z) = (value.x, value.y);
    }
}
