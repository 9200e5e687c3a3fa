/*
 * Numbers the operators of expressions; an unset value is Invalid and so names no operation.
 */
namespace Quarn.ProtoExpressions;

public enum Operator
{
    Invalid = 0,
    Not = 1,
    Add = 2,
    Sub = 3,
    Mul = 4,
    Div = 5,
    Mod = 6,
    GT = 7,
    LT = 8,
    GE = 9,
    LE = 10,
    EQ = 11,
    NE = 12,
    LogicalAnd = 13,
    LogicalOr = 14,
    Call = 15,
}
