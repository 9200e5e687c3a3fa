/*
 * Turns each leaderboard call into an HTTP request, and its JSON answer into a result. The public
 * methods only choose the path, the body and a parser; writes pass through Write and pages through
 * GetPage, and both end in Request, as the other reads do. Request sends, unwraps "data" and runs
 * the parser. Parsers may throw on anything unexpected, since Request turns that into an error
 * result.
 */
using System.Globalization;
using Quarn.Core.JsonUtil;
using Quarn.Core.Net;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Leaderboards;

/// <summary>Asks the leaderboard service over HTTP.</summary>
public sealed partial class LeaderboardV2ServiceJson(ServiceClientBase serviceClient, ServicesSettings settings) : LeaderboardServiceBase
{
    /// <summary>
    /// An empty extra or tier is left out just like a null one, so "" can't be used to clear them.
    /// A score of 0 is sent, because Body drops only null and "".
    /// </summary>
    public override Task<Result<LeaderboardError>> SetScore(LeaderboardId leaderboard, long value, string? tier, string? extra, Pid? targetPid) =>
        Write(WebMethod.Put, leaderboard, targetPid, "", Body(("score", value), ("extra", extra), ("tier", tier)));

    /// <summary>
    /// Differs from SetScore by the method and by the names "incr" and "default_tier".
    /// </summary>
    public override Task<Result<LeaderboardError>> IncrementScore(
        LeaderboardId leaderboard, long value, string? defaultTier, string? extra, Pid? targetPid) =>
        Write(WebMethod.Post, leaderboard, targetPid, "", Body(("incr", value), ("extra", extra), ("default_tier", defaultTier)));

    /// <summary>
    /// An offset of 2 adds "/period_offset/2" after the player. 0 is sent too; only null leaves the
    /// segment out.
    /// </summary>
    public override Task<Result<LeaderboardError>> DeleteScore(LeaderboardId leaderboard, Pid? targetPid, long? periodOffset) =>
        Write(WebMethod.Delete, leaderboard, targetPid, periodOffset is null ? "" : $"/period_offset/{ToText(periodOffset)}", []);

    /// <summary>
    /// The ids travel in the body, hence a POST for a read. Flags are sent as true or not at all.
    /// The answer maps each player id to its score.
    /// </summary>
    public override Task<GetScoresFromListResult> GetScoresFromList(
        Pid[] playerIds, LeaderboardId leaderboard, bool extra, bool includeTier, int? periodOffset) =>
        Request(
            WebMethod.Post,
            $"leaderboard/{ToSegment(leaderboard)}/ids/get",
            Body(
                ("ids", playerIds?.Select(static id => (object?)id.ToString()).ToList()),
                ("extra", extra ? true : null),
                ("include_tier", includeTier ? true : null),
                ("period_offset", periodOffset is null ? null : ToText(periodOffset))),
            data => new GetScoresFromListResult(
            [
                .. data.GetDictionaryOrThrow(leaderboard.ToString()).Select(player =>
                {
                    // A value of another type makes the cast throw, so one malformed player fails
                    // the whole list. The list is filled inside the parser, where Request still
                    // catches this.
                    var score = (IDictionary<string, object?>)player.Value!;
                    return new GetScoresFromListResult.Entry(
                        new Pid(player.Key), leaderboard, score.GetLongOrThrow("score"), Asked(score, "extra", extra), Asked(score, "tier", includeTier), periodOffset);
                }),
            ]),
            static error => new GetScoresFromListResult(error));

    /// <summary>
    /// The answer maps each leaderboard to a list of scores, which are flattened into one list: two
    /// leaderboards with three periods each give six entries.
    /// </summary>
    public override Task<GetPlayerDataResult> GetPlayerData(Pid playerId, bool extra, bool allPeriods, bool withRank, bool details) => Request(
        WebMethod.Get,
        $"id/{playerId}" + Query(("extra", Flag(extra)), ("all_periods", Flag(allPeriods)), ("with_rank", Flag(withRank)), ("details", Flag(details))),
        null,
        data => new GetPlayerDataResult(
        [
            .. data.GetDictionaryOrThrow(playerId.ToString()).SelectMany(leaderboard => ((IList<object?>)leaderboard.Value!).Select(element =>
            {
                var score = (IDictionary<string, object?>)element!;
                return new GetPlayerDataResult.Entry(
                    playerId,
                    new LeaderboardId(leaderboard.Key),
                    score.GetLongOrThrow("score"),
                    score.GetLongOrThrow("period_offset"),
                    withRank ? score.GetLongOrThrow("rank") : null,
                    Asked(score, "tier", details),
                    Asked(score, "bucket", details),
                    Asked(score, "extra", extra));
            })),
        ]),
        static error => new GetPlayerDataResult(error));

