using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>One like.</summary>
[ProtoContract]
[ProtoSkipOverrideCodeGen]
public sealed partial class VisitCityAction
{
    [ProtoMember(1)] public int X { get; set; }
    [ProtoMember(2)] public int Z { get; set; }
    [ProtoMember(3)] public string? Data { get; set; }

    public TileCoordinates Coord
    {
        get => new(X, Z);
        set => (X, Z) = (value.x, value.y);
    }
}
