/*
 * Builds the web requests for a player across guilds: the start of a session, guild ids, join
 * requests, invitations, currencies and free data. The constructor's serviceClient and the two
 * constants are shared with the operations on guilds and members. Most calls pass through Ask or
 * Tell, and refused arguments end in Refuse. PlayerRequestGuild alone sends and reads its reply by
 * hand, because there the success code is itself the result.
 */
using Quarn.Core.ErrorHandling;
using Quarn.Core.JsonUtil;
using Quarn.Core.Net;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Guilds;

/// <summary>Asks the guild service over HTTP. What fails a check is never sent. Here are the operations on players.</summary>
public partial class GuildsService(ServiceClientBase serviceClient) : GuildsServiceBase
{
    /// <summary>
    /// Body of the writes that have nothing to say beyond their path. Reads pass null instead.
    /// </summary>
    private const string EmptyPayload = "{}";
    /// <summary>
    /// Content type for GuildMetaPatch, whose body is a list of operations and not a plain object.
    /// </summary>
    private const string Patch = "application/json-patch+json";

    public override Task<Result<GuildSessionStart?, GuildError>> PlayerStart(Pid playerId) =>
        Ask(WebMethod.Get, $"player/{playerId}/start", null, GuildSessionStart.Parse);

    public override Task<Result<GuildPlayerBlob?, GuildError>> PlayerGet(Pid playerId, bool addPresence = false) =>
        Ask(WebMethod.Get, $"player/{playerId}{Additions(addPresence)}", null, GuildPlayerBlob.Parse);

    /// <summary>
    /// One POST for many players. The dictionary is keyed by the player id inside each blob of the
    /// reply, so a requested id need not have an entry.
    /// </summary>
    public override Task<Result<IReadOnlyDictionary<Pid, GuildPlayerBlob>, GuildError>> PlayerGet(IEnumerable<Pid> playerIds, bool addPresence = false) =>
        Ask(
            WebMethod.Post,
            $"batch/player{Additions(addPresence)}",
            ToArray(playerIds),
            static reader => Index(ReadList(reader, "players", GuildPlayerBlob.Parse), static blob => blob.PlayerId, static blob => blob));

    /// <summary>
    /// Only the "guildId" member of the reply is read, as text, and wrapped into a GuildId.
    /// </summary>
    public override Task<Result<GuildId, GuildError>> PlayerGuildId(Pid playerId) =>
        Ask(WebMethod.Get, $"player/{playerId}/guildid", null, static reader => new GuildId(ReadMember(reader, "guildId", GuildValues.Text)));

    /// <summary>
    /// Null must be tested before emptiness, and each case has its own message. Both tests pass
    /// before ToArray runs, so the body has at least one id.
    /// </summary>
    public override Task<Result<IReadOnlyDictionary<Pid, IReadOnlyList<GuildId>>, GuildError>> GetGuildIds(IEnumerable<Pid>? playerIds) =>
        !Preconditions.NotNull(playerIds, "playerIds cannot be null")
            ? Refuse<IReadOnlyDictionary<Pid, IReadOnlyList<GuildId>>>("playerIds cannot be null")
        : !Preconditions.False(playerIds.IsEmpty(), "playerIds cannot be empty")
            ? Refuse<IReadOnlyDictionary<Pid, IReadOnlyList<GuildId>>>("playerIds cannot be empty")
        : Ask(WebMethod.Post, "batch/player/guildIds", ToArray(playerIds!), ReadGuildIds);

    /// <summary>
    /// A join request can succeed in more than one way, so the caller gets a
    /// RequestJoinGuildResponseCode and not just success.
    /// </summary>
    public override Task<Result<RequestJoinGuildResponseCode, GuildError>> PlayerRequestGuild(
        Pid playerId, GuildId guildId, string? initiatorPlayerId = null)
    {
        // Ask and Tell are given the initiator as an argument, but Send is not, so it has to be
        // introduced here, before the request goes out.
        Introduce(initiatorPlayerId);
        // The error table and the two fallback errors serve failed replies. The function at the
        // end reads a successful one.
        return Send(WebMethod.Put, $"guild/{guildId}/request/player/{playerId}", EmptyPayload)
            .ExtractResponse(GuildsUtil.GuildErrors, GuildError.Unknown, GuildError.Internal, static answer =>
            {
                var response = GuildsUtil.ParseSuccess(answer);
                // A dictionary lookup throws on a null key, so a missing code is looked up as "".
                // A code outside the table throws with code and message joined by a dash, so that
                // an unexpected success is not passed off as a known one.
                return GuildsUtil.GuildSuccessCodes.TryGetValue(response.Code ?? "", out var code)
                    ? code
                    : throw new InvalidOperationException($"{response.Code}-{response.Message}");
            });
    }

