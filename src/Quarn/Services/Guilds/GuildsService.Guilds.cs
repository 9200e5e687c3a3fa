/*
 * Builds the web requests for operations on a guild: its life cycle, members, invitations, join
 * requests, currencies, free data, search and recommendations. Most methods are a single
 * expression that hands Ask or Tell an HTTP method, a path and a body. Ask also takes a parser
 * that turns the reply into the declared result, while Tell serves the operations that report only
 * success or an error. Where an argument is checked first, a failed check returns Refuse with a
 * message in place of a request, so callers see it as an ordinary failed result. Both ways of
 * changing attributes meet in the private UpdateAttributes.
 */
using Quarn.Core.ErrorHandling;
using Quarn.Core.JsonUtil;
using Quarn.Core.Net;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Guilds;

// The operations on guilds.
public partial class GuildsService
{
    /// <summary>
    /// The locales go into the path and the rest of the parameters into the body, through their
    /// ToString. The reply is parsed as a whole GuildBlob, of which only the id is handed back.
    /// Parsing can yield null, so the blob passes through Need before GuildId is read, as the
    /// result type has no room for null. Path and body are built only in the branch where the check
    /// has passed, which is why the null-forgiving operator holds there.
    /// </summary>
    public override Task<Result<GuildId, GuildError>> GuildCreate(GuildCreateParameters? parameters, string? initiatorPlayerId = null) =>
        Preconditions.NotNull(parameters, "GuildCreateParameters")
            ? Ask(WebMethod.Post, $"guild{Locales(parameters!.Locales)}", parameters.ToString(), static r => GuildValues.Need(GuildBlob.Parse(r)).GuildId, initiatorPlayerId)
            : Refuse<GuildId>("GuildCreateParameters cannot be null");

    /// <summary>
    /// A read has no body, so null is passed where the writes pass JSON. The blob in the result is
    /// nullable, so callers must allow for null besides an error.
    /// </summary>
    public override Task<Result<GuildBlob?, GuildError>> GuildGet(GuildId guildId) => Ask(WebMethod.Get, $"guild/{guildId}", null, GuildBlob.Parse);

    /// <summary>
    /// Additions makes the end of the path from the two flags. The batch overload uses the same
    /// helper, so both ask for the extra data in the same way.
    /// </summary>
    public override Task<Result<GuildBlobFull?, GuildError>> GuildGetFull(GuildId guildId, bool addPresence = false, bool addMemberMeta = false) =>
        Ask(WebMethod.Get, $"guild/{guildId}/full{Additions(addPresence, addMemberMeta)}", null, GuildBlobFull.Parse);

    /// <summary>
    /// The ids travel in the body of one POST, which spares a request for each guild. The keys of
    /// the dictionary come from the blobs in the reply and not from guildIds, so look an id up with
    /// TryGetValue before relying on it.
    /// </summary>
    public override Task<Result<IReadOnlyDictionary<GuildId, GuildBlobFull>, GuildError>> GuildGetFull(
        IEnumerable<GuildId> guildIds, bool addPresence = false, bool addMemberMeta = false) =>
        Ask(
            WebMethod.Post,
            $"batch/full{Additions(addPresence, addMemberMeta)}",
            ToArray(guildIds),
            static reader => Index(ReadList(reader, "guildList", GuildBlobFull.Parse), static blob => blob.GuildId, static blob => blob));

    /// <summary>
    /// Nothing is left to parse after a delete, hence Tell. The body is an empty JSON object and
    /// not null, as in the other writes without data.
    /// </summary>
    public override Task<Result<GuildError>> GuildDelete(GuildId guildId, string? initiatorPlayerId = null) =>
        Tell(WebMethod.Delete, $"guild/{guildId}", EmptyPayload, initiatorPlayerId);

    /// <summary>
    /// An update of the guild is an update of its attributes: it is sent to the attributes path
    /// through UpdateAttributes, with the locales taken out of the parameters.
    /// </summary>
    public override Task<Result<GuildBlob?, GuildError>> GuildUpdate(
        GuildId guildId, GuildUpdateParameters? updateParameters, string? initiatorPlayerId = null) =>
        Preconditions.NotNull(updateParameters, "GuildUpdateParameters")
            ? UpdateAttributes(guildId, updateParameters!.ToString(), updateParameters.Locales, initiatorPlayerId)
            : Refuse<GuildBlob?>("GuildUpdateParameters should not be null");

    /// <summary>
    /// GuildRole.None means no filter and becomes null, which the string overload reads as members
    /// of any role. The conditional has a string sequence type, so the call binds to that overload
    /// and does not come back here.
    /// </summary>
    public override Task<Result<IReadOnlyList<GuildMemberView>?, GuildError>> GuildMembers(
        GuildId guildId, GuildRole roles = GuildRole.None, bool addPresence = false, bool addMemberMeta = false) =>
        GuildMembers(guildId, roles == GuildRole.None ? null : GuildsUtil.ToGuildServiceFlags(roles), addPresence, addMemberMeta);

