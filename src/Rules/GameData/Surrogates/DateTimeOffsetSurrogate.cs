/*
 * Lets protobuf carry a DateTimeOffset as clock ticks plus offset, so that the offset survives the
 * round trip.
 */
using Quarn.Core.ProtoBuf;

namespace Spirefold;

[ProtoContract]
[ProtoSurrogateFor(typeof(DateTimeOffset))]
public sealed class DateTimeOffsetSurrogate
{
    /// <summary>What the value's own clock shows, not converted to UTC.</summary>
    [ProtoMember(1)] public long DateTimeTicks { get; set; }

    /// <summary>
    /// Offsets are whole minutes, at most 14 hours either way, so 840 is the largest and fits a
    /// short.
    /// </summary>
    [ProtoMember(2)] public short OffsetMinutes { get; set; }

    public static implicit operator DateTimeOffsetSurrogate(DateTimeOffset value) => new()
    {
        DateTimeTicks = value.Ticks,
        OffsetMinutes = (short)value.TotalOffsetMinutes,
    };

    public static implicit operator DateTimeOffset(DateTimeOffsetSurrogate surrogate) =>
        new(surrogate.DateTimeTicks, TimeSpan.FromMinutes(surrogate.OffsetMinutes));
}
