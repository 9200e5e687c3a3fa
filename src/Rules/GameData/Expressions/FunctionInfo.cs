/*
 * Describes a function that expressions can call: its name, its delegate and the types it
 * declares. FunctionTable creates it, and the chained Returns and Takes calls then fill in the
 * declaration. Function does not run the checks itself: the caller has to use CheckArguments
 * before the call and CheckReturnType after it.
 */
namespace Quarn.ProtoExpressions;

public delegate Variant ProtoExpressionFunction(IEvalContext context, List<Variant> args);

/// <summary>A function with what it takes and returns. Without declared parameters it accepts anything.</summary>
public sealed class FunctionInfo(string identifier, ProtoExpressionFunction function)
{
    /// <summary>
    /// Several Returns calls add alternatives; with none the result is not checked.
    /// </summary>
    private HashSet<VariantType>? allowedReturnTypes;
    /// <summary>
    /// Null until the first Takes call, and null turns the argument check off.
    /// </summary>
    private List<ParameterInfo>? parameters;

    public string Identifier { get; } = identifier;

    public ProtoExpressionFunction Function { get; } = function;

    public FunctionInfo Returns(VariantType type)
    {
        (allowedReturnTypes ??= []).Add(type);
        return this;
    }

    public FunctionInfo ReturnsString() => Returns(VariantType.String);

    public FunctionInfo ReturnsBool() => Returns(VariantType.Bool);

    public FunctionInfo ReturnsInt() => Returns(VariantType.Int);

    /// <summary>
    /// The order of the calls is the order of the arguments, since CheckArguments matches them by
    /// position.
    /// </summary>
    public FunctionInfo Takes(VariantType type, string name)
    {
        (parameters ??= []).Add(new ParameterInfo(type, name));
        return this;
    }

    public FunctionInfo TakesString(string name) => Takes(VariantType.String, name);

    public FunctionInfo TakesBool(string name) => Takes(VariantType.Bool, name);

    public FunctionInfo TakesInt(string name) => Takes(VariantType.Int, name);

    /// <summary>Widens the arguments in place to the declared types.</summary>
    public void CheckArguments(List<Variant> args)
    {
        if (parameters is null)
        {
            return;
        }

        // There are no optional arguments. For a function declared with TakesInt("length"), two
        // arguments throw "... takes 1 argument: Int length."
        if (args.Count != parameters.Count)
        {
            throw new ArgumentException(DescribeParameters(parameters));
        }

        for (var i = 0; i < args.Count; i++)
        {
            // A list element cannot be passed by ref, so it goes through a local and is stored
            // back.
            var argument = args[i];
            Variant.UnaryNumericPromotion(ref argument, parameters[i].Type);
            args[i] = argument;
        }
    }

    /// <summary>
    /// The type must be one of those declared; unlike an argument, a result is not widened.
    /// </summary>
    public void CheckReturnType(Variant returnValue)
    {
        if (allowedReturnTypes is { Count: > 0 } allowed && !allowed.Contains(returnValue.Type))
        {
            throw new InvalidCastException(
                $"{Identifier} is expected to return ({string.Join(" or ", allowed)}) but returned {returnValue.Type} instead.");
        }
    }

    private string DescribeParameters(List<ParameterInfo> declared) => declared.Count switch
    {
        0 => $"{Identifier} takes 0 arguments.",
        1 => $"{Identifier} takes 1 argument: {declared[0]}.",
        var count => $"{Identifier} takes {count} arguments: {string.Join(", ", declared)}.",
    };

    private readonly record struct ParameterInfo(VariantType Type, string Name)
    {
        public override string ToString() => $"{Type} {Name}";
    }
}
