namespace Quarn.ProtoExpressions;

/// <summary>The functions of one context, by name.</summary>
public sealed class FunctionTable
{
    private readonly Dictionary<string, FunctionInfo> functions = [];

    /// <summary>A second function of the same name takes the place of the first.</summary>
    public FunctionInfo RegisterFunction(string identifier, ProtoExpressionFunction function)
    {
        if (!IsIdentifier(identifier))
        {
            throw new InvalidOperationException("Malformed function name passed to RegisterFunction: " + identifier);
        }

        return functions[identifier] = new FunctionInfo(identifier, function);
    }

    public FunctionInfo? GetFunction(string identifier) => functions.GetValueOrDefault(identifier);

    private static bool IsIdentifier(string name) =>
        name.Index().All(static c => c.Item == '_' || char.IsLetter(c.Item) || (c.Index > 0 && char.IsDigit(c.Item)));
}
