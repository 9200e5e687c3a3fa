using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;
using Quarn.Core.Util;
using Quarn.Qdk.Services.ProfanityFilter;

namespace Spirefold;

/// <summary>The filter of the local services. Devices ask it through its endpoint, and the game server asks it too, so that both judge alike.</summary>
/// <remarks>It knows whole words only, so that a player from Scunthorpe may say so. Letters that stand alone make one word together.</remarks>
internal sealed partial class LocalProfanityFilter : ProfanityFilterServiceBase
{
    // What people write for a letter.
    private static readonly Dictionary<char, char> Disguises = new()
    {
        ['0'] = 'o', ['1'] = 'i', ['3'] = 'e', ['4'] = 'a', ['5'] = 's', ['7'] = 't', ['@'] = 'a', ['$'] = 's', ['!'] = 'i',
    };

    private static readonly string[] Endings = ["", "s", "es", "ed", "er", "ers", "ing", "y", "face", "head", "heads", "hole", "holes"];

    // These are also bad with letters repeated. With the others a putto would be refused, and Mr. Rappe.
    private static readonly HashSet<string> Stems = [.. ProfaneWords.Stems.SelectMany(static stem => Endings.Select(ending => stem + ending))];

    private static readonly HashSet<string> Words = [.. ProfaneWords.Words, .. Stems];

    public override Task<Result<List<string>, ProfanityFilterError>> ListSupportedLanguages() => Answer(new List<string> { "all" });

    public override Task<Result<List<string>, ProfanityFilterError>> ListSubstringFilteringSupportedLanguages() => Answer(new List<string>());

    public override Task<Result<IReadOnlyList<string>, ProfanityFilterError>> FilterOut(
        IEnumerable<ProfanityData>? dataList, IEnumerable<ProfanityFeatureType>? features) => Each(dataList, Filter);

    public override Task<Result<IReadOnlyList<string>, ProfanityFilterError>> TagOut(
        IEnumerable<ProfanityData>? dataList, IEnumerable<ProfanityFeatureType>? features) =>
        Each(dataList, static text => Replace(text, static word => $"<profanity>{word}</profanity>"));

    public override Task<Result<IReadOnlyList<List<string>>, ProfanityFilterError>> BreakToWords(
        IEnumerable<ProfanityData>? dataList, IEnumerable<ProfanityFeatureType>? features) =>
        Each(dataList, static text => Word().Matches(text).Select(static word => word.Value).ToList());

    public override Task<Result<IReadOnlyList<FilterProfaneIdsResult>, ProfanityFilterError>> FilterProfaneIds(
        IEnumerable<ProfanityData>? dataList, IEnumerable<ProfanityFeatureType>? features) =>
        Each(dataList, static text => Find(text) is { Count: > 0 } found ? new FilterProfaneIdsResult(true, Filter(text), found) : new FilterProfaneIdsResult(false));

    /// <summary>A star for each letter of a bad word.</summary>
    internal static string Filter(string text) => Replace(text, static word => new string('*', word.Length));

    private static List<string> Find(string text) => [.. Word().Matches(text).Select(static word => word.Value).Where(IsProfane)];

    private static string Replace(string text, Func<string, string> replace) => Word().Replace(text, word => IsProfane(word.Value) ? replace(word.Value) : word.Value);

    private static bool IsProfane(string word)
    {
        // 455 is a number.
        if (!word.Any(char.IsLetter))
        {
            return false;
        }

        var letters = new StringBuilder();
        foreach (var character in word.ToLowerInvariant().Replace("ß", "ss").Normalize(NormalizationForm.FormKD))
        {
            var letter = Disguises.GetValueOrDefault(character, character);
            if (char.IsLetter(letter))
            {
                letters.Append(letter);
            }
        }

        var plain = letters.ToString();
        return Words.Contains(plain) || Stems.Contains(Repetition().Replace(plain, "$1"));
    }

    /// <summary>Letters and what stands for them; or single ones with something between them.</summary>
    [GeneratedRegex(@"(?<![\p{L}\p{N}])[\p{L}\p{N}](?:[\s._\-*]+[\p{L}\p{N}](?![\p{L}\p{N}]))+|(?:[\p{L}\p{M}\p{N}@$]|!(?=[\p{L}\p{N}]))+")]
    private static partial Regex Word();

    [GeneratedRegex(@"(.)\1+")]
    private static partial Regex Repetition();

    private static Task<Result<IReadOnlyList<T>, ProfanityFilterError>> Each<T>(IEnumerable<ProfanityData>? texts, Func<string, T> judge) =>
        Answer<IReadOnlyList<T>>([.. (texts ?? []).Select(data => judge(data.Text ?? ""))]);

    private static Task<Result<T, ProfanityFilterError>> Answer<T>(T value) => Task.FromResult(Result<T, ProfanityFilterError>.Success(value));
}
