/*
 * Evaluates a postfix token array on a stack. RPNEvaluate pushes operands as they come; an
 * operator token goes to Apply, which pops its operands and hands back a result to push. Apply
 * passes numbers to the Calculate overloads and function calls to Call. Identifiers lie unresolved
 * on the stack until Pop asks the context for their value. Stacks and argument lists are borrowed
 * from static pools that all expressions share, and go back in finally blocks.
 */
namespace Quarn.ProtoExpressions;

/// <summary>A compiled expression.</summary>
public sealed partial class ProtoExpression
{
    /// <summary>
    /// Clearing on release matters after a failure: an evaluation that throws halfway leaves
    /// operands behind, which the next borrower would otherwise find.
    /// </summary>
    private static readonly Pool<Stack<Variant>> StackPool = new(2, static () => new Stack<Variant>(32), static s => s.Clear());
    private static readonly Pool<List<Variant>> ArgsPool = new(2, static () => new List<Variant>(8), static a => a.Clear());

    /// <summary>The tokens in postfix order; null or empty when there is no expression.</summary>
    public Variant[]? RPNStream { get; set; }

    /// <summary>The source text, for display. Game data does not carry it.</summary>
    public string? InfixExpr { get; set; }

    /// <summary>True without tokens. Errors of the expression reach the caller.</summary>
    public Variant RPNEvaluate(IEvalContext? evalContext)
    {
        if (RPNStream is null or [])
        {
            return true;
        }

        // Checked after the empty case, so an expression without tokens evaluates to true even
        // with a null context.
        ArgumentNullException.ThrowIfNull(evalContext);
        var stack = StackPool.Acquire();
        try
        {
            foreach (var token in RPNStream)
            {
                // For the tokens 7, 2, Sub the stack holds 7, then 7 and 2, then the single result
                // 5.
                stack.Push(token.Type == VariantType.Operator ? Apply((Operator)token, stack, evalContext) : token);
            }

            // Goes through Pop so that an expression made of a lone variable gives its value and
            // not its name.
            return Pop(stack, evalContext);
        }
        finally
        {
            StackPool.Release(stack);
        }
    }

    public override string ToString() => InfixExpr ?? nameof(ProtoExpression);

    // Names are looked up when they are needed: a function's name is not a variable.
    private static Variant Pop(Stack<Variant> stack, IEvalContext context)
    {
        // A stream with too few operands fails here, because popping an empty stack throws
        // InvalidOperationException.
        var value = stack.Pop();
        return value.Type != VariantType.Identifier
            ? value
            : context.GetVariable(value.StringValue!)
                ?? throw new InvalidOperationException("Could not get the value of the variable: " + value.StringValue);
    }

    private static Variant Apply(Operator operation, Stack<Variant> stack, IEvalContext context)
    {
        switch (operation)
        {
            case Operator.Not:
                var operand = Pop(stack, context);
                return operand.Type == VariantType.Bool
                    ? !operand.IsTrue
                    : throw new InvalidOperationException($"operator ! expects boolean operand, but got {operand.Type}");
            case Operator.Call:
                return Call(stack, context);
            // Relies on the numbering of Operator: a binary operator must lie strictly between Not
            // and Call, or it ends in the default case and throws.
            case > Operator.Not and < Operator.Call:
                // The right operand was pushed last and so comes off first; swapping these two
                // lines would turn 7 - 2 into 2 - 7. Both sides are resolved before the operator
                // is looked at, so && and || do not short-circuit: an unknown variable on the
                // right throws even when the left is false.
                var right = Pop(stack, context);
                var left = Pop(stack, context);
                return operation switch
                {
                    Operator.EQ => AreEqual(left, right),
                    Operator.NE => !AreEqual(left, right),
                    Operator.LogicalAnd => CheckBooleans("&&", left, right) && left.IsTrue && right.IsTrue,
                    Operator.LogicalOr => CheckBooleans("||", left, right) && (left.IsTrue || right.IsTrue),
                    _ => Calculate(operation, left, right),
                };
            default:
                throw new NotImplementedException($"Operator not implemented: {operation}");
        }
    }

    /// <summary>
    /// Returns true or throws, so that callers can chain it with &amp;&amp; in front of the real
    /// test.
    /// </summary>
    private static bool CheckBooleans(string symbol, Variant left, Variant right) =>
        left.Type == VariantType.Bool && right.Type == VariantType.Bool
            ? true
            : throw new InvalidOperationException($"operator {symbol} expects boolean operands, but got {left.Type} and {right.Type}");

    /// <summary>
    /// Other pairs are compared as numbers, so Int 1 equals Double 1.0, while a String or Bool
    /// against a number throws InvalidCastException.
    /// </summary>
    private static bool AreEqual(Variant left, Variant right) => (left.Type, right.Type) switch
    {
        (VariantType.String, VariantType.String) => left.StringValue == right.StringValue,
        (VariantType.Bool, VariantType.Bool) => left.IsTrue == right.IsTrue,
        _ => Calculate(Operator.EQ, left, right).IsTrue,
    };

