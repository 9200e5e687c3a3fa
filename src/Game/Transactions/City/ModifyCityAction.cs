/*
 * Describes one tile of a ModifyCity transaction, which carries an array of these: a position and
 * its tile data, which may be null.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
[ProtoSkipOverrideCodeGen]
public sealed partial class ModifyCityAction
{
    [ProtoMember(1)] public int X { get; set; }
    [ProtoMember(2)] public int Z { get; set; }
    [ProtoMember(3)] public TileData? Data { get; set; }
}
