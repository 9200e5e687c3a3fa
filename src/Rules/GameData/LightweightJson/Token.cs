/*
 * Lists the kinds of token that JSON text breaks into, plus end and error markers.
 */
namespace LightweightJson;

public enum Token
{
    EndOfInput = 0,
    InvalidJson = 1,
    ObjectStart = 2,
    ObjectEnd = 3,
    ArrayStart = 4,
    ArrayEnd = 5,
    Colon = 6,
    Comma = 7,
    String = 8,
    Number = 9,
    True = 10,
    False = 11,
    Null = 12,
}
