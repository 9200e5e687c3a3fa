using System.Globalization;
using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Guilds;

/// <summary>The guild service's own words, and the envelope of its answers.</summary>
public static class GuildsUtil
{
    /// <summary>Looked for in the headers of an answer, in this order.</summary>
    public static readonly IReadOnlyDictionary<string, GuildError> GuildErrors = new Dictionary<string, GuildError>
    {
        ["EXCEPTION"] = GuildError.Exception,
        ["APPLICATION_NOT_FOUND"] = GuildError.ApplicationNotFound,
        ["PLAYER_NOT_FOUND"] = GuildError.PlayerNotFound,
        ["GUILD_IS_INACTIVE"] = GuildError.GuildIsInactive,
        ["GUILD_NOT_FOUND"] = GuildError.GuildNotFound,
        ["PLAYER_IN_ANOTHER_GUILD"] = GuildError.PlayerInAnotherGuild,
        ["PERMISSION_DENIED"] = GuildError.PermissionDenied,
        ["INVALID_AUTH_ROLES_MISMATCH"] = GuildError.InvalidAuthRolesMismatch,
        ["INVALID_PARAMETERS"] = GuildError.InvalidParameters,
        ["GUILD_NAME_IN_USE"] = GuildError.GuildNameInUse,
        ["PLAYER_WAS_NOT_REQUESTED"] = GuildError.PlayerWasNotRequested,
        ["PLAYER_WAS_NOT_INVITED"] = GuildError.PlayerWasNotInvited,
        ["PLAYER_NOT_IN_GUILD"] = GuildError.PlayerNotInGuild,
        ["GUILD_INVALID_ROLE"] = GuildError.GuildInvalidRole,
        ["PLAYER_ALREADY_IN_GUILD"] = GuildError.PlayerAlreadyInGuild,
        ["GUILD_MEMBER_NOT_FOUND"] = GuildError.GuildMemberNotFound,
        ["PLAYER_WAS_BANNED"] = GuildError.PlayerWasBanned,
        ["PLAYER_IS_NOT_BANNED"] = GuildError.PlayerIsNotBanned,
        ["INVALID_ARGUEMENT"] = GuildError.InvalidArgument,
        ["GUILD_IS_FULL"] = GuildError.GuildIsFull,
        ["VALUE_TEST_FAILURE"] = GuildError.ValueTestError,
        ["PLAYER_ALREADY_INVITED"] = GuildError.PlayerAlreadyInvited,
        ["PLAYER_ALREADY_REQUESTED"] = GuildError.PlayerAlreadyRequested,
        ["GUILD_DOES_NOT_ACCEPT_REQUEST_TO_JOIN"] = GuildError.GuildDoesNotAcceptRequestToJoin,
        ["GUILD_MEMBER_EXISTS"] = GuildError.GuildMemberExists,
    };

    public static readonly IReadOnlyDictionary<string, RequestJoinGuildResponseCode> GuildSuccessCodes =
        new Dictionary<string, RequestJoinGuildResponseCode>
        {
            ["REQUEST_JOIN_CLOSED_GUILD_CREATED"] = RequestJoinGuildResponseCode.RequestJoinClosedGuildCreated,
            ["REQUEST_JOIN_OPEN_GUILD_CREATED"] = RequestJoinGuildResponseCode.RequestJoinOpenGuildCreated,
            ["REQUEST_JOIN_INVITE_ACCEPT_SUCCEEDED"] = RequestJoinGuildResponseCode.RequestJoinInviteAcceptSucceeded,
        };

    public static readonly IReadOnlyDictionary<string, GuildInviteStatus> GuildInviteStatuses =
        Enum.GetValues<GuildInviteStatus>().ToDictionary(ToGuildService);

    public static readonly IReadOnlyDictionary<string, GuildPresenceStatus> GuildPresenceStatuses =
        Enum.GetValues<GuildPresenceStatus>().ToDictionary(ToGuildService);

    public static readonly IReadOnlyDictionary<string, GuildRole> GuildRoles =
        Enum.GetValues<GuildRole>().Where(static role => role != GuildRole.None).ToDictionary(ToGuildService);

