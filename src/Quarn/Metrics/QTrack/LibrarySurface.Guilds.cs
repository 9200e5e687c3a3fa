/*
 * Builds the tracking records for guild life, from founding and joining to roles, bans and
 * currency. The base class sets the schema, version and common data, then hands the builder to
 * Describe, where a subclass can add its own data before the device time is set and the event is
 * built. A subclass gives the constructor the end of its schema and, if only one thing can happen,
 * the action; otherwise the caller picks one of the subclass's action constants. Values are not
 * checked before they go to the builder.
 */
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.QTrack;
using Quarn.Qdk.Services.Track;

namespace Quarn.Metrics.QTrack;

// What happens in guilds. The game has none yet.

/// <param name="schema">The end of its name.</param>
/// <param name="action">What happened; null where the caller says it.</param>
public abstract class QTrackGuildEvent(string schema, string? action = null) : QTrackEvent
{
    public const string RoleLeader = "LEADER";
    public const string RoleMember = "MEMBER";
    public const string RoleSystem = "SYSTEM";
    public const string EnvironmentDev = "dev";
    public const string EnvironmentStaging = "staging";
    public const string EnvironmentProduction = "production";

    public long Id { get; set; }

    /// <summary>
    /// Starts as the constructor's action but can still be set, so an action such as create_guild
    /// is a default, not a guarantee.
    /// </summary>
    public string? Action { get; set; } = action;

    /// <summary>The acting player's.</summary>
    public virtual string? Role { get; set; }

    /// <summary>
    /// Not nullable, so a rank that nobody sets goes out as 0 and looks like a real 0.
    /// </summary>
    public long Rank { get; set; }

    public string? Environment { get; set; }

    public long? ClientDeviceTs { get; set; }

    /// <summary>
    /// Sealed, so subclasses can add data but not replace the common ones. A QTrackGuildCreateEvent
    /// with Id 42, Role LEADER and Rank 1 gives the schema count.guilds_guild_create with value 42,
    /// kingdom create_guild and phylum LEADER:1. Without a role the phylum is :1, as null formats
    /// to nothing.
    /// </summary>
    public sealed override TrackEventBase? ToTrackEvent() => Describe(new TrackEventBuilder("count.guilds_" + schema, "1.0.0")
        .Datum("counter", "game_client")
        .Datum("value", Id)
        .Datum("kingdom", Action)
        .Datum("phylum", $"{Role}:{Rank}")
        .Datum("attribute", Environment)).ClientDeviceTs(ClientDeviceTs).Build();

    /// <summary>Adds what only this record has.</summary>
    protected virtual TrackEventBuilder Describe(TrackEventBuilder builder) => builder;
}

public sealed class QTrackGuildCreateEvent() : QTrackGuildEvent("guild_create", "create_guild")
{
    public const string InviteStatusOpen = "open";
    public const string InviteStatusClose = "close";
    public const string InviteStatusSecret = "secret";

    public string? InviteStatus { get; set; }

    /// <summary>
    /// The meaning of genus changes with the schema: here it is the invite status, in other guild
    /// records a member count or the target's role and rank.
    /// </summary>
    protected override TrackEventBuilder Describe(TrackEventBuilder builder) => builder.Datum("genus", InviteStatus);
}

public sealed class QTrackGuildDeleteEvent() : QTrackGuildEvent("guild_delete", "delete_guild");

/// <summary>
/// The constructor gets no action, so Action stays null until the caller sets it. Inviting and
/// withdrawing share this schema and differ only there.
/// </summary>
public sealed class QTrackGuildInvitePlayerEvent() : QTrackGuildEvent("guild_invite_player")
{
    public const string ActionInvite = "invite_player";
    public const string ActionCancelInvite = "cancel_invite_player";

    public Pid TargetPlayer { get; set; }

    protected override TrackEventBuilder Describe(TrackEventBuilder builder) => builder.Datum("family", TargetPlayer.ToString());
}

public sealed class QTrackGuildRequestAcceptEvent() : QTrackGuildEvent("guild_request_accept", "accept_request")
{
    public Pid TargetPlayer { get; set; }

    public long MemberCount { get; set; }

    /// <summary>
    /// The count is the caller's figure, or 0 if none was set; nothing here adds the new member to
    /// it.
    /// </summary>
    protected override TrackEventBuilder Describe(TrackEventBuilder builder) => builder.Datum("family", TargetPlayer.ToString()).Datum("genus", MemberCount);
}

public sealed class QTrackGuildRequestDeclineEvent() : QTrackGuildEvent("guild_request_decline", "decline_request")
{
    public Pid TargetPlayer { get; set; }

    protected override TrackEventBuilder Describe(TrackEventBuilder builder) => builder.Datum("family", TargetPlayer.ToString());
}

public sealed class QTrackGuildUpdateEvent() : QTrackGuildEvent("guild_update")
{
    public const string ActionUpdateAttribute = "update_guild_attribute";
    public const string ActionUpdateMeta = "update_guild_meta";
}