    /// <summary>
    /// The promotion runs first and returns the wider type, which picks the overload: Int 1 + Long
    /// 2 is added as long and gives Long 3. The operands are copies, so changing them by ref does
    /// not reach the caller.
    /// </summary>
    private static Variant Calculate(Operator operation, Variant left, Variant right) =>
        Variant.BinaryNumericPromotion(ref left, ref right) switch
        {
            VariantType.Int => Calculate(operation, (int)left, (int)right),
            VariantType.Long => Calculate(operation, (long)left, (long)right),
            VariantType.Float => Calculate(operation, (float)left, (float)right),
            _ => Calculate(operation, (double)left, (double)right),
        };

    // Whole numbers wrap around. Dividing by zero gives 0 and leaves the left operand as the remainder, and dividing by -1
    // is written as a sign change, because the processor traps on both.
    private static Variant Calculate(Operator operation, int left, int right) => operation switch
    {
        Operator.Add => unchecked(left + right),
        Operator.Sub => unchecked(left - right),
        Operator.Mul => unchecked(left * right),
        Operator.Div => right switch { 0 => 0, -1 => unchecked(-left), _ => left / right },
        Operator.Mod => right switch { 0 => left, -1 => 0, _ => left % right },
        _ => Compare(operation, left, right),
    };

    /// <summary>
    /// With these rules 7 / 0 gives 0, 7 % 0 gives 7, and long.MinValue / -1 wraps back to
    /// long.MinValue.
    /// </summary>
    private static Variant Calculate(Operator operation, long left, long right) => operation switch
    {
        Operator.Add => unchecked(left + right),
        Operator.Sub => unchecked(left - right),
        Operator.Mul => unchecked(left * right),
        Operator.Div => right switch { 0 => 0L, -1 => unchecked(-left), _ => left / right },
        Operator.Mod => right switch { 0 => left, -1 => 0L, _ => left % right },
        _ => Compare(operation, left, right),
    };

    /// <summary>
    /// No special cases for zero are needed here: floating-point division does not trap, so 1 / 0
    /// gives infinity and 0 / 0 gives NaN.
    /// </summary>
    private static Variant Calculate(Operator operation, float left, float right) => operation switch
    {
        Operator.Add => left + right,
        Operator.Sub => left - right,
        Operator.Mul => left * right,
        Operator.Div => left / right,
        Operator.Mod => left % right,
        _ => Compare(operation, left, right),
    };

    private static Variant Calculate(Operator operation, double left, double right) => operation switch
    {
        Operator.Add => left + right,
        Operator.Sub => left - right,
        Operator.Mul => left * right,
        Operator.Div => left / right,
        Operator.Mod => left % right,
        _ => Compare(operation, left, right),
    };

    /// <summary>
    /// EQ arrives from AreEqual and takes the last arm. With a NaN operand these comparisons are
    /// false, so NE, which negates AreEqual, is true.
    /// </summary>
    private static bool Compare<T>(Operator operation, T left, T right)
        where T : System.Numerics.IComparisonOperators<T, T, bool> => operation switch
    {
        Operator.GT => left > right,
        Operator.LT => left < right,
        Operator.GE => left >= right,
        Operator.LE => left <= right,
        _ => left == right,
    };

    /// <summary>
    /// Expects the name on top, the argument count below it, then the arguments with the last one
    /// uppermost. SelectInt(true, 5, 9) is thus the stream true, 5, 9, 3, SelectInt, Call.
    /// </summary>
    private static Variant Call(Stack<Variant> stack, IEvalContext context)
    {
        var name = stack.Pop();
        var count = stack.Pop();
        if (name.Type != VariantType.Identifier || count.Type != VariantType.Int)
        {
            throw new InvalidOperationException("RPN stack is corrupt; expected a function name and argument count to be on the top of the stack.");
        }

        var args = ArgsPool.Acquire();
        try
        {
            for (var i = 0; i < (int)count; i++)
            {
                // Pop resolves variables, so the function receives values and not identifiers.
                args.Add(Pop(stack, context));
            }

            // Popping yields 9, 5, true; reversing restores the written order that functions index
            // by.
            args.Reverse();
            var function = context.GetFunction(name.StringValue!)
                ?? throw new InvalidOperationException("Unknown function: " + name.StringValue);
            // The function body relies on this check having passed, since it casts its arguments
            // by position.
            function.CheckArguments(args);
            var result = function.Function(context, args);
            function.CheckReturnType(result);
            return result;
        }
        finally
        {
            // The list is cleared here and lent out again, so a function must not keep a reference
            // to it after returning.
            ArgsPool.Release(args);
        }
    }
}