    public static string ToGuildService(GuildInviteStatus status) => status.ToString().ToUpperInvariant();

    public static string ToGuildService(GuildPresenceStatus status) => status.ToString().ToLowerInvariant();

    public static string ToGuildService(GuildRole role) => role.ToString().ToUpperInvariant();

    public static string ToGuildService(GuildResultFormat format) => format.ToString().ToUpperInvariant();

    public static string ToGuildService(GuildFieldSort sort) => sort == GuildFieldSort.Ascending ? "ASC" : "DESC";

    /// <summary>The names of the single roles.</summary>
    public static IEnumerable<string> ToGuildServiceFlags(GuildRole roles) => EnumUtils.GetFlags(roles).Select(ToGuildService);

    /// <summary>Null for JSON null.</summary>
    public static IReadOnlyDictionary<string, int>? ParseIntReadOnlyDictionary(JsonReader reader) =>
        ServiceUtils.ParseReadOnlyDictionary(reader, GuildValues.Int);

    /// <inheritdoc cref="ParseIntReadOnlyDictionary"/>
    public static IReadOnlyDictionary<string, object?>? ParseReadOnlyDictionary(JsonReader reader) => reader.ReadDictionary()?.AsReadOnly();

    internal static (GuildRole Known, IReadOnlyList<string>? All) ParseRoles(JsonReader reader)
    {
        var names = GuildValues.List(reader, static r => r.ReadString()?.ToString())?.OfType<string>().ToList();
        return ((names ?? []).Aggregate(GuildRole.None, static (roles, name) => roles | GuildRoles.GetValueOrDefault(name)), names);
    }

    internal static List<string>? WriteRoles(GuildRole roles) => roles == GuildRole.None ? null : [.. ToGuildServiceFlags(roles)];

    /// <summary>Null for anything that is no list.</summary>
    internal static List<Pid>? ParsePids(JsonReader reader) => GuildValues.List(reader, static r => new Pid(GuildValues.Text(r)));

    /// <inheritdoc cref="ParsePids"/>
    internal static List<GuildId>? ParseGuildIds(JsonReader reader) => GuildValues.List(reader, static r => new GuildId(GuildValues.Text(r)));

    /// <summary>An id stands in a text.</summary>
    internal static long ParseNumber(JsonReader reader) => long.Parse(GuildValues.Text(reader), CultureInfo.InvariantCulture);

    internal static string? NullIfEmpty(string? text) => string.IsNullOrEmpty(text) ? null : text;

    /// <summary>What the service has put around its answer. Throws where that is no success.</summary>
    internal static GuildResponse ParseSuccess(string? answer)
    {
        var response = GuildResponse.Parse(answer);
        return response.Status == "success" ? response : throw new InvalidOperationException($"{response.Code} - {response.Message}");
    }
}

/// <param name="Data">Stands before the answer itself; null without one.</param>
public readonly record struct GuildResponse(string? Status, string? Code, string? Message, JsonReader? Data)
{
    public static GuildResponse Parse(string? text)
    {
        const string Problem = "Unable to parse guild response json. ";
        if (text is null || new JsonReader(text) is not { } reader || reader.Peek() != JsonToken.ObjectBegin || !reader.ReadObjectStart())
        {
            return new GuildResponse("fail", "EXCEPTION", Problem + (text is null ? "Null string." : "Not object."), new JsonReader("null"));
        }

        var response = default(GuildResponse);
        while (reader.ReadKey() is { } key)
        {
            switch (key.ToString())
            {
                case "status":
                    response = response with { Status = reader.ReadString()?.ToString() };
                    break;
                case "code":
                    response = response with { Code = reader.ReadString()?.ToString() };
                    break;
                case "message":
                    response = response with { Message = reader.ReadString()?.ToString() };
                    break;
                case "data":
                    response = response with { Data = new JsonReader(reader) };
                    reader.IgnoreObject();
                    break;
                default:
                    Log<GuildsService>.Info("Unknown key '{0}' in parsing GuildResponse with value '{1}'", key, reader.ReadObject());
                    break;
            }
        }

        return response;
    }
}