    public override Task<Result<IReadOnlyList<GuildMemberView>?, GuildError>> GuildMembers(
        GuildId guildId, IEnumerable<string>? roles, bool addPresence = false, bool addMemberMeta = false)
    {
        // The segment is added only if there are names to follow it. With null or an empty
        // sequence the path stays guild/{guildId}/members. Null is a normal input here, since the
        // enum overload passes it for GuildRole.None.
        var chosen = roles.IsEmpty() ? "" : "/roles" + Names(roles);
        // The view passes through Need before Members is read, whereas MemberAdd and MemberRemove
        // use ?. and turn a missing view into a null list. Members itself can still be null.
        return Ask(
            WebMethod.Get,
            $"guild/{guildId}/members{chosen}{Additions(addPresence, addMemberMeta)}",
            null,
            static reader => GuildValues.Need(GuildMembersView.Parse(reader)).Members);
    }

    /// <summary>
    /// Each view in the reply supplies both the key and the list. The list may be null, so finding
    /// a guild's key does not yet mean there are members to walk through.
    /// </summary>
    public override Task<Result<IReadOnlyDictionary<GuildId, IReadOnlyList<GuildMemberView>?>, GuildError>> GuildMembers(IEnumerable<GuildId> guildIds) =>
        Ask(
            WebMethod.Post,
            "batch/members",
            ToArray(guildIds),
            static reader => Index(ReadList(reader, "members", GuildMembersView.Parse), static view => view.GuildId, static view => view.Members));

    /// <summary>
    /// The path starts at the player, although the guild is the one inviting. PUT makes the
    /// invitation and DELETE on the same path withdraws it, so the two methods must keep their
    /// paths equal.
    /// </summary>
    public override Task<Result<GuildError>> GuildInvitePlayer(GuildId guildId, Pid playerId, string? initiatorPlayerId = null) =>
        Tell(WebMethod.Put, $"player/{playerId}/invite/guild/{guildId}", EmptyPayload, initiatorPlayerId);

    public override Task<Result<GuildError>> GuildInvitePlayerCancel(GuildId guildId, Pid playerId, string? initiatorPlayerId = null) =>
        Tell(WebMethod.Delete, $"player/{playerId}/invite/guild/{guildId}", EmptyPayload, initiatorPlayerId);

    /// <summary>
    /// The type argument is written out so that the task has exactly the declared type.
    /// Task&lt;T&gt; is not covariant, so a parser with a more derived return type would otherwise
    /// give a task that cannot be returned here.
    /// </summary>
    public override Task<Result<IReadOnlyList<Pid>?, GuildError>> GuildInvitesSent(GuildId guildId) =>
        Ask<IReadOnlyList<Pid>?>(WebMethod.Get, $"guild/{guildId}/invite", null, GuildsUtil.ParsePids);

    public override Task<Result<IReadOnlyList<Pid>?, GuildError>> GuildRequestsReceived(GuildId guildId) =>
        Ask<IReadOnlyList<Pid>?>(WebMethod.Get, $"guild/{guildId}/request", null, GuildsUtil.ParsePids);

    /// <summary>
    /// Accepting and declining share one method and path. Only the body made by ToAction tells them
    /// apart.
    /// </summary>
    public override Task<Result<GuildError>> GuildRequestRespond(GuildId guildId, Pid playerId, bool accept, string? initiatorPlayerId = null) =>
        Tell(WebMethod.Post, $"guild/{guildId}/request/player/{playerId}", ToAction(accept), initiatorPlayerId);

    public override Task<Result<GuildAttributes?, GuildError>> GuildAttributesGet(GuildId guildId) =>
        Ask(WebMethod.Get, $"guild/{guildId}/attributes", null, GuildAttributes.Parse);

    /// <summary>
    /// Unlike the overload without names, which parses into GuildAttributes, this one gives the
    /// chosen attributes as a plain dictionary. Only null is refused; an empty sequence passes the
    /// check and goes on to Names.
    /// </summary>
    public override Task<Result<IReadOnlyDictionary<string, object?>?, GuildError>> GuildAttributesGet(GuildId guildId, IEnumerable<string>? attributes) =>
        Preconditions.NotNull(attributes, "attributes")
            ? Ask(WebMethod.Get, $"guild/{guildId}/attributes{Names(attributes)}", null, GuildsUtil.ParseReadOnlyDictionary)
            : Refuse<IReadOnlyDictionary<string, object?>?>("attributes cannot be null");

