/*
 * Turns the decoded JSON answers of the conversation service into the records that callers get.
 * Each public operation with a result passes one of these readers to its call, next to its table
 * of errors, and the reader gets the answer. Larger readers are built from smaller ones: a
 * conversation is read through DictToMessages and JsonToMessage, and players and times through
 * ReadPid, ReadPids, ReadTime and ReadTimeOrNow. The readers that must tell the player's own entry
 * from the others look at the session through SessionPlayer, so they are instance methods; the
 * rest are static and depend on their arguments, the clock and the log.
 */
using System.Globalization;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Conversation;

// What the service answers. An answer without a form that is needed throws, and so fails as a whole.
public partial class ConversationService
{
    /// <summary>
    /// Written by Create and recognised again by ReadEditedConversation, so a change here affects
    /// both directions.
    /// </summary>
    private const string OneToOne = "1:1";
    private const string OneToMany = "1:Many";

    /// <summary>
    /// Null while the client has no session, which FindOwn takes to mean that a server is asking.
    /// </summary>
    private Pid? SessionPlayer => serviceClient.Session?.PlayerId;

    /// <summary>
    /// The caller supplies the creation time to use when the JSON has none: 0 for messages in a
    /// conversation, the conversation's modifiedTime for a last message. Missing or empty
    /// translations both become null, so a reader of the message has one case to test.
    /// </summary>
    private static Message JsonToMessage(long messageId, IDictionary<string, object?> json, double creationTimeDefault) => new(
        messageId,
        ReadPid(json, "qid"),
        TimeUtil.TimestampToDateTime(json.GetDouble("creationTime", creationTimeDefault)),
        json.GetString("text"),
        json.GetDictionaryOrDefault("meta"),
        ReadVisibility(json.GetString("visibility")),
        json.GetString("language"),
        json.GetDictionary("translations") is { Count: > 0 } texts
            ? texts.ToDictionary(static t => t.Key, static t => StringUtil.ToStringInvariant(t.Value))
            : null);

    /// <summary>
    /// Case doesn't matter. An absent visibility gives null silently; a text that can't be parsed
    /// also gives null, but leaves a warning, so that one odd value doesn't cost the whole answer.
    /// </summary>
    private static MessageVisibility? ReadVisibility(string? text)
    {
        if (Enum.TryParse<MessageVisibility>(text, ignoreCase: true, out var visibility))
        {
            return visibility;
        }

        if (text is not null)
        {
            Log<ConversationService>.Warn(
                "Exception when trying to parse message visibility.  Value: {0}.  Will proceed assuming it's not set.", text);
        }

        return null;
    }

    /// <summary>
    /// The ids are the keys of the "messages" object and not fields of the messages. The list keeps
    /// the order in which the dictionary yields its keys, and CreateConversationFromJson relies on
    /// that when it takes the last one.
    /// </summary>
    private static List<Message> DictToMessages(IDictionary<string, object?> json)
    {
        var messages = new List<Message>();
        var byId = json.GetDictionaryOrDefault("messages");
        foreach (var key in byId.Keys)
        {
            // Parsed with the invariant culture, so that the machine's settings can't change how
            // an id is read.
            if (long.TryParse(key, CultureInfo.InvariantCulture, out var id))
            {
                messages.Add(JsonToMessage(id, byId.GetDictionaryOrThrow(key), 0));
            }
            else
            {
                // A bad key costs one message only, whereas a good key whose value isn't an object
                // fails the answer.
                Log<ConversationService>.Warn("Message ID could not be parsed in dictionary key.  Skipping message.  Value: {0}", key);
            }
        }

        return messages;
    }

    /// <summary>
    /// The operations on one message get an answer in the form of a conversation, so the first
    /// message is taken. With no messages the result is null, and a successful call can therefore
    /// hold null.
    /// </summary>
    private static Message? CreateMessageFromJson(IDictionary<string, object?> answer) => DictToMessages(answer).FirstOrDefault();

    private static Dictionary<string, SubscribedConversation> CreateSubscribedConversationFromJson(IDictionary<string, object?> answer)
    {
        var conversations = new Dictionary<string, SubscribedConversation>();
        // If "info" is missing or isn't a list, the result is empty rather than an error.
        foreach (var element in answer.GetObject("info") as IList<object?> ?? [])
        {
            var json = (IDictionary<string, object?>)element!;
            var lastMessage = json.GetDictionaryOrDefault("lastMessage");
            // The id is required because it is the key of the result. If two elements have the
            // same id, the later one wins.
            var id = json.GetStringOrThrow("convId");
            // An unread count of -1 means that the answer didn't give one, which keeps it apart
            // from a true 0.
            conversations[id] = new SubscribedConversation(
                id,
                ReadTime(json, "creationTime"),
                ReadTime(json, "modifiedTime"),
                json.GetInt("unreadMsgCount", -1),
                JsonToMessage(lastMessage.GetLong("messageID"), lastMessage, json.GetDouble("modifiedTime")),
                ReadPids(json, "subscribers"),
                json.GetDictionary("meta"));
        }

        return conversations;
    }

