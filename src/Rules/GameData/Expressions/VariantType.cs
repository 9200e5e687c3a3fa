/*
 * The numbers are serialized through VariantSurrogate, and Variant relies on Int to Double being
 * consecutive and ordered by width.
 */
namespace Quarn.ProtoExpressions;

public enum VariantType
{
    String = 0,
    Bool = 1,
    Int = 2,
    Long = 3,
    Float = 4,
    Double = 5,
    Identifier = 6,
    Operator = 7,
}
