using System.Text;

namespace Quarn.Core.JsonUtil;

/// <summary>
/// Reads and writes whole documents as trees: string-keyed dictionaries in text order, lists, strings, bools, null,
/// and numbers, which are doubles where the text has a point or an exponent and 64-bit integers otherwise.
/// </summary>
public static class Json
{
    /// <summary>No honest text has as many levels, and hostile text must not exhaust the stack.</summary>
    internal const int MaxDepth = 512;

    /// <summary>
    /// The first value of the text, or null for malformed text. Commas are optional.
    /// Only a broken \u escape throws: <see cref="FormatException"/>, or <see cref="OverflowException"/> where the text ends in it.
    /// </summary>
    public static object? Deserialize(string? text) =>
        text is null ? null : new JsonTreeParser(text).ParseValue();

    /// <summary>As <see cref="Deserialize(string?)"/>, but null also when anything except white space follows the value.</summary>
    public static object? DeserializeWhole(string text)
    {
        var parser = new JsonTreeParser(text);
        var value = parser.ParseValue();
        return parser.IsAtEnd ? value : null;
    }

    /// <summary>Reads the stream to its end.</summary>
    public static object? Deserialize(TextReader? reader) => Deserialize(reader?.ReadToEnd());

    /// <summary>Compact JSON. What is no JSON value is written as a string of its invariant text. An error in a collection reaches the caller.</summary>
    public static string Serialize(object? value) => new JsonTreeWriter(new StringBuilder(), isHumanReadable: false).Write(value);

    /// <summary>For log lines: breaks the lines inside objects, and closes an array early where one of its elements fails.</summary>
    public static string SerializeHumanReadable(object? value) => new JsonTreeWriter(new StringBuilder(), isHumanReadable: true).Write(value);
}
