/*
 * Merges deserialized string tables into one package and makes finished text from a bundle name, a
 * key and replacements. Translate finds the string and hands it to Fill, which asks the
 * replacement tokens for their grammar, picks the variation that suits them, and then fills the
 * numbered placeholders through GetText and Append. The work leaves traces in what the caller
 * passed: tokens keep merged attributes and looked-up words, and silent entries of the array
 * become null. A table must be loaded before its keys can be found.
 */
using System.Globalization;
using System.Text;
using Quarn.Core.QLogger;
using Quarn.Core.Util;

namespace Quarn.Content.QLocalization;

/// <summary>Makes finished text of one locale's string tables.</summary>
public sealed class FastLocalizer(Locale locale, LocalizationSettings settings)
{
    private const char ZeroWidthSpace = '\u200B';

    private readonly LocPackage package = new();

    public IEnumerable<string> Bundles => package.Bundles.Keys;

    /// <summary>
    /// A table that can't be read is logged and returned as an error result, and the package is
    /// left as it was, so texts loaded earlier stay usable.
    /// </summary>
    public Result<LoadError> LoadStringData(Stream stream)
    {
        var result = StringBinarySerializer.Deserialize(stream);
        if (result.IsSuccessful)
        {
            package.Merge(result.SuccessValue);
            return Result<LoadError>.Success();
        }

        var error = result.ErrorInfo!;
        Log<FastLocalizer>.Error("A string table for {0} can't be read, and its texts are missing: {1}", locale.Code, error.Message);
        // Only a bad format keeps its own error kind; the others become Unknown, with the message,
        // the cause and the exception passed along.
        return Result<LoadError>.Error(
            error.Error == DeserializationError.InvalidFormat ? LoadError.InvalidFormat : LoadError.Unknown, error.Message, error, error.Exception);
    }

    public bool Exists(string bundleName, string key) => package.Find(bundleName, key) is not null;

    public IReadOnlyDictionary<string, int>? GetNamedReplacements(string bundleName, string key) => package.Find(bundleName, key)?.NamedParameters;

    /// <summary>
    /// An unknown key still gives a token, one made with no string behind it, so use Exists to tell
    /// the two apart.
    /// </summary>
    public LocalizerToken CreateToken(string bundleName, string key, decimal? count)
    {
        var token = new LocalizerToken(locale, package, package.Find(bundleName, key));
        token.SetCount(count);
        return token;
    }

    /// <summary>Clears those replacements that only decide the sentence's form.</summary>
    public string Translate(string bundleName, string key, object?[]? replacements)
    {
        var source = package.Find(bundleName, key);
        // Without replacements the stored text is returned with its placeholders as they stand.
        // The check for an empty result comes last, so it covers a missing key as well as a text
        // that is empty after filling.
        var text = source is null ? ""
            : replacements is null or [] ? package.GetString(source.Value)
            : Fill(source, replacements);
        return text.Length == 0 && settings.MissingStringsReturnToken ? $"[{key}]" : text;
    }

    /// <summary>The text with the names of its placeholders; null for a missing one.</summary>
    public string? GetOriginalString(string bundleName, string key)
    {
        if (package.Find(bundleName, key) is not { } source)
        {
            return null;
        }

        var text = package.GetString(source.Value);
        // Turns numbers back into names: if "count" has index 0, "{0}" becomes "{count}". Only the
        // exact form matches, so "{ 0 }" stays.
        foreach (var (name, index) in source.NamedParameters ?? [])
        {
            text = text.Replace(string.Create(CultureInfo.InvariantCulture, $"{{{index}}}"), $"{{{name}}}");
        }

        return text;
    }

    /// <summary>Shortens a text to about the limit, at a word's end if there is one within the range around it.</summary>
    public string Truncate(string str, int limit, int modRange)
    {
        // Whatever passes this check is longer than limit + modRange, which keeps both the slice
        // and str[end] below within the string.
        if (str.Length <= limit + modRange)
        {
            return str;
        }

        var start = Math.Max(0, limit - modRange);
        // These Chinese codes look for a zero-width space as the word break, not for a normal one.
        var wordBreak = locale.Code is "zh" or "zh_TW" or "zh_CN" ? ZeroWidthSpace : ' ';
        // The first break in the window wins: with limit 10 and modRange 3 it is sought from index
        // 7 to 12. Without one, the Thai and Arabic codes cut at the start of the window and the
        // others exactly at the limit.
        var end = str.AsSpan(start..(limit + modRange)).IndexOf(wordBreak) is >= 0 and var index ? start + index
            : locale.Code is "th" or "th_TH" or "ar" or "ar_EG" ? start
            : limit;
        return str[..end] + (str[end] == ' ' ? " ..." : "...");
    }

