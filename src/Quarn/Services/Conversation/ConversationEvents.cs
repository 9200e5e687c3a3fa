/*
 * Carries the data of the notifier's events as immutable records, which ConversationNotifierCommon
 * fills from one notification each. Lists and maps in them compare by reference, so two events
 * with equal contents can still be unequal.
 */
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Conversation;

// What the notifier's events carry. The player of an event is the one who acted.

public sealed record ConversationMessageEventArgs(string? ConversationId, Message Message);

/// <summary>
/// The message's sender is whoever deleted it, as the notifier fills it from the notification's
/// actor.
/// </summary>
public sealed record ConversationMessageDeletedEventArgs(string? ConversationId, Message Message);

public sealed record ConversationMessageEditedEventArgs(string? ConversationId, Message Message);

public sealed record ConversationEditedEventArgs(string? ConversationId, Pid Editor, IDictionary<string, object?>? Meta, DateTime TimeChanged);

public sealed record IncomingInvitationNotifEventArgs(IncomingInvitation Invitation);

/// <summary>
/// The receiver is the player who accepted or declined.
/// </summary>
public sealed record OutgoingInvitationNotifEventArgs(OutgoingInvitation Invitation);

/// <summary>
/// The list is empty when the event tells that the current player was kicked.
/// </summary>
public sealed record PlayersKickedEventArgs(string? ConversationId, IReadOnlyList<Pid> KickedPlayers, DateTime TimeKicked);

public sealed record ConversationJoinEventArgs(string? ConversationId, Pid Pid, DateTime TimeStamp);

public sealed record ConversationLeaveEventArgs(string? ConversationId, Pid Pid, DateTime TimeStamp);

public sealed record ConversationCreateEventArgs(string? ConversationId, Pid Pid, DateTime Timestamp);

public sealed record ConversationDeleteEventArgs(string? ConversationId, Pid Pid, DateTime Timestamp);

public sealed record ConversationLikedEventArgs(string? ConversationId, Pid Pid, DateTime Timestamp);

public sealed record ConversationUnlikedEventArgs(string? ConversationId, Pid Pid, DateTime Timestamp);

/// <summary>
/// Names who did the blocking, not who was blocked.
/// </summary>
public sealed record UserBlockedEventArgs(string? ConversationId, Pid Pid, DateTime Timestamp);

public sealed record UserUnblockedEventArgs(string? ConversationId, Pid Pid, DateTime Timestamp);
