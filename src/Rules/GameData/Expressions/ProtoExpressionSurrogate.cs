/*
 * Carries a ProtoExpression through protobuf by its tokens alone, so InfixExpr is null after
 * reading. The conversions hand over the same array, not a copy.
 */
using Quarn.Core.ProtoBuf;

namespace Quarn.ProtoExpressions;

[ProtoContract]
[ProtoSurrogateFor(typeof(ProtoExpression))]
public sealed class ProtoExpressionSurrogate
{
    [ProtoMember(1)] public Variant[]? RPNStream { get; set; }

    public static implicit operator ProtoExpressionSurrogate(ProtoExpression expression) => new() { RPNStream = expression.RPNStream };

    public static implicit operator ProtoExpression(ProtoExpressionSurrogate surrogate) => new() { RPNStream = surrogate.RPNStream };
}
