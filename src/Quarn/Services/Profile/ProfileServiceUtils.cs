using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Profile;

public static class ProfileServiceUtils
{
    private const int NoAnswer = 10000;

    public static IReadOnlyDictionary<string, Gender> Genders { get; } = new Dictionary<string, Gender>
    {
        ["male"] = Gender.Male,
        ["female"] = Gender.Female,
    };

    public static IReadOnlyDictionary<string, ProfileServiceErrorCategory> ErrorCategories { get; } = new Dictionary<string, ProfileServiceErrorCategory>
    {
        ["profile.not_found"] = ProfileServiceErrorCategory.NotFound,
        ["profile.username.violation"] = ProfileServiceErrorCategory.UsernameViolation,
        ["profile.batch_size_exceeded"] = ProfileServiceErrorCategory.BatchSizeExceeded,
        ["profile.attributes.violation"] = ProfileServiceErrorCategory.AttributesViolation,
        ["profile.search.error"] = ProfileServiceErrorCategory.SearchError,
        ["profile.compliance.error"] = ProfileServiceErrorCategory.ComplianceError,
    };

    public static async Task<Result<T, ProfileErrorData>> ParseProfileResponse<T>(this Task<ServiceClientResult<string>> call, Func<JsonReader, T> parseData)
    {
        try
        {
            var answer = await call.ParseQsr(reader => reader is null ? default! : parseData(reader), ParseError);
            return answer!.Result.Match(Result<T, ProfileErrorData>.Success, static error => Result<T, ProfileErrorData>.Error(error));
        }
        catch (OperationCanceledException)
        {
            return Result<T, ProfileErrorData>.Error(new ProfileErrorData(NoAnswer, ProfileServiceErrorCategory.Unknown, "Task was canceled.", null));
        }
        catch (Exception exception)
        {
            return Result<T, ProfileErrorData>.Error(
                new ProfileErrorData(NoAnswer, ProfileServiceErrorCategory.Unknown, "Task was faulted.", null), exception: exception);
        }
    }

    private static ProfileErrorData ParseError(JsonReader? reader)
    {
        var error = reader?.ReadDictionary() ?? throw new FormatException("The answer has neither data nor an error.");
        var text = error.GetString("category");
        if (text is null || !ErrorCategories.TryGetValue(text, out var category))
        {
            Log<ProfileService>.Warn("Unknown ProfileServiceErrorCategory type: {0}", text);
            category = ProfileServiceErrorCategory.Unknown;
        }

        return new ProfileErrorData(error.GetInt("code"), category, error.GetString("message"), error.GetString("details"));
    }
}
