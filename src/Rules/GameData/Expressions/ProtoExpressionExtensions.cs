/*
 * Lets callers work with an expression that may be null: without tokens EvaluateOrDefault returns
 * the given default, otherwise it evaluates and casts, throwing InvalidCastException for a result
 * that is no Bool.
 */
using System.Diagnostics.CodeAnalysis;

namespace Quarn.ProtoExpressions;

public static class ProtoExpressionExtensions
{
    public static bool IsNullOrEmpty([NotNullWhen(false)] this ProtoExpression? expression) => expression?.RPNStream is null or [];

    /// <summary>The result must be a bool.</summary>
    public static bool EvaluateOrDefault(this ProtoExpression? expression, bool defaultIfEmpty, IEvalContext? evalContext) =>
        expression.IsNullOrEmpty() ? defaultIfEmpty : (bool)expression.RPNEvaluate(evalContext);
}
