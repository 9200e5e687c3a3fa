/*
 * Reports JSON that can't be parsed, either for a token in the wrong place or for text that stops
 * early; both exceptions build their message from their arguments.
 */
namespace LightweightJson;

public sealed class UnexpectedTokenException(Token token, int position, string expected)
    : Exception($"Unexpected {token} at position {position}; {expected} expected.")
{
    public Token Token { get; } = token;

    public int Position { get; } = position;

    public string Expected { get; } = expected;
}

public sealed class UnexpectedEndOfInputException(string beingParsed)
    : Exception($"Unexpected end of input while parsing {beingParsed}.")
{
    public string BeingParsed { get; } = beingParsed;
}
