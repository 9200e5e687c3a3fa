/*
 * Numbers the roles, states, search formats and errors of guilds. Only the roles are flags; the
 * other enums hold one value at a time. Zero is a named member in each, so a value that was never
 * set reads as that one: a default GuildInviteStatus is Open.
 */
namespace Quarn.Qdk.Services.Guilds;

// How the service writes these is in GuildsUtil.

[Flags]
public enum GuildRole
{
    /// <summary>
    /// Has no bit, so HasFlag(None) is true for any role; compare with == to find out that there is
    /// none.
    /// </summary>
    None = 0,
    /// <summary>
    /// Each role from here on has a bit of its own, so they combine: Member and Leader together are
    /// 3.
    /// </summary>
    Member = 1,
    Leader = 2,
    Owner = 4,
    Creator = 8,
    Invitee = 16,
    Requester = 32,
    User = 64,
    Self = 128,
    System = 256,
}

public enum GuildInviteStatus
{
    Open = 0,
    Closed = 1,
    Secret = 2,
}

public enum GuildPresenceStatus
{
    Online = 0,
    Offline = 1,
}

public enum GuildFieldSort
{
    Ascending = 0,
    Descending = 1,
}

/// <summary>What a search tells of each guild.</summary>
public enum GuildResultFormat
{
    Guild = 0,
    Members = 1,
    Full = 2,
}

/// <summary>What became of a wish to join.</summary>
public enum RequestJoinGuildResponseCode
{
    RequestJoinOpenGuildCreated = 0,
    RequestJoinClosedGuildCreated = 1,
    RequestJoinInviteAcceptSucceeded = 2,
}

public enum GuildError
{
    Unknown = 0,
    Internal = 1,
    Exception = 2,
    ApplicationNotFound = 3,
    PlayerNotFound = 4,
    GuildIsInactive = 5,
    GuildNotFound = 6,
    PlayerInAnotherGuild = 7,
    PermissionDenied = 8,
    InvalidAuthRolesMismatch = 9,
    InvalidParameters = 10,
    GuildNameInUse = 11,
    PlayerWasNotRequested = 12,
    PlayerWasNotInvited = 13,
    PlayerNotInGuild = 14,
    GuildInvalidRole = 15,
    PlayerAlreadyInGuild = 16,
    GuildMemberNotFound = 17,
    PlayerWasBanned = 18,
    PlayerIsNotBanned = 19,
    InvalidArgument = 20,
    GuildIsFull = 21,
    ValueTestError = 22,
    PlayerAlreadyInvited = 23,
    PlayerAlreadyRequested = 24,
    GuildDoesNotAcceptRequestToJoin = 25,
    GuildMemberExists = 26,
}
