using Quarn.Core.QLogger;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Conversation;
using Quarn.Qdk.Services.Vantle;

namespace Spirefold;

/// <summary>The conversations that the player takes part in. What others do there reaches each of them through here.</summary>
public class ChatManager : IDisposable
{
    /// <summary>The guild's.</summary>
    public const string kTempSpirefoldConversationId = "fake_guild_test";

    /// <summary>Here players tell how they are called now.</summary>
    public const string kTempNameChangeConversationId = "fake_namechange_test";

    /// <summary>Here games tell each other that a score changed.</summary>
    public const string kTempNotificationConversationId = "fake_notification_test";

    private const string OpeningTag = "<profanity>";
    private const string ClosingTag = "</profanity>";

    private readonly Dictionary<string, ChatModel> chats = [];
    private readonly VantleClientBase? channel;
    private bool isDisposed;

    /// <param name="channel">Brings the notifier's news. Without one, nothing is missed when a line breaks.</param>
    public ChatManager(
        Observable<Pid> localPlayer, ConversationServiceBase? conversationService, ConversationNotifierBase? notifier = null, VantleClientBase? channel = null)
    {
        (LocalPlayer, ConversationService, Notifier, this.channel) = (localPlayer, conversationService, notifier, channel);
        channel?.SessionEstablished += OnSessionEstablished;
    }

    public Observable<Pid> LocalPlayer { get; }

    public ConversationServiceBase? ConversationService { get; }

    public LoggerBase Logger { get; } = Log<ChatManager>.Instance;

    public ConversationNotifierBase? Notifier
    {
        get;
        set
        {
            if (field is { } former)
            {
                former.ChatMessageReceived -= OnChatMessageReceived;
                former.MessageDeleted -= OnChatMessageDeleted;
                former.MessageEdited -= OnChatMessageEdited;
            }

            field = value;
            if (value is not null)
            {
                value.ChatMessageReceived += OnChatMessageReceived;
                value.MessageDeleted += OnChatMessageDeleted;
                value.MessageEdited += OnChatMessageEdited;
            }
        }
    }

    /// <summary>Null for a conversation that nobody has opened. The game itself opens none.</summary>
    public ChatModel? GetChat(string chatId) => chats.GetValueOrDefault(chatId);

    /// <summary>Joins a conversation, and keeps it until the end.</summary>
    public ChatModel Open(string chatId) => chats.TryGetValue(chatId, out var known) ? known : chats[chatId] = new ChatModel(chatId, this);

    /// <summary>The text without the marks that the service puts around rude words.</summary>
    /// <param name="whitelistTerms">Words that are no rude ones, whatever the service says.</param>
    /// <param name="hides">Puts stars in the place of all others.</param>
    public static string ParseConversationProfanity(string message, SplitProtoSetting? whitelistTerms, bool hides = false)
    {
        var harmless = new HashSet<string>(whitelistTerms?.stringArray ?? [], StringComparer.CurrentCultureIgnoreCase);
        while (message.IndexOf(ClosingTag, StringComparison.Ordinal) is >= 0 and var end)
        {
            // The innermost pair comes first. A mark that closes nothing was typed by somebody.
            var begin = message.LastIndexOf(OpeningTag, end, StringComparison.Ordinal);
            if (begin < 0)
            {
                break;
            }

            var word = message[(begin + OpeningTag.Length)..end];
            message = message.Remove(begin, end + ClosingTag.Length - begin);
            message = message.Insert(begin, hides && !harmless.Contains(WholeWord(message, begin, word)) ? new string('*', word.Length) : word);
        }

        return message;
    }

    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    protected virtual void Dispose(bool disposing)
    {
        if (disposing && !isDisposed)
        {
            Notifier = null;
            channel?.SessionEstablished -= OnSessionEstablished;
        }

        isDisposed = true;
    }

    /// <summary>With what stands around the place, up to the next white space.</summary>
    private static string WholeWord(string text, int place, string word)
    {
        var (from, to) = (place, place);
        while (from > 0 && !char.IsWhiteSpace(text[from - 1]))
        {
            from--;
        }

        while (to < text.Length && !char.IsWhiteSpace(text[to]))
        {
            to++;
        }

        return text[from..place] + word + text[place..to];
    }

    /// <summary>What others wrote while there was no line has told nobody.</summary>
    private void OnSessionEstablished(object? sender, EventArgs args)
    {
        foreach (var chat in chats.Values)
        {
            chat.CatchUp();
        }
    }

    private void OnChatMessageReceived(object? sender, ConversationMessageEventArgs e) => GetChat(e.ConversationId ?? "")?.OnMessageReceived(e);

    private void OnChatMessageDeleted(object? sender, ConversationMessageDeletedEventArgs e) => GetChat(e.ConversationId ?? "")?.OnMessageDeleted(e);

    private void OnChatMessageEdited(object? sender, ConversationMessageEditedEventArgs e) => GetChat(e.ConversationId ?? "")?.OnMessageEdited(e);
}
