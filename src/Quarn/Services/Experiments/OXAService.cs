/*
 * Turns questions about experiments into HTTP posts, and the JSON answers into typed results. Both
 * operations go through Request, which checks the arguments, joins the common members with those
 * of the operation, sends the body and then picks the parser or the error factory. The parsers
 * share ReadByExperiment, so one experiment can fail while others succeed. Error codes are matched
 * to enum members through ToCode, so renaming a member changes the code that it stands for.
 */
using System.Text.RegularExpressions;
using Quarn.Core.ErrorHandling;
using Quarn.Core.Net;
using Quarn.Core.Platform;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Oxa;

/// <summary>Asks the experiment service over HTTP.</summary>
public sealed partial class OXAService(ServiceClientBase serviceClient, ServicesSettings settings) : OXAServiceBase
{
    /// <summary>The headers of an error are searched in this order, and a shorter code may stand inside of a longer one.</summary>
    private readonly List<KeyValuePair<string, OXAServiceError>> serviceErrors =
    [
        .. Enum.GetValues<OXAServiceError>().OrderBy(static e => (int)e).Select(static e => KeyValuePair.Create(ToCode(e.ToString()), e)),
    ];

    /// <summary>
    /// Asks for production without gamewide experiments; a caller who wants either otherwise takes
    /// the longer overload.
    /// </summary>
    public override Task<AssignmentsResult> Assignments(
        IEnumerable<string> experiments, IDictionary<string, string>? attributes, Qid? user, string? clientIp) =>
        Assignments(experiments, attributes, user, OXAEnvironment.Production, includeGamewideExperiments: false, clientIp);

    /// <summary>
    /// The members are made in a lambda that Request calls after its null check, so a null sequence
    /// isn't enumerated. A name for which the precondition returns false is dropped and the others
    /// are still asked for.
    /// </summary>
    public override Task<AssignmentsResult> Assignments(
        IEnumerable<string> experiments,
        IDictionary<string, string>? attributes,
        Qid? user,
        OXAEnvironment environment,
        bool includeGamewideExperiments,
        string? clientIp) =>
        Request(
            experiments,
            "experiments",
            "assignments",
            user,
            clientIp,
            () => new Dictionary<string, object?>
            {
                ["assignments"] = experiments
                    .Where(static name => Preconditions.True(!string.IsNullOrEmpty(name), "!string.IsNullOrEmpty(experiment)"))
                    .Select(static name => (object?)new Dictionary<string, object?> { ["experiment"] = name })
                    .ToList(),
                ["environment"] = ToText(environment),
                ["includeGamewideExperiments"] = includeGamewideExperiments,
                ["attributes"] = attributes,
            },
            static answer => new AssignmentsResult(ReadByExperiment(answer, ReadAssignment)),
            static error => new AssignmentsResult(error));

    public override Task<LogEventsResult> LogEvents(IEnumerable<OXAEvent> events, Qid? user, string? clientIp) =>
        LogEvents(events, user, OXAEnvironment.Production, clientIp);

    /// <summary>
    /// Null events are filtered out before their members are read, in a lambda that Request runs
    /// after it has checked the sequence itself.
    /// </summary>
    public override Task<LogEventsResult> LogEvents(IEnumerable<OXAEvent> events, Qid? user, OXAEnvironment environment, string? clientIp) => Request(
        events,
        "events",
        "events",
        user,
        clientIp,
        () => new Dictionary<string, object?>
        {
            ["environment"] = ToText(environment),
            ["events"] = events
                .Where(static oxaEvent => Preconditions.NotNull(oxaEvent, "oxaEvent"))
                .Select(static oxaEvent => (object?)new Dictionary<string, object?>
                {
                    ["experiment"] = oxaEvent.Experiment,
                    ["type"] = oxaEvent.Type.ToString().ToLowerInvariant(),
                    ["eventPayload"] = oxaEvent.Payload,
                    ["attributes"] = oxaEvent.Attributes,
                })
                .ToList(),
        },
        static answer => new LogEventsResult(ReadByExperiment(answer, ReadLoggedEvent)),
        static error => new LogEventsResult(error));

    /// <summary>
    /// A number outside of the enum gives null, which goes into the body here as it is, while
    /// OxaAdminService throws on it.
    /// </summary>
    internal static string? ToText(OXAEnvironment environment) => Enum.IsDefined(environment) ? environment.ToString().ToLowerInvariant() : null;

    /// <summary>PathNotFound is PATH_NOT_FOUND.</summary>
    private static string ToCode(string name) => WordStart().Replace(name, "_$0").ToUpperInvariant();

    /// <summary>
    /// Matches each capital except one at the very start, so PathNotFound gets two underscores and
    /// none in front.
    /// </summary>
    [GeneratedRegex("(?<!^)[A-Z]")]
    private static partial Regex WordStart();

