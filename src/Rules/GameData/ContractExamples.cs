using Quarn.Core.ProtoBuf;

namespace Spirefold;

// Samples of message classes: a map beside the list of pairs that travels almost like it. A pair leaves out a key or
// value at its default, a map entry always has both.

[ProtoContract]
public sealed class MessageExample
{
    [ProtoMember(1)] public int Field1 { get; set; }
    [ProtoMember(2)] public long Field2 { get; set; }
    [ProtoMember(3)] public bool Field3 { get; set; }
}

[ProtoContract]
public sealed class MapExamplePrimitive
{
    [ProtoMember(1)] public Dictionary<int, string>? Field { get; set; }
}

[ProtoContract]
public sealed class MapReferencePrimitive
{
    [ProtoMember(1)] public MapReferenceKvpIntString[]? Field { get; set; }
}

[ProtoContract]
public sealed class MapReferenceKvpIntString
{
    [ProtoMember(1)] public int Key { get; set; }
    [ProtoMember(2)] public string? Value { get; set; }
}

[ProtoContract]
public sealed class MapExampleComplex
{
    [ProtoMember(1)] public Dictionary<string, MessageExample>? Field { get; set; }
}

[ProtoContract]
public sealed class MapReferenceComplex
{
    [ProtoMember(1)] public MapReferenceKvpStringMessageExample[]? Field { get; set; }
}

[ProtoContract]
public sealed class MapReferenceKvpStringMessageExample
{
    [ProtoMember(1)] public string? Key { get; set; }
    [ProtoMember(2)] public MessageExample? Value { get; set; }
}