public sealed class QTrackGuildUpdateCurrencyEvent() : QTrackGuildEvent("guild_update_currency", "update_guild_currency")
{
    public const string RollUpStatusRollUp = "roll-up";
    public const string RollUpStatusNonRollUp = "nonRoll-up";

    public string? RollUpStatus { get; set; }

    protected override TrackEventBuilder Describe(TrackEventBuilder builder) => builder.Datum("class", RollUpStatus);
}

/// <summary>
/// Covers being removed, but not leaving by choice, which has its own schema, member_leave.
/// </summary>
public sealed class QTrackGuildMemberAddKickEvent() : QTrackGuildEvent("member_add_kick")
{
    public const string ActionAddMember = "add_member";
    public const string ActionKickOut = "kick_out";

    public Pid TargetPlayer { get; set; }

    public long MemberCount { get; set; }

    protected override TrackEventBuilder Describe(TrackEventBuilder builder) => builder.Datum("family", TargetPlayer.ToString()).Datum("genus", MemberCount);
}

public sealed class QTrackGuildMemberBanEvent() : QTrackGuildEvent("member_ban")
{
    public const string ActionBanPlayer = "ban_player";
    public const string ActionUnbanPlayer = "unban_player";

    public Pid TargetPlayer { get; set; }

    protected override TrackEventBuilder Describe(TrackEventBuilder builder) => builder.Datum("family", TargetPlayer.ToString());
}

public sealed class QTrackGuildMemberLeaveEvent() : QTrackGuildEvent("member_leave", "leave_guild")
{
    public long MemberCount { get; set; }

    protected override TrackEventBuilder Describe(TrackEventBuilder builder) => builder.Datum("genus", MemberCount);
}

public sealed class QTrackGuildMemberRoleEvent() : QTrackGuildEvent("member_role")
{
    public const string ActionAddRole = "add_role";
    public const string ActionRemoveRole = "remove_role";

    public Pid TargetPlayer { get; set; }

    public string? TargetPlayerRole { get; set; }

    public long? TargetPlayerRank { get; set; }

    /// <summary>
    /// Writes the target in genus the way the base writes the acting player in phylum. MEMBER and 3
    /// give MEMBER:3, but this rank is nullable, so leaving it out gives MEMBER: and not MEMBER:0.
    /// </summary>
    protected override TrackEventBuilder Describe(TrackEventBuilder builder) => builder.Datum("family", TargetPlayer.ToString()).Datum("genus", $"{TargetPlayerRole}:{TargetPlayerRank}");
}

public sealed class QTrackGuildPlayerInviteAcceptEvent() : QTrackGuildEvent("player_invite_accept", "accept_invite");

public sealed class QTrackGuildPlayerInviteDeclineEvent() : QTrackGuildEvent("player_invite_decline", "decline_invite");

public sealed class QTrackGuildPlayerInviteJoinEvent() : QTrackGuildEvent("player_invite_join", "join");

public sealed class QTrackGuildPlayerInviteRequestEvent() : QTrackGuildEvent("player_invite_request")
{
    public const string ActionJoinRequest = "request_to_join";
    public const string ActionCancelJoinRequest = "cancel_request_to_join";
}

/// <summary>
/// Only the getter of Role is overridden. The inherited setter still accepts a value, but it has no
/// effect on the record: the base reads Role through the override, so with Rank 0 the phylum is
/// SYSTEM:0.
/// </summary>
public sealed class QTrackGuildPlayerSystemBanEvent() : QTrackGuildEvent("player_system_ban")
{
    public const string ActionSystemBan = "System_Ban";
    public const string ActionSystemUnban = "System_Unban";

    /// <summary>Nobody acts but the system.</summary>
    public override string? Role => RoleSystem;
}

public sealed class QTrackGuildPlayerUpdateEvent() : QTrackGuildEvent("player_update")
{
    public const string ActionUpdatePlayerMeta = "update_player_meta";
    public const string ActionUpdatePlayerAttributes = "update_player_attributes";
    /// <summary>
    /// The mixed case belongs to the text that is sent, so tidying it would change the recorded
    /// action.
    /// </summary>
    public const string ActionUpdatePlayerGuildAttribute = "update_playerGuild_attribute";
    public const string ActionUpdatePlayerGuildMeta = "update_playerGuild_meta";
}

public sealed class QTrackGuildPlayerUpdateCurrencyEvent() : QTrackGuildEvent("player_update_currency")
{
    public const string ActionUpdatePlayerCurrency = "update_player_currency";
    public const string ActionUpdatePlayerGuildCurrency = "update_playerGuild_currency";
    /// <summary>
    /// Same texts as in QTrackGuildUpdateCurrencyEvent but declared separately, so a change to one
    /// does not reach the other.
    /// </summary>
    public const string RollUpStatusRollUp = "roll-up";
    public const string RollUpStatusNonRollUp = "nonRoll-up";

    public string? RollUpStatus { get; set; }

    protected override TrackEventBuilder Describe(TrackEventBuilder builder) => builder.Datum("class", RollUpStatus);
}
