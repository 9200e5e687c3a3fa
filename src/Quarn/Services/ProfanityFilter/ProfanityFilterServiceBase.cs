using System.Collections.ObjectModel;
using Quarn.Core.Util;

namespace Quarn.Qdk.Services.ProfanityFilter;

/// <summary>Knows the words that other players should not have to read.</summary>
public abstract class ProfanityFilterServiceBase
{
    /// <summary>Every way of hiding a word that the service sees through.</summary>
    public ReadOnlyCollection<ProfanityFeatureType> AllFeatures { get; } =
        [ProfanityFeatureType.LeetSpeak, ProfanityFeatureType.Confusables, ProfanityFeatureType.TxtSpeak];

    public abstract Task<Result<List<string>, ProfanityFilterError>> ListSupportedLanguages();

    /// <summary>Those in which a bad word is also found inside of others.</summary>
    public abstract Task<Result<List<string>, ProfanityFilterError>> ListSubstringFilteringSupportedLanguages();

    /// <summary>Stars in the place of bad words.</summary>
    public virtual Task<Result<string, ProfanityFilterError>> FilterOut(string? text, string? languageCode) =>
        First(FilterOut([new ProfanityData(text, languageCode)], null));

    /// <summary>The lists have an element for each text.</summary>
    public abstract Task<Result<IReadOnlyList<string>, ProfanityFilterError>> FilterOut(
        IEnumerable<ProfanityData>? dataList, IEnumerable<ProfanityFeatureType>? features);

    /// <summary>Tags around bad words.</summary>
    public virtual Task<Result<string, ProfanityFilterError>> TagOut(string? text, string? languageCode) =>
        First(TagOut([new ProfanityData(text, languageCode)], null));

    public abstract Task<Result<IReadOnlyList<string>, ProfanityFilterError>> TagOut(
        IEnumerable<ProfanityData>? dataList, IEnumerable<ProfanityFeatureType>? features);

    public virtual Task<Result<List<string>, ProfanityFilterError>> BreakToWords(string? text, string? languageCode) =>
        First(BreakToWords([new ProfanityData(text, languageCode)], null));

    public abstract Task<Result<IReadOnlyList<List<string>>, ProfanityFilterError>> BreakToWords(
        IEnumerable<ProfanityData>? dataList, IEnumerable<ProfanityFeatureType>? features);

    public virtual async Task<Result<bool, ProfanityFilterError>> ContainsProfanity(string? text, string? languageCode) =>
        (await First(FilterProfaneIds([new ProfanityData(text, languageCode)], null))).Map(static verdict => verdict.Profane);

    /// <summary>For names, which have no sentence around them.</summary>
    public abstract Task<Result<IReadOnlyList<FilterProfaneIdsResult>, ProfanityFilterError>> FilterProfaneIds(
        IEnumerable<ProfanityData>? dataList, IEnumerable<ProfanityFeatureType>? features);

    private static async Task<Result<T, ProfanityFilterError>> First<T>(Task<Result<IReadOnlyList<T>, ProfanityFilterError>> asked)
    {
        var result = await asked;
        return !result.IsSuccessful ? Result<T, ProfanityFilterError>.Error(result.ErrorValue, result.ErrorInfo.Message)
            : result.SuccessValue is [var first, ..] ? Result<T, ProfanityFilterError>.Success(first)
            : Result<T, ProfanityFilterError>.Error(ProfanityFilterError.Unknown, "The answer is empty.");
    }
}

/// <summary>A text to check.</summary>
public sealed record ProfanityData(string? Text, string? LanguageCode);

/// <summary>The verdict on a text. Only a bad one has the other values.</summary>
public sealed record FilterProfaneIdsResult(bool Profane, string? Filtered = null, IReadOnlyList<string>? ProfaneTokens = null);

public enum ProfanityFeatureType
{
    LeetSpeak = 0,
    TxtSpeak = 1,
    Confusables = 2,
}
