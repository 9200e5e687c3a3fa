namespace Quarn.ProtoExpressions;

/// <summary>A value or token of an expression. Members that its type does not use stay at their defaults.</summary>
public partial struct Variant
{
    public VariantType Type;
    public string? StringValue;
    public long LongValue;
    public double DoubleValue;
}
