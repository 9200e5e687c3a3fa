/*
 * Declares the events of a conversation notifier without raising or storing anything.
 * ConversationNotifierCommon overrides them and raises them from the service's notifications, so
 * users can depend on this type whatever channel delivers those. A new event needs an override
 * there and an entry in its table of announcements.
 */
namespace Quarn.Qdk.Services.Conversation;

/// <summary>Tells on the main thread what others do in the player's conversations.</summary>
public abstract class ConversationNotifierBase : DisposableBase
{
    public abstract event EventHandler<ConversationMessageEventArgs>? ChatMessageReceived;

    public abstract event EventHandler<ConversationEditedEventArgs>? ConversationEdited;

    public abstract event EventHandler<IncomingInvitationNotifEventArgs>? InvitationReceived;

    /// <summary>
    /// Raised for "cancelInvite"; the invitation's sender is the one who cancelled, and its time is
    /// that of the cancelling.
    /// </summary>
    public abstract event EventHandler<IncomingInvitationNotifEventArgs>? InvitationCancelled;

    /// <summary>
    /// This and the next concern invitations sent to others, hence the outgoing form with the
    /// answering player as receiver.
    /// </summary>
    public abstract event EventHandler<OutgoingInvitationNotifEventArgs>? InvitationAccepted;

    public abstract event EventHandler<OutgoingInvitationNotifEventArgs>? InvitationDeclined;

    /// <summary>
    /// Concerns other players and lists them, whereas the next event concerns the signed-in one.
    /// </summary>
    public abstract event EventHandler<PlayersKickedEventArgs>? PlayersKicked;

    /// <summary>It names no players.</summary>
    public abstract event EventHandler<PlayersKickedEventArgs>? CurrentPlayerKicked;

    public abstract event EventHandler<ConversationJoinEventArgs>? PlayerSubscribed;

    public abstract event EventHandler<ConversationLeaveEventArgs>? PlayerUnsubscribed;

    public abstract event EventHandler<ConversationCreateEventArgs>? ConversationCreated;

    public abstract event EventHandler<ConversationDeleteEventArgs>? ConversationDeleted;

    public abstract event EventHandler<ConversationLikedEventArgs>? ConversationLiked;

    public abstract event EventHandler<ConversationUnlikedEventArgs>? ConversationUnliked;

    public abstract event EventHandler<ConversationMessageDeletedEventArgs>? MessageDeleted;

    public abstract event EventHandler<ConversationMessageEditedEventArgs>? MessageEdited;

    public abstract event EventHandler<UserBlockedEventArgs>? UsersBlocked;

    public abstract event EventHandler<UserUnblockedEventArgs>? UsersUnblocked;
}
