/*
 * Sets out what callers can ask of the guild service, apart from how it is asked; GuildsService
 * carries it out with web requests. The operations come in three groups by whose data they touch:
 * a player's, a guild's, or those of a player within one guild. Operations without an answer
 * return Result<GuildError>, and the others add a value type. Where that type is nullable, a null
 * value has to be handled apart from an error. Optional parameters have their defaults both here
 * and in the overrides, and the compiler takes them from the type the caller uses, so the two must
 * be kept equal.
 */
using Quarn.Core.JsonUtil;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Guilds;

/// <summary>
/// Groups of players: their attributes, currencies and free data, and those of players and members in them. Failures are results. The game
/// itself has no guilds.
/// </summary>
/// <remarks>
/// A server names the initiator, for whom it acts; a player's own client leaves the name out. Without names, all currencies or data are meant.
/// </remarks>
public abstract class GuildsServiceBase
{
    public abstract Task<Result<GuildSessionStart?, GuildError>> PlayerStart(Pid playerId);

    /// <summary>
    /// With addPresence the service is also asked for presence data; by default it is not.
    /// </summary>
    public abstract Task<Result<GuildPlayerBlob?, GuildError>> PlayerGet(Pid playerId, bool addPresence = false);

    /// <summary>
    /// The result is keyed by the players in the reply. Do not index it with a requested id without
    /// checking for the key.
    /// </summary>
    public abstract Task<Result<IReadOnlyDictionary<Pid, GuildPlayerBlob>, GuildError>> PlayerGet(IEnumerable<Pid> playerIds, bool addPresence = false);

    /// <summary>
    /// Gives one id, while GetGuildIds allows a list of guilds for each player.
    /// </summary>
    public abstract Task<Result<GuildId, GuildError>> PlayerGuildId(Pid playerId);

    /// <summary>
    /// Null and an empty sequence are both errors, each with its own message, and nothing is sent
    /// for them.
    /// </summary>
    public abstract Task<Result<IReadOnlyDictionary<Pid, IReadOnlyList<GuildId>>, GuildError>> GetGuildIds(IEnumerable<Pid>? playerIds);

    /// <summary>
    /// The code in a successful result tells which kind of success it was, so callers should look
    /// at it and not only at the absence of an error.
    /// </summary>
    public abstract Task<Result<RequestJoinGuildResponseCode, GuildError>> PlayerRequestGuild(Pid playerId, GuildId guildId, string? initiatorPlayerId = null);

    /// <summary>
    /// Withdraws what PlayerRequestGuild asked for; both address the same pair of guild and player.
    /// </summary>
    public abstract Task<Result<GuildError>> PlayerRequestGuildCancel(Pid playerId, GuildId guildId, string? initiatorPlayerId = null);

    /// <summary>
    /// Guilds the player has asked to join. The guild's view of such requests comes from
    /// GuildRequestsReceived.
    /// </summary>
    public abstract Task<Result<IReadOnlyList<GuildId>?, GuildError>> PlayerRequestsSent(Pid playerId);

    /// <summary>
    /// Guilds that have invited the player. Answer one of them with PlayerInviteRespond.
    /// </summary>
    public abstract Task<Result<IReadOnlyList<GuildId>?, GuildError>> PlayerInvitesRecieved(Pid playerId);

    /// <summary>
    /// One call for both answers: true accepts the invitation and false turns it down.
    /// </summary>
    public abstract Task<Result<GuildError>> PlayerInviteRespond(Pid playerId, GuildId guildId, bool accept, string? initiatorPlayerId = null);

    /// <summary>
    /// Maps currency names to whole amounts. These belong to the player as such and not to a
    /// membership; for those use MemberCurrenciesGet.
    /// </summary>
    public abstract Task<Result<IReadOnlyDictionary<string, int>?, GuildError>> PlayerCurrenciesGet(Pid playerId, IEnumerable<string>? currencies = null);

    public abstract Task<Result<GuildPlayerBlob?, GuildError>> PlayerCurrenciesUpdate(
        Pid playerId, IDictionary<string, int> currencyValues, string? initiatorPlayerId = null);

    /// <summary>
    /// The names may be null by type only so that null can be answered with an error; at least one
    /// is needed.
    /// </summary>
    public abstract Task<Result<GuildPlayerBlob?, GuildError>> PlayerCurrenciesDelete(
        Pid playerId, IEnumerable<string>? currencies, string? initiatorPlayerId = null);

