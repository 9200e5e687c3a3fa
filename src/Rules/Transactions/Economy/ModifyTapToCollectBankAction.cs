/*
 * Carries currency amounts for one tile as a message; the place is stored as two plain numbers,
 * which Coord reads and writes as one value.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Earnings for one tile.</summary>
[ProtoContract]
[ProtoSkipOverrideCodeGen]
public sealed partial class ModifyTapToCollectBankAction
{
    [ProtoMember(1)] public int X { get; set; }
    [ProtoMember(2)] public int Z { get; set; }
    [ProtoMember(3)] public CurrencyPair[]? Payload { get; set; }

    public TileCoordinates Coord
    {
        get => new(X, Z);
        set => (X, Z) = (value.x, value.y);
    }
}