    /// <summary>
    /// The dictionary is serialized here because UpdateAttributes expects finished JSON text. The
    /// typed overload below gets that text from ToString.
    /// </summary>
    public override Task<Result<GuildBlob?, GuildError>> GuildAttributesUpdate(
        GuildId guildId, IDictionary<string, object?> attributeValues, string[]? locales = null, string? initiatorPlayerId = null) =>
        UpdateAttributes(guildId, Json.Serialize(attributeValues), locales, initiatorPlayerId);

    public override Task<Result<GuildBlob?, GuildError>> GuildAttributesUpdate(
        GuildId guildId, GuildAttributesUpdateParameters attributeValues, string[]? locales = null, string? initiatorPlayerId = null) =>
        UpdateAttributes(guildId, attributeValues.ToString(), locales, initiatorPlayerId);

    public override Task<Result<IReadOnlyDictionary<string, int>?, GuildError>> GuildCurrenciesGet(
        GuildId guildId, IEnumerable<string>? currencies = null) =>
        Ask(WebMethod.Get, $"guild/{guildId}/currencies{Names(currencies)}", null, GuildsUtil.ParseIntReadOnlyDictionary);

    /// <summary>
    /// The body maps currency names to integers, and the answer is the guild's blob and not just
    /// the currencies. GuildCurrenciesTransaction posts a list of transactions and gets a result
    /// list instead.
    /// </summary>
    public override Task<Result<GuildBlob?, GuildError>> GuildCurrenciesUpdate(
        GuildId guildId, IDictionary<string, int> currencyValues, string? initiatorPlayerId = null) =>
        Ask(WebMethod.Put, $"guild/{guildId}/currencies", Json.Serialize(currencyValues), GuildBlob.Parse, initiatorPlayerId);

    /// <summary>
    /// ReadCreated handles the outer part of the reply and passes a reader to the inner function,
    /// which reads the list. Need is applied to each entry, so the list has no null entries by
    /// type, though the list itself may be null.
    /// </summary>
    public override Task<Result<IReadOnlyList<GuildCurrencyTransactionResult>?, GuildError>> GuildCurrenciesTransaction(
        GuildId guildId, IEnumerable<GuildCurrencyTransaction>? transactions, string? initiatorPlayerId = null) => HasAny(transactions, "transactions")
        ? Ask<IReadOnlyList<GuildCurrencyTransactionResult>?>(
            WebMethod.Post,
            $"guild/{guildId}/currencies/transaction",
            ToArray(transactions!),
            static reader => ReadCreated(
                reader, static r => GuildValues.List(r, static one => GuildValues.Need(GuildCurrencyTransactionResult.Parse(one)))),
            initiatorPlayerId)
        : Refuse<IReadOnlyList<GuildCurrencyTransactionResult>?>("transactions cannot be null or empty");

    public override Task<Result<IReadOnlyDictionary<string, object?>?, GuildError>> GuildMetaGet(GuildId guildId, IEnumerable<string>? metaNames = null) =>
        Ask(WebMethod.Get, $"guild/{guildId}/meta{Names(metaNames)}", null, GuildsUtil.ParseReadOnlyDictionary);

    /// <summary>
    /// Null and empty are both refused before sending, so a caller with no guilds gets an error and
    /// not an empty dictionary.
    /// </summary>
    public override Task<Result<IReadOnlyDictionary<GuildId, IReadOnlyDictionary<string, object?>>, GuildError>> GuildMetaGet(
        IEnumerable<GuildId>? guildIds) => HasAny(guildIds, "guildIds")
        ? Ask(WebMethod.Post, "batch/meta", ToArray(guildIds!), ReadMetas)
        : Refuse<IReadOnlyDictionary<GuildId, IReadOnlyDictionary<string, object?>>>("guildIds cannot be null or empty");

    /// <summary>
    /// The group is checked before the names, so if both are missing the message speaks of the
    /// group. The group is wrapped as a list of one so that Names formats it the same way as the
    /// names that follow it in the path.
    /// </summary>
    public override Task<Result<IReadOnlyDictionary<string, object?>?, GuildError>> GuildMetaGroupGet(
        GuildId guildId, string? metaGroup, IEnumerable<string>? metaNames) =>
        !Preconditions.NotNullOrEmpty(metaGroup, "metaGroup") ? Refuse<IReadOnlyDictionary<string, object?>?>("metaGroup cannot be null or empty")
        : !HasAny(metaNames, "metaNames") ? Refuse<IReadOnlyDictionary<string, object?>?>("metaNames cannot be null or empty")
        : Ask(WebMethod.Get, $"guild/{guildId}/meta{Names([metaGroup!])}{Names(metaNames)}", null, GuildsUtil.ParseReadOnlyDictionary);

    public override Task<Result<GuildBlob?, GuildError>> GuildMetaUpdate(
        GuildId guildId, IDictionary<string, object?> metas, string? initiatorPlayerId = null) =>
        Ask(WebMethod.Put, $"guild/{guildId}/meta", Json.Serialize(metas), GuildBlob.Parse, initiatorPlayerId);

