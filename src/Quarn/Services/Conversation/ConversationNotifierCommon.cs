/*
 * Maps each notification of the conversation service to one event. ProcessConversationCommand
 * unwraps the JSON, settles id, sender and time into a Notification, and looks up its type in a
 * static table. The entry found there calls Raise with the matching event, a trace text and a
 * function that builds the event's arguments. Everything runs synchronously on the caller's
 * thread, so a derived class with a channel has to call in on the thread where subscribers expect
 * their events.
 */
using Quarn.Core.ErrorHandling;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Conversation;

/// <summary>Turns the service's notifications into events. A subscriber's exception ends the notification, and reaches the caller.</summary>
public abstract class ConversationNotifierCommon : ConversationNotifierBase
{
    /// <summary>
    /// One table serves all instances, so each entry gets the notifier as an argument and reads its
    /// event at the moment of the call, seeing the subscribers of that time. Keys are the service's
    /// type names and match case-sensitively. For example, "accept" from player P yields an
    /// OutgoingInvitation with P as Receiver. A null trace text means that Raise logs nothing.
    /// </summary>
    private static readonly Dictionary<string, Action<ConversationNotifierCommon, Notification>> Announcements = new()
    {
        ["message"] = static (n, x) => n.Raise(n.ChatMessageReceived, x, "Message received: conversation ID = {0}, sender = {1}", static x => new(x.Id, x.Message)),
        ["deleteMessage"] = static (n, x) => n.Raise(n.MessageDeleted, x, "Conversation message deleted: conversation ID = {0}, sender = {1}", static x => new(x.Id, x.Message)),
        ["editMessage"] = static (n, x) => n.Raise(n.MessageEdited, x, "Conversation message edited: conversation ID = {0}, sender = {1}", static x => new(x.Id, x.Message)),
        ["editConversation"] = static (n, x) => n.Raise(n.ConversationEdited, x, "Conversation edited: conversation ID = {0}, editor = {1}", static x => new(x.Id, x.Sender, x.Meta, x.Time)),
        ["invite"] = static (n, x) => n.Raise(n.InvitationReceived, x, "Invite received: conversation ID = {0}, sender = {1}", static x => new(new(x.Id, x.Sender, x.Time))),
        ["cancelInvite"] = static (n, x) => n.Raise(n.InvitationCancelled, x, "Invite cancelled: conversation ID = {0}, sender = {1}", static x => new(new(x.Id, x.Sender, x.Time))),
        ["accept"] = static (n, x) => n.Raise(n.InvitationAccepted, x, "Invite accepted: conversation ID = {0}, invitee = {1}", static x => new(new(x.Id, x.Sender, x.Time))),
        ["decline"] = static (n, x) => n.Raise(n.InvitationDeclined, x, "Invite declined: conversation ID = {0}, invitee = {1}", static x => new(new(x.Id, x.Sender, x.Time))),
        ["removedPlayersFromChat"] = static (n, x) => n.Raise(n.PlayersKicked, x, null, static x => new(x.Id, ReadRemovedPlayers(x), x.Time)),
        ["removePlayer"] = static (n, x) => n.Raise(n.CurrentPlayerKicked, x, null, static x => new(x.Id, [], x.Time)),
        ["joinConversation"] = static (n, x) => n.Raise(n.PlayerSubscribed, x, "Join conversation ID = {0}, pid = {1}", static x => new(x.Id, x.Sender, x.Time)),
        ["leaveConversation"] = static (n, x) => n.Raise(n.PlayerUnsubscribed, x, "Leave conversation ID = {0}, pid = {1}", static x => new(x.Id, x.Sender, x.Time)),
        ["create"] = static (n, x) => n.Raise(n.ConversationCreated, x, "Create conversation ID = {0}, pid = {1}", static x => new(x.Id, x.Sender, x.Time)),
        ["delete"] = static (n, x) => n.Raise(n.ConversationDeleted, x, "Delete conversation ID = {0}, pid = {1}", static x => new(x.Id, x.Sender, x.Time)),
        ["like"] = static (n, x) => n.Raise(n.ConversationLiked, x, "Conversation liked: conversation ID = {0}, sender = {1}", static x => new(x.Id, x.Sender, x.Time)),
        ["unlike"] = static (n, x) => n.Raise(n.ConversationUnliked, x, "Conversation unliked: conversation ID = {0}, sender = {1}", static x => new(x.Id, x.Sender, x.Time)),
        ["blockUsers"] = static (n, x) => n.Raise(n.UsersBlocked, x, "User blocked: conversation ID = {0}, sender = {1}", static x => new(x.Id, x.Sender, x.Time)),
        ["unblockUsers"] = static (n, x) => n.Raise(n.UsersUnblocked, x, "User unblocked: conversation ID = {0}, sender = {1}", static x => new(x.Id, x.Sender, x.Time)),
    };

