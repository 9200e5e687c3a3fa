/*
 * Lets protobuf carry a TimeSpan as its tick count, through implicit conversions both ways,
 * without any loss of precision.
 */
using Quarn.Core.ProtoBuf;

namespace Spirefold;

[ProtoContract]
[ProtoSurrogateFor(typeof(TimeSpan))]
public sealed class TimeSpanSurrogate
{
    [ProtoMember(1)] public long Ticks { get; set; }

    public static implicit operator TimeSpanSurrogate(TimeSpan value) => new() { Ticks = value.Ticks };

    public static implicit operator TimeSpan(TimeSpanSurrogate surrogate) => new(surrogate.Ticks);
}
