/*
 * Describes guild events as immutable records, one type for each kind, so a handler can tell them
 * apart by type. All share the time, application, guild and player of GuildEventArgs, and joining
 * and role changes add a view of the member through the second base. Records compare by value, but
 * the dictionaries, lists and parameter objects in them compare by reference, so two events with
 * equal contents there can still be unequal.
 */
using Quarn.Core.JsonUtil;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Guilds;

/// <summary>What happened in one of the player's guilds.</summary>
/// <param name="PlayerId">Who did it.</param>
public abstract record GuildEventArgs(DateTime Timestamp, long AppId, GuildId GuildId, Pid PlayerId);

/// <param name="MemberView">Null when the service didn't tell.</param>
public abstract record GuildEventArgsWithMemberView(DateTime Timestamp, long AppId, GuildId GuildId, Pid PlayerId, GuildMemberView? MemberView)
    : GuildEventArgs(Timestamp, AppId, GuildId, PlayerId);

public sealed record InvitationRecievedEventArgs(DateTime Timestamp, long AppId, GuildId GuildId, Pid PlayerId)
    : GuildEventArgs(Timestamp, AppId, GuildId, PlayerId);

public sealed record RequestRecievedEventArgs(DateTime Timestamp, long AppId, GuildId GuildId, Pid PlayerId)
    : GuildEventArgs(Timestamp, AppId, GuildId, PlayerId);

/// <summary>
/// MemberView can be null even though the player has joined, so take the player from PlayerId and
/// not from the view.
/// </summary>
public sealed record PlayerJoinedEventArgs(DateTime Timestamp, long AppId, GuildId GuildId, Pid PlayerId, GuildMemberView? MemberView)
    : GuildEventArgsWithMemberView(Timestamp, AppId, GuildId, PlayerId, MemberView);

public sealed record PlayerLeftEventArgs(DateTime Timestamp, long AppId, GuildId GuildId, Pid PlayerId)
    : GuildEventArgs(Timestamp, AppId, GuildId, PlayerId);

public sealed record PlayerEjectedEventArgs(DateTime Timestamp, long AppId, GuildId GuildId, Pid PlayerId)
    : GuildEventArgs(Timestamp, AppId, GuildId, PlayerId);

/// <summary>
/// Role is a flags enum, so test it by bit: a value of 3 would hold both Member and Leader.
/// </summary>
public sealed record RoleAddedEventArgs(DateTime Timestamp, long AppId, GuildId GuildId, Pid PlayerId, GuildRole Role, GuildMemberView? MemberView)
    : GuildEventArgsWithMemberView(Timestamp, AppId, GuildId, PlayerId, MemberView);

public sealed record RoleRemovedEventArgs(DateTime Timestamp, long AppId, GuildId GuildId, Pid PlayerId, GuildRole Role, GuildMemberView? MemberView)
    : GuildEventArgsWithMemberView(Timestamp, AppId, GuildId, PlayerId, MemberView);

public sealed record PresenceChangedEventArgs(DateTime Timestamp, long AppId, GuildId GuildId, Pid PlayerId, GuildPresenceStatus Status)
    : GuildEventArgs(Timestamp, AppId, GuildId, PlayerId);

/// <summary>
/// AttributesChanged can be altered through its setters, and every holder of this event sees that.
/// In the event's text it appears as JSON, from GuildRecord.ToString.
/// </summary>
public sealed record AttributesChangedEventArgs(
    DateTime Timestamp, long AppId, GuildId GuildId, Pid PlayerId, GuildAttributesUpdateParameters AttributesChanged)
    : GuildEventArgs(Timestamp, AppId, GuildId, PlayerId);

/// <summary>
/// The dictionary is null or holds parsed JSON, whose values can be null too, so check both before
/// use.
/// </summary>
public sealed record MetaAttributesChangedEventArgs(
    DateTime Timestamp, long AppId, GuildId GuildId, Pid PlayerId, IDictionary<string, object?>? MetaAttributesChanged)
    : GuildEventArgs(Timestamp, AppId, GuildId, PlayerId);

/// <summary>
/// The list itself is not null by its type, but an operation in it may be, so check each before
/// applying it.
/// </summary>
public sealed record MetaPatchRequestReceivedEventArgs(
    DateTime Timestamp, long AppId, GuildId GuildId, Pid PlayerId, IReadOnlyList<JsonPatchOperation?> MetaPatchRequests)
    : GuildEventArgs(Timestamp, AppId, GuildId, PlayerId);

/// <summary>
/// A copy made by a with expression shares the same dictionary, so a change in one shows in the
/// other.
/// </summary>
public sealed record CurrencyTransactionReceivedEventArgs(
    DateTime Timestamp, long AppId, GuildId GuildId, Pid PlayerId, IDictionary<string, object?>? UpdatedCurrencies)
    : GuildEventArgs(Timestamp, AppId, GuildId, PlayerId);