    /// <summary>
    /// Entries whose value isn't an object are skipped, which makes the cast below sure to succeed.
    /// </summary>
    private static Dictionary<string, UserPreferences> GetUserPreferencesFromJson(IDictionary<string, object?> answer) => answer
        .Where(static entry => entry.Value is IDictionary<string, object?>)
        .ToDictionary(static entry => entry.Key, static entry =>
        {
            var json = (IDictionary<string, object?>)entry.Value!;
            return new UserPreferences(
                GetUserPreferencesProperty(json, "ignoredUsers"),
                GetUserPreferencesProperty(json, "ignoredBy"),
                GetUserPreferencesProperty(json, "suspensions"),
                GetUserPreferencesProperty(json, "bans"),
                ReadTimeOrNow(json, "modifiedTime"));
        });

    /// <summary>
    /// Null when the answer has no such section, and an empty dictionary when the section is there
    /// without usable entries.
    /// </summary>
    private static Dictionary<string, TimeRange>? GetUserPreferencesProperty(IDictionary<string, object?> json, string key)
    {
        return json.GetDictionary(key)?
            .Where(static entry => entry.Value is IDictionary<string, object?>)
            .ToDictionary(static entry => entry.Key, static entry =>
            {
                var range = (IDictionary<string, object?>)entry.Value!;
                return new TimeRange(ReadBound(range, "beginTime"), ReadBound(range, "endTime"));
            });

        // A bound of 0 becomes null, an open end, and not the date that timestamp 0 stands for.
        // With a beginTime of 1000 and an endTime of 0, the range has a start and no end.
        static DateTime? ReadBound(IDictionary<string, object?> range, string key) => range.GetDouble(key) == 0 ? null : ReadTime(range, key);
    }

    private static ConversationRemoveUsersData ConversationRemoveUsersDataFromJson(IDictionary<string, object?> answer) =>
        new(answer.GetString("conversationID"), ReadPids(answer, "removedQIDs"));

    /// <summary>
    /// The audience is matched loosely: "1:n", "1:N" and "1:many" all give OneToMany. A missing
    /// text fails the { } pattern and, like an unknown one, gives Unspecified.
    /// </summary>
    private static EditConversationData ReadEditedConversation(IDictionary<string, object?> answer) => new(
        answer.GetString("conversationID"),
        answer.GetString("audience") switch
        {
            OneToOne => Audience.OneToOne,
            { } text when text.Equals("1:n", StringComparison.OrdinalIgnoreCase) || text.Equals(OneToMany, StringComparison.OrdinalIgnoreCase) =>
                Audience.OneToMany,
            _ => Audience.Unspecified,
        },
        ReadTimeOrNow(answer, "creationTime"),
        ReadTimeOrNow(answer, "modifiedTime"));

    /// <summary>
    /// The id that was asked for stands in when the answer doesn't repeat it. The players are
    /// sorted into sets by outcome, so a successful call can still contain failed invites.
    /// </summary>
    private static InviteData ReadInvited(IDictionary<string, object?> answer, string? conversationId) => new(
        GetPidSet(answer, "invitedQIDs"),
        GetPidSet(answer, "failedInvites"),
        GetPidSet(answer, "blockedByUsers"),
        GetPidSet(answer, "blockedUsers"),
        GetPidSet(answer, "existingInvites"),
        GetPidSet(answer, "subscribedUsers"),
        answer.GetString("conversationID", conversationId),
        ReadTimeOrNow(answer, "timestamp"));

    private static CancelInviteData ReadCancelled(IDictionary<string, object?> answer, string? conversationId) => new(
        GetPidSet(answer, "cancelledInvites"),
        GetPidSet(answer, "failedInvites"),
        GetPidSet(answer, "unavailableInvites"),
        answer.GetString("conversationID", conversationId),
        ReadTimeOrNow(answer, "timestamp"));

    private static IReadOnlyList<IncomingInvitation> CreateIncomingInvitationsFromJson(IDictionary<string, object?> answer) =>
        ReadInvitations(answer, static (id, player, time) => new IncomingInvitation(id, player, time));

    private static IReadOnlyList<OutgoingInvitation> CreateOutgoingInvitationsFromJson(IDictionary<string, object?> answer) =>
        ReadInvitations(answer, static (id, player, time) => new OutgoingInvitation(id, player, time));

    /// <summary>
    /// Flattens two levels, conversation to player to time, into one list. With c1 holding players
    /// 5 and 7 and c2 holding player 5, the result has three invitations. The delegate decides only
    /// which record is made, so incoming and outgoing invitations share this reader.
    /// </summary>
    private static List<T> ReadInvitations<T>(IDictionary<string, object?> answer, Func<string, Pid, DateTime, T> create)
    {
        var invitations = new List<T>();
        answer.GetDictionaryOrDefault("pendingInvites").SafeForEach<IDictionary<string, object?>>((id, players) =>
            players.SafeForEach<double>((player, time) => invitations.Add(create(id, new Pid(player), TimeUtil.TimestampToDateTime(time)))));
        return invitations;
    }

