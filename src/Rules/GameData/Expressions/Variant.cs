/*
 * Holds an operand, a name or an operator of an expression, with Type telling which field counts:
 * StringValue for String and Identifier, LongValue for Bool, Int, Long and Operator, DoubleValue
 * for Float and Double. Implicit conversions wrap a plain value and explicit ones unwrap it.
 * Unwrapping a string, bool or operator demands that exact type, while the numeric casts accept
 * any numeric type. The promotion methods prepare mixed operands for arithmetic.
 */
namespace Quarn.ProtoExpressions;

/// <summary>A value or token of an expression. Members that its type does not use stay at their defaults.</summary>
public partial struct Variant
{
    public VariantType Type;
    public string? StringValue;
    public long LongValue;
    public double DoubleValue;

    /// <summary>
    /// Does not look at Type, so an Int 1 also counts as true; check the type first or use the cast
    /// to bool.
    /// </summary>
    public readonly bool IsTrue => LongValue == 1;

    /// <summary>
    /// A null string becomes a String variant whose StringValue is null, not a missing variant.
    /// </summary>
    public static implicit operator Variant(string? value) => new() { Type = VariantType.String, StringValue = value };

    public static implicit operator Variant(bool value) => new() { Type = VariantType.Bool, LongValue = value ? 1 : 0 };

    public static implicit operator Variant(int value) => new() { Type = VariantType.Int, LongValue = value };

    public static implicit operator Variant(long value) => new() { Type = VariantType.Long, LongValue = value };

    /// <summary>
    /// Stored as a double, which holds any float exactly, so casting back gives the same float.
    /// </summary>
    public static implicit operator Variant(float value) => new() { Type = VariantType.Float, DoubleValue = value };

    public static implicit operator Variant(double value) => new() { Type = VariantType.Double, DoubleValue = value };

    public static explicit operator string?(Variant value) =>
        value.Type == VariantType.String ? value.StringValue : throw new InvalidCastException();

    public static explicit operator bool(Variant value) =>
        value.Type == VariantType.Bool ? value.IsTrue : throw new InvalidCastException();

    /// <summary>
    /// ProtoExpression unwraps operator tokens with this cast; the operator's number is kept in
    /// LongValue.
    /// </summary>
    public static explicit operator Operator(Variant value) =>
        value.Type == VariantType.Operator ? (Operator)(int)value.LongValue : throw new InvalidCastException();

    // Conversions from floating point truncate, keep to the range of the target, and take NaN as 0.
    public static explicit operator int(Variant value) => value.IsWhole() ? (int)value.LongValue : (int)value.DoubleValue;

    public static explicit operator long(Variant value) => value.IsWhole() ? value.LongValue : (long)value.DoubleValue;

    /// <summary>
    /// A large whole number is rounded to the nearest float: 16777217 becomes 16777216, so the two
    /// compare equal once one side is a Float.
    /// </summary>
    public static explicit operator float(Variant value) => value.IsWhole() ? value.LongValue : (float)value.DoubleValue;

    public static explicit operator double(Variant value) => value.IsWhole() ? value.LongValue : value.DoubleValue;

    /// <summary>Brings both to the wider of their numeric types, and returns it.</summary>
    public static VariantType BinaryNumericPromotion(ref Variant left, ref Variant right)
    {
        // Treats Int to Double as one unbroken range of numbers, 2 to 5; String and Bool below it
        // and Identifier and Operator above it are refused.
        if (left.Type is < VariantType.Int or > VariantType.Double || right.Type is < VariantType.Int or > VariantType.Double)
        {
            throw new InvalidCastException();
        }

        // The numeric types are numbered by width.
        var type = (VariantType)Math.Max((int)left.Type, (int)right.Type);
        // At least one of the two already has the wider type, and its call returns at once. For
        // Int (2) and Float (4) the type is Float, and the Int is converted.
        UnaryNumericPromotion(ref left, type);
        UnaryNumericPromotion(ref right, type);
        return type;
    }

    /// <summary>Widens a number to the type; nothing is ever narrowed.</summary>
    public static void UnaryNumericPromotion(ref Variant argument, VariantType parameterType)
    {
        // Equal types pass untouched, even non-numeric ones such as String; other pairs must be
        // one of the widenings below or they throw.
        if (argument.Type == parameterType)
        {
            return;
        }

        argument = (argument.Type, parameterType) switch
        {
            (VariantType.Int, VariantType.Long) => argument.LongValue,
            (VariantType.Int or VariantType.Long, VariantType.Float) => (float)argument,
            (VariantType.Int or VariantType.Long or VariantType.Float, VariantType.Double) => (double)argument,
            _ => throw new InvalidCastException(),
        };
    }

    public override readonly string? ToString() => Type switch
    {
        VariantType.String or VariantType.Identifier => StringValue,
        VariantType.Bool => IsTrue ? "true" : "false",
        VariantType.Int or VariantType.Long => LongValue.ToString(),
        VariantType.Float => ((float)DoubleValue).ToString(),
        VariantType.Double => DoubleValue.ToString(),
        VariantType.Operator => $"{(Operator)(int)LongValue} Operator",
        _ => null,
    };

    /// <summary>
    /// The numeric casts depend on this throwing: it is what refuses a Bool or a String there.
    /// </summary>
    private readonly bool IsWhole() => Type switch
    {
        VariantType.Int or VariantType.Long => true,
        VariantType.Float or VariantType.Double => false,
        _ => throw new InvalidCastException(),
    };
}
