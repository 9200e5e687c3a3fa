using Quarn.Core.ProtoBuf;

namespace Spirefold;

[ProtoContract]
[ProtoSurrogateFor(typeof(Guid))]
public sealed class GuidSurrogate
{
    /// <summary>Sixteen bytes: the first three groups little-endian, the rest as they are read.</summary>
    [ProtoMember(1)] public byte[]? Bytes { get; set; }

    public static implicit operator GuidSurrogate(Guid value) => new() { Bytes = value.ToByteArray() };

    /// <summary>Throws unless there are exactly sixteen bytes.</summary>
    public static implicit operator Guid(GuidSurrogate surrogate) => new(surrogate.Bytes!);
}
