using System.Globalization;

namespace Quarn.Core.JsonUtil;

/// <summary>A place in a text. Line and column count from 0.</summary>
public sealed class TextLocation
{
    private TextLocation(string text, int position, int column, int line, string context) =>
        (Text, Position, Column, Line, Context) = (text, position, column, line, context);

    public string Text { get; }

    public int Position { get; }

    public int Column { get; }

    public int Line { get; }

    /// <summary>The text around the place, which is marked with "^".</summary>
    public string Context { get; }

    /// <summary>Lines and columns count from the offset.</summary>
    public static TextLocation Create(string text, int offset, int position, int contextSize)
    {
        var before = text.AsSpan(offset, position - offset);
        var start = Math.Max(position - contextSize, offset);
        var end = Math.Min(position + contextSize, text.Length);
        var context = text[start..end];
        if (position < end)
        {
            context = context.Insert(position - start, "^");
        }

        return new TextLocation(
            text, position, before.Length - (before.LastIndexOf('\n') + 1), before.Count('\n'), context.Replace('\n', ' ').Replace('\t', ' '));
    }

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"({Column},{Line}) {Context}");
}