    /// <summary>
    /// The ignored players are the keys under the asking player's own entry; the values aren't
    /// read.
    /// </summary>
    private static IReadOnlyList<Pid> ReadIgnored(IDictionary<string, object?> answer, Pid? player) =>
        [.. answer.GetDictionaryOrDefault(player?.ToString() ?? "").Keys.Select(static id => new Pid(id))];

    /// <summary>
    /// The languages are the keys of the answer, and their values aren't used.
    /// </summary>
    private static IReadOnlyList<string> GetSupportedLanguagesFromJson(IDictionary<string, object?> answer) => [.. answer.Keys];

    private static HashSet<Pid> GetPidSet(IDictionary<string, object?> json, string key) => [.. ReadPids(json, key)];

    private static List<Pid> ReadPids(IDictionary<string, object?> json, string key) =>
        [.. json.GetListOrDefault<string>(key).Select(static id => new Pid(id))];

    /// <summary>
    /// A missing or empty id gives the default Pid, so a message or conversation without a known
    /// player can still be read.
    /// </summary>
    private static Pid ReadPid(IDictionary<string, object?> json, string key) => json.GetString(key) is { Length: > 0 } id ? new Pid(id) : default;

    private static DateTime ReadTime(IDictionary<string, object?> json, string key) => TimeUtil.TimestampToDateTime(json.GetDouble(key));

    /// <summary>
    /// Falls back on the current time, where ReadTime uses whatever GetDouble gives for a missing
    /// key.
    /// </summary>
    private static DateTime ReadTimeOrNow(IDictionary<string, object?> json, string key) =>
        TimeUtil.TimestampToDateTime(json.GetDouble(key, TimeUtil.CurrentTimestampDouble()));

    private Conversation CreateConversationFromJson(IDictionary<string, object?> json)
    {
        var subscribers = new Dictionary<Pid, DateTime>();
        json.GetDictionaryOrDefault("subscribers")
            .SafeForEach<double>((player, since) => subscribers.Add(new Pid(player), TimeUtil.TimestampToDateTime(since)));
        // Read before the conversation is made, since the last message supplies a fallback when
        // ReadUnread finds no count for anybody else.
        var messages = DictToMessages(json);
        var (unread, unreadByOthers) = ReadUnread(json);
        return new Conversation(
            json.GetString("conversationID"),
            (Snid)json.GetInt("snid"),
            json.GetString("gameID"),
            subscribers,
            ReadPid(json, "creator"),
            ReadTime(json, "creationTime"),
            messages,
            ReadTime(json, "modifiedTime"),
            unread,
            unreadByOthers ?? messages.LastOrDefault()?.MessageId ?? 0,
            json.GetDictionaryOrDefault("meta"));
    }

    /// <summary>
    /// An id whose value isn't an object keeps its key with null, so the caller can see which
    /// conversations weren't delivered.
    /// </summary>
    private Dictionary<string, Conversation?> CreateConversationsFromJson(IDictionary<string, object?> answer) => answer.ToDictionary(
        static entry => entry.Key, entry => entry.Value is IDictionary<string, object?> json ? CreateConversationFromJson(json) : null);

    /// <summary>How many messages the player hasn't read, and the most that anybody else hasn't; null when that isn't known.</summary>
    private (long ByPlayer, long? ByOthers) ReadUnread(IDictionary<string, object?> json)
    {
        // Without a session this is null and matches no reader, so every count falls to the others
        // and the player's stays 0.
        var player = SessionPlayer?.ToString();
        var (byPlayer, byOthers) = (0L, (long?)null);
        json.GetDictionaryOrDefault("unread").SafeForEach<long>((reader, count) =>
        {
            // For player 5, the counts 5: 2, 7: 4 and 9: 1 give 2 for the player and 4 for the
            // others. A negative count of another reader is passed over, so if 7: -1 is the only
            // other entry, the second value stays null.
            if (reader == player)
            {
                byPlayer = count;
            }
            else if (count >= 0)
            {
                byOthers = Math.Max(byOthers ?? 0, count);
            }
        });
        return (byPlayer, byOthers);
    }

    private string? GetUserLanguageFromJson(IDictionary<string, object?> answer) => FindOwn(answer)?.GetString("language");

    /// <summary>
    /// Comparing with true turns a missing entry into false.
    /// </summary>
    private bool GetTranslationStatusFromJson(IDictionary<string, object?> answer) => FindOwn(answer)?.GetBool("translationEnabled") == true;

    /// <summary>The player's own entry. A server has asked for one player only.</summary>
    private IDictionary<string, object?>? FindOwn(IDictionary<string, object?> answer) =>
        (SessionPlayer is { } player ? answer.GetObject(player.ToString()) : answer.Values.FirstOrDefault()) as IDictionary<string, object?>;
}