    /// <summary>
    /// Needs at least one transaction. All are sent together in a single request.
    /// </summary>
    public abstract Task<Result<GuildPlayerBlob?, GuildError>> PlayerCurrenciesTransaction(
        Pid playerId, IEnumerable<GuildCurrencyTransaction>? transactions, string? initiatorPlayerId = null);

    public abstract Task<Result<IReadOnlyDictionary<string, object?>?, GuildError>> PlayerMetaGet(Pid playerId, IEnumerable<string>? metaNames = null);

    /// <summary>
    /// Values can be of any type that serializes to JSON, null included.
    /// </summary>
    public abstract Task<Result<GuildPlayerBlob?, GuildError>> PlayerMetaUpdate(
        Pid playerId, IDictionary<string, object?> metas, string? initiatorPlayerId = null);

    public abstract Task<Result<GuildPlayerBlob?, GuildError>> PlayerMetaDelete(Pid playerId, IEnumerable<string>? metaNames, string? initiatorPlayerId = null);

    /// <summary>
    /// Returns only the new guild's id; call GuildGet for the rest. Null parameters give an error
    /// result and no exception.
    /// </summary>
    public abstract Task<Result<GuildId, GuildError>> GuildCreate(GuildCreateParameters? parameters, string? initiatorPlayerId = null);

    public abstract Task<Result<GuildBlob?, GuildError>> GuildGet(GuildId guildId);

    public abstract Task<Result<GuildBlobFull?, GuildError>> GuildGetFull(GuildId guildId, bool addPresence = false, bool addMemberMeta = false);

    /// <summary>
    /// The batch form of the method above, with the same two flags applied to the whole batch.
    /// </summary>
    public abstract Task<Result<IReadOnlyDictionary<GuildId, GuildBlobFull>, GuildError>> GuildGetFull(
        IEnumerable<GuildId> guildIds, bool addPresence = false, bool addMemberMeta = false);

    public abstract Task<Result<GuildError>> GuildDelete(GuildId guildId, string? initiatorPlayerId = null);

    /// <summary>
    /// Changes attributes and locales together from one parameter object. GuildAttributesUpdate
    /// takes them as separate arguments.
    /// </summary>
    public abstract Task<Result<GuildBlob?, GuildError>> GuildUpdate(
        GuildId guildId, GuildUpdateParameters? updateParameters, string? initiatorPlayerId = null);

    /// <summary>
    /// A call with only a guild id binds to this overload, since the string one requires its roles.
    /// The default of None asks for members of any role.
    /// </summary>
    public abstract Task<Result<IReadOnlyList<GuildMemberView>?, GuildError>> GuildMembers(
        GuildId guildId, GuildRole roles = GuildRole.None, bool addPresence = false, bool addMemberMeta = false);

    /// <summary>
    /// Takes roles by name. Null or no names means no filter, and not an empty answer.
    /// </summary>
    public abstract Task<Result<IReadOnlyList<GuildMemberView>?, GuildError>> GuildMembers(
        GuildId guildId, IEnumerable<string>? roles, bool addPresence = false, bool addMemberMeta = false);

    /// <summary>
    /// The list for a guild may be null even when its key is present.
    /// </summary>
    public abstract Task<Result<IReadOnlyDictionary<GuildId, IReadOnlyList<GuildMemberView>?>, GuildError>> GuildMembers(IEnumerable<GuildId> guildIds);

    /// <summary>
    /// The counterpart is GuildInvitePlayerCancel. The player answers through PlayerInviteRespond.
    /// </summary>
    public abstract Task<Result<GuildError>> GuildInvitePlayer(GuildId guildId, Pid playerId, string? initiatorPlayerId = null);

    public abstract Task<Result<GuildError>> GuildInvitePlayerCancel(GuildId guildId, Pid playerId, string? initiatorPlayerId = null);

    public abstract Task<Result<IReadOnlyList<Pid>?, GuildError>> GuildInvitesSent(GuildId guildId);

    public abstract Task<Result<IReadOnlyList<Pid>?, GuildError>> GuildRequestsReceived(GuildId guildId);

    /// <summary>The same under an older name.</summary>
    public Task<Result<IReadOnlyList<Pid>?, GuildError>> GuildRequestsRecieved(GuildId guildId) => GuildRequestsReceived(guildId);