    /// <summary>
    /// Works in two passes, because the variation depends on the attributes of all replacements and
    /// has to be chosen before its placeholders can be read.
    /// </summary>
    private string Fill(LocString source, object?[] replacements)
    {
        var asked = replacements.Length <= 16 ? stackalloc LocStringAttributes[replacements.Length] : new LocStringAttributes[replacements.Length];
        for (var i = 0; i < replacements.Length; i++)
        {
            // A plain value asks for nothing: its default attributes are neither silent nor
            // possessive.
            asked[i] = replacements[i] is LocalizerToken token ? Ask(token, source.GetReplacementAttributes(i)) : default;
        }

        var text = package.GetString(source.GetBestVariation(ignoreCase: true, asked));
        var output = new StringBuilder(text.Length + 32);
        var position = 0;
        while (text.IndexOf('{', position) is >= 0 and var open)
        {
            output.Append(text, position, open - position);
            position = open + 1;
            // With no closing brace left, the opening one is dropped and the rest is copied: "a{b"
            // gives "ab".
            if (text.IndexOf('}', position) is not (>= 0 and var close))
            {
                continue;
            }

            var name = text.AsSpan(position, close - position).Trim();
            position = close + 1;
            // The name is trimmed, so "{ 0 }" works like "{0}". A name that is no index into the
            // replacements goes back into the text in braces.
            if (int.TryParse(name, locale.Culture, out var index) && index >= 0 && index < replacements.Length)
            {
                var value = GetText(replacements[index], asked[index], source.GetReplacementAttributes(index));
                Append(output, value, isFirst: open == 0);
            }
            else
            {
                output.Append('{').Append(name).Append('}');
            }
        }

        // This is the caller's own array: if it is used again, a cleared entry counts as null and
        // gives empty text.
        for (var i = 0; i < replacements.Length; i++)
        {
            if (asked[i].IsSilent)
            {
                replacements[i] = null;
            }
        }

        return output.Append(text, position, text.Length - position).ToString();
    }

    // What makes the words silent or possessive here says nothing about the next sentence.
    private static LocStringAttributes Ask(LocalizerToken token, LocStringAttributes placeholder)
    {
        // The attributes are a struct, so these are two copies, and merging into one leaves the
        // other as the token had it.
        var (own, asked) = (token.Attributes, token.Attributes);
        asked.Merge(placeholder);
        // If the merge leaves the number open, it is taken as singular.
        asked.Plural ??= Plural.Singular;
        token.Attributes = asked with { IsSilent = own.IsSilent, IsPossessive = own.IsPossessive };
        return asked;
    }

    /// <summary>
    /// Gives the words for one placeholder. The attributes in asked are the merged ones from Ask;
    /// those in placeholder are the placeholder's own.
    /// </summary>
    private string GetText(object? replacement, LocStringAttributes asked, LocStringAttributes placeholder)
    {
        if (asked.IsSilent)
        {
            return "";
        }

        if (replacement is not LocalizerToken token)
        {
            // G15 and G7 hide binary rounding noise: 0.1 + 0.2 shows as 0.3, not
            // 0.30000000000000004.
            return replacement switch
            {
                null => "",
                string text => text,
                double number => number.ToString("G15", locale.Culture),
                float number => number.ToString("G7", locale.Culture),
                _ => Convert.ToString(replacement, locale.Culture) ?? "",
            };
        }

        // Words are looked up only while the token has none, after the case is settled, with the
        // placeholder's own case going first. They are stored in the token for later use.
        if (token.Value is null)
        {
            token.Attributes = token.Attributes with { Case = placeholder.Case ?? asked.Case ?? token.Attributes.Case };
            token.Value = token.LookupValue();
        }

        // The possessive form is made for this placeholder alone and isn't stored, so the token
        // keeps its plain words.
        return asked.IsPossessive && locale.Substituter is { } possessive ? possessive(token.Value ?? "") : token.Value ?? "";
    }

    /// <summary>
    /// The two steps exclude each other: a value that opens the text has no word before it to merge
    /// with, and only such a value gets a capital. A value of one character is written unchanged.
    /// </summary>
    private void Append(StringBuilder output, string value, bool isFirst)
    {
        if (locale.Conjugator is { } conjugator && output.Length > 0)
        {
            value = Contract(output, value, conjugator);
        }

        if (isFirst && value.Length > 1)
        {
            output.Append(locale.Culture.TextInfo.ToUpper(value[0])).Append(value, 1, value.Length - 1);
        }
        else
        {
            output.Append(value);
        }
    }

    // The word before the value leaves the output, to come back together with the value.
    private static string Contract(StringBuilder output, string value, Conjugator conjugator)
    {
        // With "Ich gehe zu " and "der Park", end is 11, the output shrinks to "Ich gehe " and
        // "zu" goes to the conjugator, which returns "zum Park". When no contraction exists, the
        // word comes back joined to the value, so nothing is lost.
        var written = output.ToString();
        var end = written.EndsWith(' ') ? written.Length - 1 : written.Length;
        output.Length = written.AsSpan(0, end).LastIndexOf(' ') + 1;
        return conjugator.Conjugate(written[output.Length..end], value, useSpace: end < written.Length);
    }
}