    /// <summary>
    /// Compares the code with each member's ToCode form, ignoring case. FirstOrDefault gives the
    /// enum's zero value when none matches, and IsDefined tells that from a match, so this relies
    /// on an enum without a member of value zero. An unmatched code becomes the given unknown
    /// error, with the code kept in the exception's text.
    /// </summary>
    private static ErrorInfo<TError> GetError<TError>(string code, string? message, TError unknown)
        where TError : struct, Enum
    {
        var error = Enum.GetValues<TError>().FirstOrDefault(e => ToCode(e.ToString()).Equals(code, StringComparison.OrdinalIgnoreCase));
        return Enum.IsDefined(error)
            ? new ErrorInfo<TError>(error, message)
            : new ErrorInfo<TError>(unknown, "Exception parsing error code.", null, new FormatException($"There is no {typeof(TError).Name} {code}."));
    }

    /// <summary>
    /// Elements that aren't JSON objects are skipped, and of two for the same experiment the later
    /// one stays. An empty list gives an empty dictionary, not null.
    /// </summary>
    private static Dictionary<string, TResult> ReadByExperiment<TResult>(
        IDictionary<string, object?> answer, Func<string, IDictionary<string, object?>, TResult> read)
        where TResult : Result
    {
        var results = new Dictionary<string, TResult>();
        foreach (var element in answer.GetObjectOrThrow<IList<object?>>("data").OfType<IDictionary<string, object?>>())
        {
            var experiment = element.GetStringOrThrow("experiment");
            var result = read(experiment, element);
            result.PreventUncheckedError();
            results[experiment] = result;
        }

        return results;
    }

    /// <summary>
    /// The variant is required only when there is no error object. Variables whose value isn't text
    /// are dropped: of a = "1" and b = 2 just a is kept.
    /// </summary>
    private static OXAAssignmentResult ReadAssignment(string experiment, IDictionary<string, object?> element) =>
        element.GetDictionary("error") is { } error
            ? new OXAAssignmentResult(GetError(error.GetStringOrThrow("code"), error.GetStringOrThrow("message"), AssignmentError.Unknown))
            : new OXAAssignmentResult(
                experiment,
                element.GetStringOrThrow("variant"),
                element.GetString("eventPayload"),
                element.GetDictionaryOrDefault("variables").Where(static v => v.Value is string).ToDictionary(static v => v.Key, static v => (string)v.Value!));

    /// <summary>
    /// The error is a bare code here, not an object with a message as for assignments, so null is
    /// passed for the message.
    /// </summary>
    private static Result<LogEventError> ReadLoggedEvent(string experiment, IDictionary<string, object?> element) =>
        element.GetBoolOrThrow("success")
            ? Result<LogEventError>.Success()
            : Result<LogEventError>.Error(GetError(element.GetStringOrThrow("error"), null, LogEventError.Unknown));

    private async Task<TResult> Request<TResult>(
        object? subject,
        string subjectName,
        string path,
        Qid? user,
        string? clientIp,
        Func<Dictionary<string, object?>> members,
        Func<Dictionary<string, object?>, TResult> parse,
        Func<ErrorInfo<OXAServiceError>, TResult> fail)
    {
        var checks = new MultiPreconditions();
        checks.NotNull(subject, subjectName);
        checks.HasUserOrInternalAuth(serviceClient, user);
        if (!checks.IsSuccessful)
        {
            // Ends before anything is sent, and hands the text of the failed checks to the caller
            // as an error result.
            return fail(new(OXAServiceError.InternalError, checks.ErrorMessage));
        }

        // The given user goes before the session's; with neither, qid is null.
        var body = new Dictionary<string, object?>
        {
            ["appId"] = settings.QuarnAppId,
            ["clientId"] = (int)DeviceInformation.Get().GetClientId(),
            ["debug"] = false,
            ["qid"] = (user ?? serviceClient.Session?.Qid)?.ToString(),
        };
        // Runs after the common members are in place, so a member of the same name would replace
        // one of them.
        foreach (var (key, value) in members())
        {
            body[key] = value;
        }

        if (!string.IsNullOrEmpty(clientIp))
        {
            body["client-ip"] = clientIp;
        }

        var result = await serviceClient.RequestJson($"optimize/v3/{path}", WebMethod.Post, body);
        // An extracted answer can still carry an error object, so that is looked for before parse,
        // which expects data and not an error.
        return result.ExtractResponse(
            serviceErrors,
            OXAServiceError.Unknown,
            OXAServiceError.ImplementationError,
            answer => answer.GetDictionary("error") is { } error
                ? fail(GetError(error.GetStringOrThrow("code"), error.GetStringOrThrow("message"), OXAServiceError.Unknown))
                : parse(answer),
            fail);
    }
}