    /// <summary>
    /// Answers a request made through PlayerRequestGuild: true lets the player in and false
    /// declines.
    /// </summary>
    public abstract Task<Result<GuildError>> GuildRequestRespond(GuildId guildId, Pid playerId, bool accept, string? initiatorPlayerId = null);

    public abstract Task<Result<GuildAttributes?, GuildError>> GuildAttributesGet(GuildId guildId);

    /// <summary>
    /// Its names have no default, so a call with the guild id alone goes to the typed overload
    /// above. Null is an error here, not a request for all attributes.
    /// </summary>
    public abstract Task<Result<IReadOnlyDictionary<string, object?>?, GuildError>> GuildAttributesGet(GuildId guildId, IEnumerable<string>? attributes);

    /// <summary>
    /// Takes free names and values, where the overload below takes a typed object. Both send the
    /// same kind of request.
    /// </summary>
    public abstract Task<Result<GuildBlob?, GuildError>> GuildAttributesUpdate(
        GuildId guildId, IDictionary<string, object?> attributeValues, string[]? locales = null, string? initiatorPlayerId = null);

    public abstract Task<Result<GuildBlob?, GuildError>> GuildAttributesUpdate(
        GuildId guildId, GuildAttributesUpdateParameters attributeValues, string[]? locales = null, string? initiatorPlayerId = null);

    public abstract Task<Result<IReadOnlyDictionary<string, int>?, GuildError>> GuildCurrenciesGet(GuildId guildId, IEnumerable<string>? currencies = null);

    public abstract Task<Result<GuildBlob?, GuildError>> GuildCurrenciesUpdate(
        GuildId guildId, IDictionary<string, int> currencyValues, string? initiatorPlayerId = null);

    /// <summary>
    /// Unlike the transaction methods for players and members, this gives back a list of results
    /// and not a blob. Null or no transactions are refused.
    /// </summary>
    public abstract Task<Result<IReadOnlyList<GuildCurrencyTransactionResult>?, GuildError>> GuildCurrenciesTransaction(
        GuildId guildId, IEnumerable<GuildCurrencyTransaction>? transactions, string? initiatorPlayerId = null);

    public abstract Task<Result<IReadOnlyDictionary<string, object?>?, GuildError>> GuildMetaGet(GuildId guildId, IEnumerable<string>? metaNames = null);

    /// <summary>
    /// Here the only argument is a set of guilds, and all their data is asked for. It cannot be
    /// narrowed by name.
    /// </summary>
    public abstract Task<Result<IReadOnlyDictionary<GuildId, IReadOnlyDictionary<string, object?>>, GuildError>> GuildMetaGet(IEnumerable<GuildId>? guildIds);

    /// <summary>
    /// Both the group and at least one name are required, and the group is checked first.
    /// </summary>
    public abstract Task<Result<IReadOnlyDictionary<string, object?>?, GuildError>> GuildMetaGroupGet(
        GuildId guildId, string? metaGroup, IEnumerable<string>? metaNames);

    public abstract Task<Result<GuildBlob?, GuildError>> GuildMetaUpdate(GuildId guildId, IDictionary<string, object?> metas, string? initiatorPlayerId = null);

    /// <summary>
    /// Removes the named entries only; there is no call without names that clears all of them.
    /// </summary>
    public abstract Task<Result<GuildBlob?, GuildError>> GuildMetaDelete(GuildId guildId, IEnumerable<string>? metaNames, string? initiatorPlayerId = null);

    /// <summary>
    /// For changing parts of the data in place. The operations are applied in the order of the
    /// list, so that order matters.
    /// </summary>
    public abstract Task<Result<GuildBlob?, GuildError>> GuildMetaPatch(
        GuildId guildId, IReadOnlyList<JsonPatchOperation> operations, string? initiatorPlayerId = null);

    /// <summary>
    /// Everything is optional, and a bare call searches for "*". Sort fields are a list of pairs
    /// and not a dictionary because their order counts.
    /// </summary>
    public abstract Task<Result<GuildSearch?, GuildError>> Search(
        string? search = "*",
        int? limit = null,
        int? offset = null,
        IDictionary<string, string>? customFields = null,
        IDictionary<string, int[]>? customRanges = null,
        IReadOnlyList<KeyValuePair<string, GuildFieldSort>>? sortFields = null,
        IDictionary<string, bool>? flags = null,
        bool escape = false,
        GuildResultFormat? resultFormat = null,
        bool addPresence = false);

