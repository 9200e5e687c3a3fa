/*
 * Decides French elision by the first letter, ignoring case; empty text and "h" don't count as
 * vowels.
 */
namespace Quarn.Content.QLocalization;

internal static class Vowels
{
    private const string French = "aàáâäeèéêëiìíîïoòóôöuùúûü";

    public static bool OpenFrench(ReadOnlySpan<char> text) => !text.IsEmpty && French.Contains(char.ToLowerInvariant(text[0]));
}
