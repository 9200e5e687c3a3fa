using Quarn.Core.ErrorHandling;
using Quarn.Core.Net;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.ProfanityFilter;

/// <summary>Asks the profanity filter over HTTP.</summary>
public class ProfanityFilterService(ServiceClientBase serviceClient) : ProfanityFilterServiceBase
{
    private static readonly Dictionary<ProfanityFeatureType, string> Features = new()
    {
        [ProfanityFeatureType.LeetSpeak] = "leet_speak",
        [ProfanityFeatureType.TxtSpeak] = "txt_speak",
        [ProfanityFeatureType.Confusables] = "confusables",
    };

    public override Task<Result<List<string>, ProfanityFilterError>> ListSupportedLanguages() => ListLanguages("languages");

    public override Task<Result<List<string>, ProfanityFilterError>> ListSubstringFilteringSupportedLanguages() => ListLanguages("languages/substr");

    public override Task<Result<IReadOnlyList<string>, ProfanityFilterError>> FilterOut(
        IEnumerable<ProfanityData>? dataList, IEnumerable<ProfanityFeatureType>? features) =>
        Ask<string>("filter", "wildcard", dataList, features, ReadTexts);

    public override Task<Result<IReadOnlyList<string>, ProfanityFilterError>> TagOut(
        IEnumerable<ProfanityData>? dataList, IEnumerable<ProfanityFeatureType>? features) =>
        Ask<string>("filter", "tag", dataList, features, ReadTexts);

    public override Task<Result<IReadOnlyList<List<string>>, ProfanityFilterError>> BreakToWords(
        IEnumerable<ProfanityData>? dataList, IEnumerable<ProfanityFeatureType>? features) =>
        Ask<List<string>>("breakToWords", null, dataList, features, static answer =>
            [.. Elements<IList<object?>>(answer).Select(static words => words.Select(StringUtil.ToStringInvariant).ToList())]);

    public override Task<Result<IReadOnlyList<FilterProfaneIdsResult>, ProfanityFilterError>> FilterProfaneIds(
        IEnumerable<ProfanityData>? dataList, IEnumerable<ProfanityFeatureType>? features) =>
        Ask<FilterProfaneIdsResult>("filterProfaneIDs", null, dataList, features, static answer =>
            [.. Elements<IDictionary<string, object?>>(answer).Select(ReadVerdict)]);

    private static FilterProfaneIdsResult ReadVerdict(IDictionary<string, object?> verdict) => verdict.GetBoolOrThrow("profane")
        ? new FilterProfaneIdsResult(true, verdict.GetStringOrThrow("filtered"), verdict.GetListOrThrow<string>("profaneTokens"))
        : new FilterProfaneIdsResult(false);

    private static List<string> ReadTexts(IDictionary<string, object?> answer) => answer.GetListOrDefault<string>("data");

    private static IEnumerable<T> Elements<T>(IDictionary<string, object?> answer) => answer.GetObjectOrThrow<IList<object?>>("data").OfType<T>();

    private static string? ToWord(ProfanityFeatureType feature)
    {
        if (!Features.TryGetValue(feature, out var word))
        {
            Log<ProfanityFilterService>.Error("Unexpected ProfanityFeatureType found with value {0}", feature);
        }

        return word;
    }

    private static Task<Result<T, ProfanityFilterError>> Refuse<T>(string message) =>
        Task.FromResult(Result<T, ProfanityFilterError>.Error(ProfanityFilterError.PreconditionFailure, message));

    private string PathOf(string operation) => $"profanityfilter/v2/app/{serviceClient.Settings.QuarnAppId}/{operation}";

    private Task<Result<List<string>, ProfanityFilterError>> ListLanguages(string operation) => Preconditions.HasUserOrInternalAuth(serviceClient)
        ? serviceClient.RequestJson(PathOf(operation), WebMethod.Get).CallbackDisposeRequestOnSuccess()
            .ExtractResponse(ProfanityFilterError.Unknown, ProfanityFilterError.InternalError, ReadTexts)
        : Refuse<List<string>>("Authentication information is missing from the service client");

    private Task<Result<IReadOnlyList<T>, ProfanityFilterError>> Ask<T>(
        string operation,
        string? kind,
        IEnumerable<ProfanityData>? dataList,
        IEnumerable<ProfanityFeatureType>? features,
        Func<IDictionary<string, object?>, IReadOnlyList<T>> read)
    {
        var checks = new MultiPreconditions();
        checks.NotNull(dataList, "dataList");
        checks.HasUserOrInternalAuth(serviceClient);
        if (!checks.IsSuccessful)
        {
            return Refuse<IReadOnlyList<T>>(checks.ErrorMessage);
        }

        ProfanityData[] texts = [.. dataList!];
        if (!Preconditions.True(Array.TrueForAll(texts, static data => data.Text is not null), "text"))
        {
            return Refuse<IReadOnlyList<T>>("text cannot be null");
        }

        var body = new Dictionary<string, object?> { ["features"] = features?.Select(ToWord).ToList() };
        if (kind is not null)
        {
            body["operation"] = kind;
        }

        body["data"] = texts.Select(static data => new Dictionary<string, object?> { ["text"] = data.Text, ["lang"] = data.LanguageCode }).ToList();
        return serviceClient.RequestJson(PathOf(operation), WebMethod.Post, body).CallbackDisposeRequestOnSuccess()
            .ExtractResponse(ProfanityFilterError.Unknown, ProfanityFilterError.InternalError, read);
    }
}