    /// <summary>
    /// Needs a signed-in player or internal authorization, with appAuthPid naming the player to act
    /// for. Without either the result is an error. The context values are optional.
    /// </summary>
    public abstract Task<Result<IReadOnlyList<GuildBlob>?, GuildError>> RecommendedGuilds(
        int? limit = null, int? offset = null, IDictionary<string, object?>? contextValues = null, Pid? appAuthPid = null);

    public abstract Task<Result<GuildMemberBlob?, GuildError>> MemberGet(GuildId guildId, Pid playerId, bool addPresence = false);

    /// <summary>
    /// Takes no initiator, so unlike with MemberRemove a caller cannot name one.
    /// </summary>
    public abstract Task<Result<IReadOnlyList<GuildMemberView>?, GuildError>> MemberAdd(GuildId guildId, Pid playerId);

    public abstract Task<Result<IReadOnlyList<GuildMemberView>?, GuildError>> MemberRemove(GuildId guildId, Pid playerId, string? initiatorPlayerId = null);

    public abstract Task<Result<IReadOnlyList<Pid>?, GuildError>> MembersBanned(GuildId guildId);

    public abstract Task<Result<GuildError>> MemberBan(GuildId guildId, Pid playerId, string? initiatorPlayerId = null);

    /// <summary>
    /// Returns the banned players as the service reports them after the change, which spares a call
    /// to MembersBanned.
    /// </summary>
    public abstract Task<Result<IReadOnlyList<Pid>?, GuildError>> MemberUnban(GuildId guildId, Pid playerId, string? initiatorPlayerId = null);

    public abstract Task<Result<GuildError>> MemberRoleAdd(GuildId guildId, Pid playerId, GuildRole role, string? initiatorPlayerId = null);

    /// <summary>
    /// For roles given by name. Null or empty text is refused as InvalidParameters.
    /// </summary>
    public abstract Task<Result<GuildError>> MemberRoleAdd(GuildId guildId, Pid playerId, string? role, string? initiatorPlayerId = null);

    public abstract Task<Result<GuildError>> MemberRoleRemove(GuildId guildId, Pid playerId, GuildRole role, string? initiatorPlayerId = null);

    /// <summary>
    /// Mirrors MemberRoleAdd, with the same check on the role.
    /// </summary>
    public abstract Task<Result<GuildError>> MemberRoleRemove(GuildId guildId, Pid playerId, string? role, string? initiatorPlayerId = null);

    public abstract Task<Result<IReadOnlyDictionary<string, int>?, GuildError>> MemberCurrenciesGet(
        GuildId guildId, Pid playerId, IEnumerable<string>? currencies = null);

    /// <summary>
    /// Returns the player's blob, although the amounts set are those within the given guild.
    /// </summary>
    public abstract Task<Result<GuildPlayerBlob?, GuildError>> MemberCurrenciesUpdate(
        GuildId guildId, Pid playerId, IDictionary<string, int> currencyValues, string? initiatorPlayerId = null);

    /// <summary>
    /// At least one currency must be named, as with the player's own currencies.
    /// </summary>
    public abstract Task<Result<GuildPlayerBlob?, GuildError>> MemberCurrenciesDelete(
        GuildId guildId, Pid playerId, IEnumerable<string>? currencies, string? initiatorPlayerId = null);

    public abstract Task<Result<GuildPlayerBlob?, GuildError>> MemberCurrenciesTransaction(
        GuildId guildId, Pid playerId, IEnumerable<GuildCurrencyTransaction>? transactions, string? initiatorPlayerId = null);

    /// <summary>
    /// Data kept for this player in this guild, apart from what PlayerMetaGet and GuildMetaGet
    /// read.
    /// </summary>
    public abstract Task<Result<IReadOnlyDictionary<string, object?>?, GuildError>> MemberMetaGet(
        GuildId guildId, Pid playerId, IEnumerable<string>? metaNames = null);

    public abstract Task<Result<GuildPlayerBlob?, GuildError>> MemberMetaUpdate(
        GuildId guildId, Pid playerId, IDictionary<string, object?> metas, string? initiatorPlayerId = null);

    /// <summary>
    /// Touches only the data of this membership; the player's entries of the same names are reached
    /// through PlayerMetaDelete.
    /// </summary>
    public abstract Task<Result<GuildPlayerBlob?, GuildError>> MemberMetaDelete(
        GuildId guildId, Pid playerId, IEnumerable<string>? metaNames, string? initiatorPlayerId = null);
}