    /// <summary>
    /// Names are optional when reading but required here, since a delete without them would not say
    /// which entries to remove.
    /// </summary>
    public override Task<Result<GuildBlob?, GuildError>> GuildMetaDelete(
        GuildId guildId, IEnumerable<string>? metaNames, string? initiatorPlayerId = null) => HasAny(metaNames, "metaNames")
        ? Ask(WebMethod.Delete, $"guild/{guildId}/meta{Names(metaNames)}", EmptyPayload, GuildBlob.Parse, initiatorPlayerId)
        : Refuse<GuildBlob?>("metaNames cannot be null or empty");

    /// <summary>
    /// The body is a list of patch operations and not a map of values, so the request carries the
    /// JSON Patch content type in place of the default. The path is the one GuildMetaUpdate uses
    /// with PUT.
    /// </summary>
    public override Task<Result<GuildBlob?, GuildError>> GuildMetaPatch(
        GuildId guildId, IReadOnlyList<JsonPatchOperation> operations, string? initiatorPlayerId = null) =>
        Ask(WebMethod.Patch, $"guild/{guildId}/meta", JsonPatchOperationUtil.ToJson(operations).ToString(), GuildBlob.Parse, initiatorPlayerId, Patch);

    /// <summary>
    /// A null or empty search becomes "*", and other text is URL-encoded, so "a b&amp;c" is sent as
    /// "a+b%26c" and cannot break up the query. Filters that were not given stay null. The two
    /// switches also give null when false, so "escape" is either "true" or unset, never "false".
    /// </summary>
    public override Task<Result<GuildSearch?, GuildError>> Search(
        string? search = "*",
        int? limit = null,
        int? offset = null,
        IDictionary<string, string>? customFields = null,
        IDictionary<string, int[]>? customRanges = null,
        IReadOnlyList<KeyValuePair<string, GuildFieldSort>>? sortFields = null,
        IDictionary<string, bool>? flags = null,
        bool escape = false,
        GuildResultFormat? resultFormat = null,
        bool addPresence = false)
    {
        // Each field becomes a dictionary with one entry, so two sort fields give a list of two
        // objects in the caller's order. One shared dictionary would not promise that order and
        // would lose a repeated field.
        var sorting = sortFields?.Select(static field => new Dictionary<string, object?> { [field.Key] = GuildsUtil.ToGuildService(field.Value) }).ToList();
        (string Name, object? Value)[] query =
        [
            ("search", string.IsNullOrEmpty(search) ? "*" : System.Net.WebUtility.UrlEncode(search)),
            ("limit", limit),
            ("offset", offset),
            ("customFields", ToQuery(customFields)),
            ("customRanges", ToQuery(customRanges)),
            ("sortFields", ToQuery(sorting)),
            ("resultFormat", resultFormat is { } format ? GuildsUtil.ToGuildService(format) : null),
            ("flags", ToQuery(flags)),
            ("addition", addPresence ? "presence" : null),
            ("escape", escape ? "true" : null),
        ];
        return Ask(WebMethod.Get, "guild/search" + Query(query), null, GuildSearch.Parse);
    }

    public override Task<Result<IReadOnlyList<GuildBlob>?, GuildError>> RecommendedGuilds(
        int? limit = null, int? offset = null, IDictionary<string, object?>? contextValues = null, Pid? appAuthPid = null)
    {
        // Kept in a local because it serves twice: as the condition and as the source of the error
        // message. It must run before the path is built, as the path needs a player from the
        // session or from appAuthPid.
        var auth = Preconditions.HasUserOrInternalAuth(serviceClient, appAuthPid);
        // An explicit appAuthPid wins over the player of the session. Missing context values
        // become an empty dictionary, so the body is then {"context":{}} and always has its
        // "context" member.
        return auth
            ? Ask<IReadOnlyList<GuildBlob>?>(
                WebMethod.Post,
                $"player/{appAuthPid ?? serviceClient.Session?.PlayerId}/recommendation{Query(("limit", limit), ("offset", offset))}",
                Json.Serialize(new Dictionary<string, object?> { ["context"] = contextValues ?? new Dictionary<string, object?>() }),
                GuildBlob.ParseList)
            : Refuse<IReadOnlyList<GuildBlob>?>(auth.ErrorMessage);
    }

    /// <summary>
    /// The attributes must already be JSON text, because they are sent as they are. The locales go
    /// into the path and not among the attributes.
    /// </summary>
    private Task<Result<GuildBlob?, GuildError>> UpdateAttributes(GuildId guildId, string attributes, string[]? locales, string? initiatorPlayerId) =>
        Ask(WebMethod.Put, $"guild/{guildId}/attributes{Locales(locales)}", attributes, GuildBlob.Parse, initiatorPlayerId);
}
