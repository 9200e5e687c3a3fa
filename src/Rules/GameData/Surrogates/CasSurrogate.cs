/*
 * Lets protobuf carry a Cas as one long, through implicit conversions both ways: ToLong fills it,
 * the constructor reads it.
 */
using Quarn.Core.ProtoBuf;
using Quarn.Qdk.Services.Storage;

namespace Spirefold;

[ProtoContract]
[ProtoSurrogateFor(typeof(Cas))]
public sealed class CasSurrogate
{
    [ProtoMember(1)] public long Long { get; set; }

    public static implicit operator CasSurrogate(Cas value) => new() { Long = value.ToLong() };

    public static implicit operator Cas(CasSurrogate surrogate) => new(surrogate.Long);
}
