/*
 * Carries a Variant through protobuf by copying its fields both ways. A new field of Variant needs
 * a member here and a line in both conversions, or it is lost on the way.
 */
using Quarn.Core.ProtoBuf;

namespace Quarn.ProtoExpressions;

[ProtoContract]
[ProtoSurrogateFor(typeof(Variant))]
public sealed class VariantSurrogate
{
    /// <summary>
    /// The member numbers identify the fields in stored data, so changing one makes existing data
    /// unreadable or misread.
    /// </summary>
    [ProtoMember(1)] public VariantType Type { get; set; }
    [ProtoMember(2)] public string? StringValue { get; set; }
    [ProtoMember(3)] public long LongValue { get; set; }
    [ProtoMember(4)] public double DoubleValue { get; set; }

    public static implicit operator VariantSurrogate(Variant value) => new()
    {
        Type = value.Type,
        StringValue = value.StringValue,
        LongValue = value.LongValue,
        DoubleValue = value.DoubleValue,
    };

    public static implicit operator Variant(VariantSurrogate surrogate) => new()
    {
        Type = surrogate.Type,
        StringValue = surrogate.StringValue,
        LongValue = surrogate.LongValue,
        DoubleValue = surrogate.DoubleValue,
    };
}
