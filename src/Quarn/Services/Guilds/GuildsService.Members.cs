/*
 * Builds the web requests for a player as member of one guild: membership, bans, roles, and the
 * currencies and free data held for that pair. Membership, bans and roles live under
 * guild/{guildId}/members, while currencies and free data live under
 * player/{playerId}/guild/{guildId}. Requests and parsing go through the same Ask, Tell and Refuse
 * as the rest of the class. The four role methods narrow down to ChangeRole, which holds their
 * only check.
 */
using Quarn.Core.ErrorHandling;
using Quarn.Core.JsonUtil;
using Quarn.Core.Net;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Guilds;

// The operations on a guild's members.
public partial class GuildsService
{
    public override Task<Result<GuildMemberBlob?, GuildError>> MemberGet(GuildId guildId, Pid playerId, bool addPresence = false) =>
        Ask(WebMethod.Get, $"guild/{guildId}/members/player/{playerId}{Additions(addPresence)}", null, GuildMemberBlob.Parse);

    /// <summary>
    /// There is no initiator to pass on here, unlike in MemberRemove. The reply is read through
    /// ReadCreated around the view parser, and a missing view gives a null list.
    /// </summary>
    public override Task<Result<IReadOnlyList<GuildMemberView>?, GuildError>> MemberAdd(GuildId guildId, Pid playerId) =>
        Ask(WebMethod.Put, $"guild/{guildId}/members/player/{playerId}", EmptyPayload, static r => ReadCreated(r, GuildMembersView.Parse)?.Members);

    /// <summary>
    /// Same path as MemberAdd, with DELETE. The view is parsed directly here, without ReadCreated,
    /// and the list comes from the service's reply.
    /// </summary>
    public override Task<Result<IReadOnlyList<GuildMemberView>?, GuildError>> MemberRemove(
        GuildId guildId, Pid playerId, string? initiatorPlayerId = null) =>
        Ask(
            WebMethod.Delete,
            $"guild/{guildId}/members/player/{playerId}",
            EmptyPayload,
            static reader => GuildMembersView.Parse(reader)?.Members,
            initiatorPlayerId);

    public override Task<Result<IReadOnlyList<Pid>?, GuildError>> MembersBanned(GuildId guildId) =>
        Ask(WebMethod.Get, $"guild/{guildId}/members/banned", null, static reader => GuildMembersBannedView.Parse(reader)?.Banned);

    public override Task<Result<GuildError>> MemberBan(GuildId guildId, Pid playerId, string? initiatorPlayerId = null) =>
        Tell(WebMethod.Put, $"guild/{guildId}/members/player/{playerId}/banned", EmptyPayload, initiatorPlayerId);

    /// <summary>
    /// Lifting a ban returns the list of banned players found in the reply, whereas MemberBan on
    /// the same path reports only success or an error.
    /// </summary>
    public override Task<Result<IReadOnlyList<Pid>?, GuildError>> MemberUnban(GuildId guildId, Pid playerId, string? initiatorPlayerId = null) =>
        Ask(
            WebMethod.Delete,
            $"guild/{guildId}/members/player/{playerId}/banned",
            EmptyPayload,
            static reader => GuildMembersBannedView.Parse(reader)?.Banned,
            initiatorPlayerId);

    /// <summary>
    /// Converts the role to the service's text and leaves the check and the request to the string
    /// overload.
    /// </summary>
    public override Task<Result<GuildError>> MemberRoleAdd(GuildId guildId, Pid playerId, GuildRole role, string? initiatorPlayerId = null) =>
        MemberRoleAdd(guildId, playerId, GuildsUtil.ToGuildService(role), initiatorPlayerId);

    /// <summary>
    /// Takes the role as text, so roles outside the GuildRole enum can be named too. PUT adds the
    /// role; MemberRoleRemove differs only by DELETE.
    /// </summary>
    public override Task<Result<GuildError>> MemberRoleAdd(GuildId guildId, Pid playerId, string? role, string? initiatorPlayerId = null) =>
        ChangeRole(WebMethod.Put, guildId, playerId, role, initiatorPlayerId);

    public override Task<Result<GuildError>> MemberRoleRemove(GuildId guildId, Pid playerId, GuildRole role, string? initiatorPlayerId = null) =>
        MemberRoleRemove(guildId, playerId, GuildsUtil.ToGuildService(role), initiatorPlayerId);

    public override Task<Result<GuildError>> MemberRoleRemove(GuildId guildId, Pid playerId, string? role, string? initiatorPlayerId = null) =>
        ChangeRole(WebMethod.Delete, guildId, playerId, role, initiatorPlayerId);

