using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Conversation;

/// <summary>A chat, with what was asked for of it.</summary>
/// <param name="Subscribers">Since when each of them takes part.</param>
/// <param name="Messages">In the order of the answer: the oldest first.</param>
/// <param name="UnreadMessages">By the signed-in player.</param>
/// <param name="MaxUnreadMessagesOtherSubscribers">Takes no part in the equality.</param>
public sealed record Conversation(
    string? ConversationId,
    Snid Snid,
    string? AppId,
    IDictionary<Pid, DateTime> Subscribers,
    Pid Creator,
    DateTime CreationTime,
    IReadOnlyList<Message> Messages,
    DateTime ModifiedTime,
    long UnreadMessages,
    long MaxUnreadMessagesOtherSubscribers,
    IDictionary<string, object?> Meta)
{
    /// <summary>Without metadata.</summary>
    public Conversation(
        string? conversationId,
        Snid snid,
        string? appId,
        IDictionary<Pid, DateTime> subscribers,
        Pid creator,
        DateTime creationTime,
        IReadOnlyList<Message> messages,
        DateTime modifiedTime,
        long unreadMessages,
        long maxUnreadMessagesOtherSubscribers)
        : this(
            conversationId,
            snid,
            appId,
            subscribers,
            creator,
            creationTime,
            messages,
            modifiedTime,
            unreadMessages,
            maxUnreadMessagesOtherSubscribers,
            new Dictionary<string, object?>())
    {
    }

    public bool Equals(Conversation? other) =>
        other is not null && ConversationId == other.ConversationId && Snid == other.Snid && AppId == other.AppId
        && Creator == other.Creator && CreationTime == other.CreationTime && ModifiedTime == other.ModifiedTime
        && UnreadMessages == other.UnreadMessages && Messages.SequenceEqual(other.Messages)
        && ConversationEquality.OfContents(Subscribers, other.Subscribers) && ConversationEquality.OfContents(Meta, other.Meta);

    public override int GetHashCode() => ConversationId?.GetHashCode() ?? 0;
}

/// <summary>A chat as it stands in the player's list.</summary>
/// <param name="UnreadMessageCount">-1 when the service didn't tell.</param>
public sealed record SubscribedConversation(
    string ConversationId,
    DateTime CreationTime,
    DateTime ModifiedTime,
    int UnreadMessageCount,
    Message LastMessage,
    IReadOnlyList<Pid> Subscribers,
    IDictionary<string, object?>? Meta);

/// <summary>Null is no bound.</summary>
public sealed record TimeRange(DateTime? BeginTime, DateTime? EndTime);

/// <summary>Whom a player ignores, and what moderators decided about the player. By player id; null when the service didn't tell.</summary>
public sealed record UserPreferences(
    IReadOnlyDictionary<string, TimeRange>? IgnoredUsers,
    IReadOnlyDictionary<string, TimeRange>? IgnoredBy,
    IReadOnlyDictionary<string, TimeRange>? Suspensions,
    IReadOnlyDictionary<string, TimeRange>? Bans,
    DateTime ModifiedTime);

/// <summary>What became of each invitation.</summary>
public sealed record InviteData(
    IReadOnlySet<Pid> InviteSentPids,
    IReadOnlySet<Pid> InviteFailedPids,
    IReadOnlySet<Pid> InviteBlockedPids,
    IReadOnlySet<Pid> ConversationBlockedPids,
    IReadOnlySet<Pid> AlreadyInvitedPids,
    IReadOnlySet<Pid> AlreadySubscribedPids,
    string? ConversationId,
    DateTime Timestamp);

public sealed record CancelInviteData(
    IReadOnlySet<Pid> CancelledInvitePids,
    IReadOnlySet<Pid> CancelledInviteFailedPids,
    IReadOnlySet<Pid> InviteUnavailablePids,
    string? ConversationId,
    DateTime Timestamp);

public sealed record EditConversationData(string? ConversationId, Audience Audience, DateTime CreationTime, DateTime ModifiedTime);

public sealed record ConversationRemoveUsersData(string? ConversationId, IReadOnlyList<Pid> RemovedPids);

public abstract record InvitationCommon(string? ConversationId, DateTime Timestamp);

public sealed record IncomingInvitation(string? ConversationId, Pid Sender, DateTime Timestamp) : InvitationCommon(ConversationId, Timestamp);

public sealed record OutgoingInvitation(string? ConversationId, Pid Receiver, DateTime Timestamp) : InvitationCommon(ConversationId, Timestamp);
