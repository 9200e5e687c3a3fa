using Spirefold.Engine;

namespace Spirefold;

internal static class BoundColor
{
    /// <summary>A colour of either kind, or one in the notation of web pages, with or without its "#". Null for anything else.</summary>
    public static Color? Of(object? value) => value switch
    {
        Color color => color,
        Color32 color => color,
        string text when Color.TryParse(text, out var color) || Color.TryParse("#" + text, out color) => color,
        _ => null,
    };
}
