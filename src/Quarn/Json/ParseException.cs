/*
 * Adds a text location and a last token to an exception's message.
 */
namespace Quarn.Core.JsonUtil;

public sealed class ParseException(string message, TextLocation location, string lastToken) : Exception(message)
{
    public TextLocation Location { get; } = location;

    public string LastToken { get; } = lastToken;
}
