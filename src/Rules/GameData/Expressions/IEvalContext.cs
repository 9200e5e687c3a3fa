namespace Quarn.ProtoExpressions;

/// <summary>What an expression may name.</summary>
public interface IEvalContext
{
    bool IsEditor { get; }

    Variant? GetVariable(string identifier);

    FunctionInfo? GetFunction(string identifier);
}