    /// <summary>
    /// The overrides are field-like, which gives this class the delegates that the table hands to
    /// Raise; the abstract events of the base have none.
    /// </summary>
    public override event EventHandler<ConversationMessageEventArgs>? ChatMessageReceived;

    public override event EventHandler<ConversationEditedEventArgs>? ConversationEdited;

    public override event EventHandler<IncomingInvitationNotifEventArgs>? InvitationReceived;

    public override event EventHandler<IncomingInvitationNotifEventArgs>? InvitationCancelled;

    public override event EventHandler<OutgoingInvitationNotifEventArgs>? InvitationAccepted;

    public override event EventHandler<OutgoingInvitationNotifEventArgs>? InvitationDeclined;

    public override event EventHandler<PlayersKickedEventArgs>? PlayersKicked;

    public override event EventHandler<PlayersKickedEventArgs>? CurrentPlayerKicked;

    public override event EventHandler<ConversationJoinEventArgs>? PlayerSubscribed;

    public override event EventHandler<ConversationLeaveEventArgs>? PlayerUnsubscribed;

    public override event EventHandler<ConversationCreateEventArgs>? ConversationCreated;

    public override event EventHandler<ConversationDeleteEventArgs>? ConversationDeleted;

    public override event EventHandler<ConversationLikedEventArgs>? ConversationLiked;

    public override event EventHandler<ConversationUnlikedEventArgs>? ConversationUnliked;

    public override event EventHandler<ConversationMessageDeletedEventArgs>? MessageDeleted;

    public override event EventHandler<ConversationMessageEditedEventArgs>? MessageEdited;

    public override event EventHandler<UserBlockedEventArgs>? UsersBlocked;

    public override event EventHandler<UserUnblockedEventArgs>? UsersUnblocked;

    /// <summary>
    /// Tolerates missing parts: without "messageID" the id is -1, and a "text" that isn't a string
    /// becomes null. Sender, time and metadata come from the caller, not from the JSON.
    /// </summary>
    public static Message CreateMessageFromJson(IDictionary<string, object?> json, Pid sender, DateTime timestamp, IDictionary<string, object?>? meta) => new(
        json.GetLong("messageID", -1),
        sender,
        timestamp,
        json.GetObject("text") as string,
        meta,
        Language: json.GetString("language"),
        Translations: ReadTranslations(json));

    /// <param name="json">The notification, or an envelope around it.</param>
    /// <param name="senderPid">Who acted, where that is known from elsewhere.</param>
    public void ProcessConversationCommand(IDictionary<string, object?>? json, Pid? senderPid = null)
    {
        if (!Preconditions.NotNull(json, "json"))
        {
            return;
        }

        var id = json!.GetString("conversationID");
        // Only an object without its own id is taken for an envelope. {"msg": {"conversationID":
        // "c1", ...}} is handled as its inner object, and nested envelopes are opened one by one.
        // With neither id nor "msg", the notification goes on with a null id.
        if (id is null && json!.GetDictionary("msg") is { } inner)
        {
            ProcessConversationCommand(inner, senderPid);
            return;
        }

        // A notification without a timestamp counts as happening now.
        var time = TimeUtil.TimestampToDateTime(json!.GetDouble("timestamp", TimeUtil.CurrentTimestampDouble()));
        // The JSON is searched for a sender only if the caller gave none. This comes before the
        // type is known, so a missing sender is logged for unknown types as well.
        var notification = new Notification(id, senderPid ?? FindSender(json!), time, json!.GetDictionary("meta"), json!);
        var type = json!.GetString("type");
        // A dictionary refuses a null key with an exception; the empty text isn't in the table, so
        // a missing type ends in the log line below.
        if (Announcements.TryGetValue(type ?? "", out var announce))
        {
            announce(this, notification);
        }
        else
        {
            Log<ConversationNotifierCommon>.Info("Unkown conversation notification type: {0}", type);
        }
    }