    /// <summary>
    /// These are the currencies of the player within this guild. The guild segment in the path sets
    /// them apart from the player's own, which PlayerCurrenciesGet reads.
    /// </summary>
    public override Task<Result<IReadOnlyDictionary<string, int>?, GuildError>> MemberCurrenciesGet(
        GuildId guildId, Pid playerId, IEnumerable<string>? currencies = null) =>
        Ask(WebMethod.Get, $"player/{playerId}/guild/{guildId}/currencies{Names(currencies)}", null, GuildsUtil.ParseIntReadOnlyDictionary);

    public override Task<Result<GuildPlayerBlob?, GuildError>> MemberCurrenciesUpdate(
        GuildId guildId, Pid playerId, IDictionary<string, int> currencyValues, string? initiatorPlayerId = null) =>
        Ask(
            WebMethod.Put, $"player/{playerId}/guild/{guildId}/currencies", Json.Serialize(currencyValues), GuildPlayerBlob.Parse, initiatorPlayerId);

    /// <summary>
    /// Refused without names, so that a delete always states which currencies are meant.
    /// </summary>
    public override Task<Result<GuildPlayerBlob?, GuildError>> MemberCurrenciesDelete(
        GuildId guildId, Pid playerId, IEnumerable<string>? currencies, string? initiatorPlayerId = null) => HasAny(currencies, "currencies")
        ? Ask(
            WebMethod.Delete, $"player/{playerId}/guild/{guildId}/currencies{Names(currencies)}", EmptyPayload, GuildPlayerBlob.Parse, initiatorPlayerId)
        : Refuse<GuildPlayerBlob?>("currencies cannot be null or empty");

    /// <summary>
    /// The reply is parsed as the player's blob, while GuildCurrenciesTransaction gets a list with
    /// a result for each transaction.
    /// </summary>
    public override Task<Result<GuildPlayerBlob?, GuildError>> MemberCurrenciesTransaction(
        GuildId guildId, Pid playerId, IEnumerable<GuildCurrencyTransaction>? transactions, string? initiatorPlayerId = null) =>
        HasAny(transactions, "transactions")
            ? Ask(
                WebMethod.Post,
                $"player/{playerId}/guild/{guildId}/currencies/transaction",
                ToArray(transactions!),
                GuildPlayerBlob.Parse,
                initiatorPlayerId)
            : Refuse<GuildPlayerBlob?>("transactions cannot be null or empty");

    public override Task<Result<IReadOnlyDictionary<string, object?>?, GuildError>> MemberMetaGet(
        GuildId guildId, Pid playerId, IEnumerable<string>? metaNames = null) =>
        Ask(WebMethod.Get, $"player/{playerId}/guild/{guildId}/meta{Names(metaNames)}", null, GuildsUtil.ParseReadOnlyDictionary);

    /// <summary>
    /// The reply is the updated player's blob and not only the data that was sent. The dictionary
    /// is serialized whole as the body, and its values may be null.
    /// </summary>
    public override Task<Result<GuildPlayerBlob?, GuildError>> MemberMetaUpdate(
        GuildId guildId, Pid playerId, IDictionary<string, object?> metas, string? initiatorPlayerId = null) =>
        Ask(WebMethod.Put, $"player/{playerId}/guild/{guildId}/meta", Json.Serialize(metas), GuildPlayerBlob.Parse, initiatorPlayerId);

    /// <summary>
    /// The names go into the path, and the body is just the empty object.
    /// </summary>
    public override Task<Result<GuildPlayerBlob?, GuildError>> MemberMetaDelete(
        GuildId guildId, Pid playerId, IEnumerable<string>? metaNames, string? initiatorPlayerId = null) => HasAny(metaNames, "metaNames")
        ? Ask(WebMethod.Delete, $"player/{playerId}/guild/{guildId}/meta{Names(metaNames)}", EmptyPayload, GuildPlayerBlob.Parse, initiatorPlayerId)
        : Refuse<GuildPlayerBlob?>("meta names cannot be null or empty");

    /// <summary>
    /// Shared by adding and removing, which differ only in the HTTP method. The role is wrapped as
    /// a list of one so that Names puts it into the path like other names. The error is built by
    /// hand because this result carries no value, while Refuse&lt;T&gt; makes a result that has
    /// one.
    /// </summary>
    private Task<Result<GuildError>> ChangeRole(WebMethod method, GuildId guildId, Pid playerId, string? role, string? initiatorPlayerId) =>
        Preconditions.NotNullOrEmpty(role, "role")
            ? Tell(method, $"guild/{guildId}/members/player/{playerId}/role{Names([role!])}", EmptyPayload, initiatorPlayerId)
            : Task.FromResult(Result<GuildError>.Error(GuildError.InvalidParameters, "role cannot be null or empty"));
}
