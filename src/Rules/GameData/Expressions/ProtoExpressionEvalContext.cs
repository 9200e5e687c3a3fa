namespace Quarn.ProtoExpressions;

/// <summary>Variables and functions of its own; what it does not know, its parent may.</summary>
public class ProtoExpressionEvalContext(IEvalContext? parentContext) : IEvalContext
{
    public bool IsEditor => false;

    public Dictionary<string, Variant> Variables { get; } = [];

    public FunctionTable FunctionTable { get; } = new();

    public IEvalContext? ParentContext { get; } = parentContext;

    public Variant? GetVariable(string identifier) =>
        Variables.TryGetValue(identifier, out var value) ? value : ParentContext?.GetVariable(identifier);

    public FunctionInfo? GetFunction(string identifier) =>
        FunctionTable.GetFunction(identifier) ?? ParentContext?.GetFunction(identifier);
}