    private static Pid FindSender(IDictionary<string, object?> json)
    {
        // "actor" goes before "qid", because "qid" can hold those acted upon: with both present in
        // a removal, the actor is the kicker and "qid" the list of the removed.
        if ((json.ContainsKey("actor") ? "actor" : json.ContainsKey("qid") ? "qid" : null) is { } key)
        {
            // The list of those who were removed stands in the place of a sender.
            return json[key] is IList<object?> ? default : new Pid(json.GetStringOrThrow(key));
        }

        Log<ConversationNotifierCommon>.Error(
            "The conversation service sent us a notification with no sender PID.  Using default(Pid), which may cause issues elsewhere.");
        // The notification is still announced, so subscribers have to reckon with a default Pid.
        return default;
    }

    private static List<Pid> ReadRemovedPlayers(Notification news)
    {
        // Without a list under "qid" the result is empty. OfType drops null entries, and ids that
        // arrive as numbers become text independent of the culture.
        var removed = (news.Json.GetObject("qid") as IList<object?> ?? []).OfType<object>().Select(static id => new Pid(StringUtil.ToStringInvariant(id))).ToList();
        foreach (var player in removed)
        {
            Log<ConversationNotifierCommon>.Trace(
                "Player kicked from chat: conversation ID = {0}, kicker = {1}, removed player = {2}", news.Id, news.Sender, player);
        }

        return removed;
    }

    private static Dictionary<string, string>? ReadTranslations(IDictionary<string, object?> json)
    {
        // Missing and empty translations both give null. If there are entries but all their values
        // are null, the result is an empty map instead.
        if (json.GetDictionary("translations") is not { Count: > 0 } texts)
        {
            return null;
        }

        var translations = new Dictionary<string, string>();
        foreach (var (language, text) in texts)
        {
            if (text is null)
            {
                Log<ConversationNotifierCommon>.Info("The translation value for language {0} is null. Ignoring.", language);
            }
            else
            {
                // A value that isn't a string is kept in its invariant text form rather than
                // dropped.
                translations[language] = StringUtil.ToStringInvariant(text);
            }
        }

        return translations;
    }

    /// <summary>
    /// The handlers arrive as a snapshot, so subscribing or unsubscribing during the event doesn't
    /// change who is told.
    /// </summary>
    private void Raise<T>(EventHandler<T>? handlers, Notification news, string? trace, Func<Notification, T> read)
    {
        if (trace is not null)
        {
            // The trace text's {0} is the conversation id and {1} the sender. It is logged even if
            // nobody subscribes.
            Log<ConversationNotifierCommon>.Trace(trace, news.Id, news.Sender);
        }

        // Without subscribers the read function isn't called either, as ?. skips the arguments
        // too. Malformed details then go unnoticed, and ReadRemovedPlayers writes no trace.
        handlers?.Invoke(this, read(news));
    }

    /// <summary>
    /// What the entries have in common, read once; Json stays at hand for the parts that only some
    /// types carry.
    /// </summary>
    private sealed record Notification(string? Id, Pid Sender, DateTime Time, IDictionary<string, object?>? Meta, IDictionary<string, object?> Json)
    {
        /// <summary>
        /// Built anew at each access, so only the types that announce a message pay for reading
        /// one.
        /// </summary>
        public Message Message => CreateMessageFromJson(Json, Sender, Time, Meta);
    }
}

/// <summary>Without a realtime channel: nothing raises its events but <see cref="ConversationNotifierCommon.ProcessConversationCommand"/>.</summary>
public sealed class ConversationNotifierNoOp : ConversationNotifierCommon
{
    /// <summary>
    /// Owns nothing that needs releasing; subscribers stay attached after disposal.
    /// </summary>
    protected override void Dispose(bool disposing)
    {
    }
}