    /// <summary>
    /// The entries lie directly under the leaderboard's name, and each is given the tier that the
    /// caller passed.
    /// </summary>
    public override Task<GetLeaderboardDataResult> GetLeaderboardData(
        LeaderboardId leaderboard, long? rank, int before, int after, string? tier, bool cardinality, bool extra, int? periodOffset, bool details) =>
        GetPage(
            leaderboard,
            $"leaderboard/{ToSegment(leaderboard)}" + PageQuery(rank, before, after, tier, cardinality, extra, periodOffset, details),
            data => data.GetListOrThrow<IDictionary<string, object?>>(leaderboard.ToString()),
            _ => tier,
            extra,
            periodOffset);

    /// <summary>
    /// The entries lie one level deeper than in GetLeaderboardData, under the leaderboard and then
    /// the player. As no tier can be passed, it is taken from the metadata.
    /// </summary>
    public override Task<GetLeaderboardDataResult> GetLeaderboardDataForPlayerId(
        LeaderboardId leaderboard, Pid playerId, long? rank, int before, int after, bool cardinality, bool extra, int? periodOffset, bool details) =>
        GetPage(
            leaderboard,
            $"leaderboard/{ToSegment(leaderboard)}/id/{playerId}" + PageQuery(rank, before, after, null, cardinality, extra, periodOffset, details),
            data => data.GetDictionaryOrThrow(leaderboard.ToString()).GetListOrThrow<IDictionary<string, object?>>(playerId.ToString()),
            static metadata => metadata?.Tier,
            extra,
            periodOffset);

    /// <summary>
    /// The invariant culture keeps the device's language out of the request. Null becomes "", which
    /// Query leaves out.
    /// </summary>
    private static string ToText(long? value) => value?.ToString(CultureInfo.InvariantCulture) ?? "";

    /// <summary>
    /// Escaped so that a name such as "a/b" stays one segment, "a%2Fb". Lookups in the answer use
    /// the plain name instead.
    /// </summary>
    private static string ToSegment(LeaderboardId leaderboard) => Uri.EscapeDataString(leaderboard.ToString());

    /// <summary>A text that the caller asked for must be there.</summary>
    private static string? Asked(IDictionary<string, object?> entry, string key, bool isAsked) => isAsked ? entry.GetStringOrThrow(key) : null;

    /// <summary>Without the members that have no value.</summary>
    private static Dictionary<string, object?> Body(params (string Key, object? Value)[] members) =>
        members.Where(static m => m.Value is not (null or "")).ToDictionary(static m => m.Key, static m => m.Value);

    /// <summary>
    /// False becomes null, so that Query leaves the argument out.
    /// </summary>
    private static string? Flag(bool value) => value ? bool.TrueString : null;

    /// <summary>
    /// The index is counted after the filter, so the first argument that remains gets the "?". With
    /// only before and after set to 5, this gives "?before=5&amp;after=5"; with nothing left, "".
    /// </summary>
    private static string Query(params (string Key, string? Value)[] arguments) => string.Concat(arguments
        .Where(static a => !string.IsNullOrEmpty(a.Value))
        .Select(static (a, i) => $"{(i == 0 ? '?' : '&')}{Uri.EscapeDataString(a.Key)}={Uri.EscapeDataString(a.Value!)}"));

    /// <summary>
    /// A negative before or after means "not given", as an int can't be null.
    /// </summary>
    private static string PageQuery(long? rank, int before, int after, string? tier, bool cardinality, bool extra, int? periodOffset, bool details) => Query(
        ("rank", ToText(rank)),
        ("before", before >= 0 ? ToText(before) : null),
        ("after", after >= 0 ? ToText(after) : null),
        ("tier", tier),
        ("card", Flag(cardinality)),
        ("extra", Flag(extra)),
        ("period_offset", ToText(periodOffset)),
        ("details", Flag(details)));

