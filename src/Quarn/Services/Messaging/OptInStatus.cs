/*
 * Holds what players have said about mail, in the forms the service sends and expects.
 * OptOutStatusParams turns the entries of applications into a request body, and MessagingUtil
 * reads answers back into result records. The service speaks of opting out with 1 and 0 while the
 * results speak of opting in, so the sense is reversed on the way.
 */
using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Messaging;

public sealed record ShowOptInConsentResult(bool ShowConsent);

/// <param name="OptIn">Whether mail about the game is welcome.</param>
public sealed record OptInStatusResult(bool OptIn);

public sealed class OptOutStatus(string appId, bool optOut)
{
    public string AppId { get; } = appId;

    /// <summary>1 when the player wants no mail about the application, otherwise 0.</summary>
    public int OptOut { get; } = optOut ? 1 : 0;
}

public sealed class OptOutStatusParams(List<OptOutStatus> apps)
{
    public List<OptOutStatus> Apps { get; } = apps;

    public static List<object?> ToAppsList(List<OptOutStatus> list) =>
        [.. list.Select(static app => new Dictionary<string, object?> { ["app_id"] = app.AppId, ["opt_out"] = app.OptOut })];

    /// <summary>
    /// The flag decides only about the "global" part; the entries keep their own values, so the
    /// caller must pass a flag that agrees with them. For false, a global opt_out of 0 is added,
    /// because ParseDataResponse lets a global 1 outweigh the application's entry.
    /// </summary>
    public Dictionary<string, object?> ToDictionary(bool optOut)
    {
        var body = new Dictionary<string, object?> { ["apps"] = ToAppsList(Apps) };
        if (!optOut)
        {
            body["global"] = new Dictionary<string, object?> { ["opt_out"] = 0 };
        }

        return body;
    }
}

internal static class MessagingUtil
{
    /// <summary>
    /// A missing ask_consent is an error and not a "no", so the caller can tell a refusal to ask
    /// from an answer that couldn't be read.
    /// </summary>
    public static Result<ShowOptInConsentResult, ShowOptInConsentError> ParseShouldShowConsentPrompt(IDictionary<string, object?> answer) =>
        answer.GetDictionaryOrDefault("data").GetNullableBool("ask_consent") is { } asks
            ? Result<ShowOptInConsentResult, ShowOptInConsentError>.Success(new ShowOptInConsentResult(asks))
            : Result<ShowOptInConsentResult, ShowOptInConsentError>.Error(ShowOptInConsentError.InternalError, "unable to get ask_consent");

    public static Result<OptInStatusResult, OptInStatusError> ParseDataResponse(IDictionary<string, object?> answer, string? appId)
    {
        var data = answer.GetDictionaryOrDefault("data");
        // The global value is judged first. 1 means opted out, whatever the applications say; with
        // another number the application's own entry decides; without one the answer counts as
        // unreadable.
        switch (data.GetDictionaryOrDefault("global").GetNullableInt("opt_out"))
        {
            case null:
                return Fail("unable to parse opt_out inside global");
            case 1:
                return Succeed(optIn: false);
        }

        // The search ends at the first entry with the wanted id. An entry without an id fails the
        // whole answer if it comes before that one, and isn't looked at if it comes after.
        foreach (var app in data.GetListOrDefault<IDictionary<string, object?>>("apps"))
        {
            var id = app.GetString("app_id");
            if (id is null)
            {
                return Fail($"unable to parse {id} in apps");
            }

            if (id == appId)
            {
                // Only 1 is an opt-out. With global 0 and 1 in this entry, OptIn is false; with 0
                // in both, it is true.
                return app.GetNullableInt("opt_out") is { } optOut
                    ? Succeed(optOut != 1)
                    : Fail($"unable to parse opt_out inside app_id : {appId}");
            }
        }

        // An application that isn't listed is reported as an error, and isn't taken as opted in or
        // out.
        return Fail($"Didn't find app_id : {appId} in the response.");

        static Result<OptInStatusResult, OptInStatusError> Succeed(bool optIn) =>
            Result<OptInStatusResult, OptInStatusError>.Success(new OptInStatusResult(optIn));

        static Result<OptInStatusResult, OptInStatusError> Fail(string message) =>
            Result<OptInStatusResult, OptInStatusError>.Error(OptInStatusError.InternalError, message);
    }
}
