using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Text;

namespace Spirefold;

/// <summary>Names that players have given.</summary>
internal static class NameText
{
    /// <summary>By their kind letters and signs, and yet nothing is seen of them.</summary>
    private const string Fillers = "\u115F\u1160\u2800\u3164\uFFA0";

    /// <summary>Nothing of it can be seen: then it is none.</summary>
    public static bool IsBlank([NotNullWhen(false)] string? name) => name is null || !name.EnumerateRunes().Any(IsVisible);

    /// <summary>Looks the same, but a tag in it is text, also where the text around has tags of its own.</summary>
    public static string WithoutTags(string name) => name.Replace("<", "<\u200B");

    private static bool IsVisible(Rune character) =>
        (Rune.IsLetterOrDigit(character) || Rune.IsSymbol(character) || Rune.IsPunctuation(character) || Rune.IsNumber(character))
        && !Fillers.Contains(character.ToString(), StringComparison.Ordinal);
}