    /// <summary>
    /// Shared by the three writes. The rest is appended to the path as it is, so it must be empty
    /// or start with a slash.
    /// </summary>
    private Task<Result<LeaderboardError>> Write(
        WebMethod method, LeaderboardId leaderboard, Pid? targetPid, string rest, Dictionary<string, object?> body)
    {
        // The target comes first, then the signed-in player, and without a session the default
        // Pid. The text is kept because both the path and the check of the answer need it.
        var player = (targetPid ?? serviceClient.Session?.PlayerId ?? default).ToString();
        return Request(
            method,
            $"leaderboard/{ToSegment(leaderboard)}/id/{player}{rest}",
            body,
            data =>
            {
                // Called only for its exception: an answer that doesn't name the leaderboard and
                // the player counts as a failure.
                data.GetDictionaryOrThrow(leaderboard.ToString()).GetObjectOrThrow<object>(player);
                return Result<LeaderboardError>.Success();
            },
            Result<LeaderboardError>.Error);
    }

    /// <summary>
    /// The two kinds of page differ in where the entries lie and where the tier comes from, so the
    /// callers pass both as functions.
    /// </summary>
    private Task<GetLeaderboardDataResult> GetPage(
        LeaderboardId leaderboard,
        string path,
        Func<IDictionary<string, object?>, List<IDictionary<string, object?>>> entriesOf,
        Func<LeaderboardMetadata?, string?> tierOf,
        bool extra,
        int? periodOffset) =>
        Request(
            WebMethod.Get,
            path,
            null,
            data =>
            {
                // Read before the entries, since tierOf may need it. It may be null.
                var metadata = ReadMetadata(data, leaderboard);
                return new GetLeaderboardDataResult(
                    [
                        .. entriesOf(data).Select(entry => new GetLeaderboardDataResult.Entry(
                            leaderboard,
                            new Pid(entry.GetStringOrThrow("id")),
                            entry.GetLongOrThrow("rank"),
                            entry.GetLongOrThrow("score"),
                            Asked(entry, "extra", extra),
                            tierOf(metadata),
                            periodOffset)),
                    ],
                    metadata);
            },
            static error => new GetLeaderboardDataResult(error));

    /// <summary>
    /// The path must come without a leading slash. Parse runs only after a successful request, fail
    /// in each other case that is handled here.
    /// </summary>
    private async Task<TResult> Request<TResult>(
        WebMethod method,
        string path,
        Dictionary<string, object?>? body,
        Func<IDictionary<string, object?>, TResult> parse,
        Func<ErrorInfo<LeaderboardError>, TResult> fail)
    {
        // Lies outside the try: an exception from the client itself reaches whoever awaits the
        // task.
        var result = await serviceClient.RequestJson($"/leaderboards/v2/app/{settings.QuarnAppId}/{path}", method, body);
        if (!result.IsSuccessful)
        {
            return fail(ReadError(result));
        }

        Log<LeaderboardV2ServiceJson>.Trace("Leaderboard response data: {0}", new JsonToStringWrapper(result.ResponseValue));
        try
        {
            return parse(result.ResponseValue.GetDictionaryOrThrow("data"));
        }
        catch (Exception exception)
        {
            // Catches whatever the parser throws, such as a missing key or a wrong type, and keeps
            // the exception in the error.
            return fail(new(LeaderboardError.Unknown, "Unexpected JSON response.", null, exception));
        }
    }

    /// <summary>
    /// Without a response or without an error code there is nothing to map, so both become
    /// InternalError and keep the client's own ErrorInfo.
    /// </summary>
    private static ErrorInfo<LeaderboardError> ReadError(ServiceClientResult<Dictionary<string, object?>> result)
    {
        if (result.Response is not { } response)
        {
            return new(LeaderboardError.InternalError, "Service returned empty response", result.ErrorInfo);
        }

        if (response.GetHeader("ERROR-CODE") is not { } text)
        {
            return new(LeaderboardError.InternalError, "Service reported an error.", result.ErrorInfo);
        }

        // The header's code is negated to get the enum value: "7" is looked up as -7. Text that
        // isn't a number, or a value that the enum doesn't define, ends as Unknown.
        var error = int.TryParse(text, CultureInfo.InvariantCulture, out var code) ? (LeaderboardError)(-code) : LeaderboardError.Unknown;
        return new(
            Enum.IsDefined(error) ? error : LeaderboardError.Unknown,
            $"{response.GetHeader("ERROR-CATEGORY")} - {response.GetHeader("ERROR-MESSAGE")}");
    }
}