    public override Task<Result<GuildError>> PlayerRequestGuildCancel(Pid playerId, GuildId guildId, string? initiatorPlayerId = null) =>
        Tell(WebMethod.Delete, $"guild/{guildId}/request/player/{playerId}", EmptyPayload, initiatorPlayerId);

    public override Task<Result<IReadOnlyList<GuildId>?, GuildError>> PlayerRequestsSent(Pid playerId) =>
        Ask<IReadOnlyList<GuildId>?>(WebMethod.Get, $"player/{playerId}/request", null, GuildsUtil.ParseGuildIds);

    public override Task<Result<IReadOnlyList<GuildId>?, GuildError>> PlayerInvitesRecieved(Pid playerId) =>
        Ask<IReadOnlyList<GuildId>?>(WebMethod.Get, $"player/{playerId}/invite", null, GuildsUtil.ParseGuildIds);

    /// <summary>
    /// The same path that GuildInvitePlayer and GuildInvitePlayerCancel use, here with POST. The
    /// body from ToAction carries the answer.
    /// </summary>
    public override Task<Result<GuildError>> PlayerInviteRespond(Pid playerId, GuildId guildId, bool accept, string? initiatorPlayerId = null) =>
        Tell(WebMethod.Post, $"player/{playerId}/invite/guild/{guildId}", ToAction(accept), initiatorPlayerId);

    public override Task<Result<IReadOnlyDictionary<string, int>?, GuildError>> PlayerCurrenciesGet(
        Pid playerId, IEnumerable<string>? currencies = null) =>
        Ask(WebMethod.Get, $"player/{playerId}/currencies{Names(currencies)}", null, GuildsUtil.ParseIntReadOnlyDictionary);

    public override Task<Result<GuildPlayerBlob?, GuildError>> PlayerCurrenciesUpdate(
        Pid playerId, IDictionary<string, int> currencyValues, string? initiatorPlayerId = null) =>
        Ask(WebMethod.Put, $"player/{playerId}/currencies", Json.Serialize(currencyValues), GuildPlayerBlob.Parse, initiatorPlayerId);

    /// <summary>
    /// Refused for null or no names, although the matching read takes both.
    /// </summary>
    public override Task<Result<GuildPlayerBlob?, GuildError>> PlayerCurrenciesDelete(
        Pid playerId, IEnumerable<string>? currencies, string? initiatorPlayerId = null) => HasAny(currencies, "currencies")
        ? Ask(WebMethod.Delete, $"player/{playerId}/currencies{Names(currencies)}", EmptyPayload, GuildPlayerBlob.Parse, initiatorPlayerId)
        : Refuse<GuildPlayerBlob?>("currencies cannot be null or empty");

    /// <summary>
    /// ToArray runs only after HasAny has ruled out null, and it produces the body. The answer is
    /// the player's blob.
    /// </summary>
    public override Task<Result<GuildPlayerBlob?, GuildError>> PlayerCurrenciesTransaction(
        Pid playerId, IEnumerable<GuildCurrencyTransaction>? transactions, string? initiatorPlayerId = null) => HasAny(transactions, "transactions")
        ? Ask(WebMethod.Post, $"player/{playerId}/currencies/transaction", ToArray(transactions!), GuildPlayerBlob.Parse, initiatorPlayerId)
        : Refuse<GuildPlayerBlob?>("transactions cannot be null or empty");

    public override Task<Result<IReadOnlyDictionary<string, object?>?, GuildError>> PlayerMetaGet(Pid playerId, IEnumerable<string>? metaNames = null) =>
        Ask(WebMethod.Get, $"player/{playerId}/meta{Names(metaNames)}", null, GuildsUtil.ParseReadOnlyDictionary);

    public override Task<Result<GuildPlayerBlob?, GuildError>> PlayerMetaUpdate(
        Pid playerId, IDictionary<string, object?> metas, string? initiatorPlayerId = null) =>
        Ask(WebMethod.Put, $"player/{playerId}/meta", Json.Serialize(metas), GuildPlayerBlob.Parse, initiatorPlayerId);

    /// <summary>
    /// The entries to remove are named in the path, so the check for at least one name comes before
    /// the path is built.
    /// </summary>
    public override Task<Result<GuildPlayerBlob?, GuildError>> PlayerMetaDelete(
        Pid playerId, IEnumerable<string>? metaNames, string? initiatorPlayerId = null) => HasAny(metaNames, "metaNames")
        ? Ask(WebMethod.Delete, $"player/{playerId}/meta{Names(metaNames)}", EmptyPayload, GuildPlayerBlob.Parse, initiatorPlayerId)
        : Refuse<GuildPlayerBlob?>("metaNames cannot be null or empty");
}
