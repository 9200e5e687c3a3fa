using Quarn.ProtoExpressions;

namespace Spirefold;

/// <summary>Knows the override that is being validated.</summary>
public sealed class ProtoExpressionOverrideValidationContext(IEvalContext? parentContext, IProtoDatabase? protodb)
    : ProtoExpressionBaseEvalContext(parentContext, null, protodb)
{
    public string? overrideValue;

    public string? overriddenProtoDataId;
}
