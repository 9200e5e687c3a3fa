namespace Quarn.ProtoExpressions;

/// <summary>A compiled expression.</summary>
public sealed partial class ProtoExpression
{
    /// <summary>The tokens in postfix order; null or empty when there is no expression.</summary>
    public Variant[]? RPNStream { get; set; }

    /// <summary>The source text, for display. Game data does not carry it.</summary>
    public string? InfixExpr { get; set; }
}
