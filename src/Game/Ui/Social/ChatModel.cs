using System.Globalization;
using Quarn.Core.Tasks;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Conversation;

namespace Spirefold;

/// <summary>One conversation, as screens show it: its latest messages, and how many of them are new to the player.</summary>
public sealed partial class ChatModel
{
    private const int MaxMessageCount = 75;

    private readonly ChatManager chatManager;
    private bool isFetching;
    private bool mustFetchAgain;

    /// <summary>Joins the conversation and fetches what was written.</summary>
    public ChatModel(string conversationId, ChatManager chatManager)
    {
        (ConversationId, this.chatManager) = (conversationId, chatManager);
        Join();
    }

    public event Action? ChatDataFetched;

    public event Action? ChatFetchFailed;

    public string ConversationId { get; }

    /// <summary>0 before there is any.</summary>
    public long LastChatMessageId { get; private set; }

    public Observable<bool> LastFetchSucceeded { get; } = new();

    /// <summary>Who takes part, and who wrote.</summary>
    public ObservableHashSet<Pid> Players { get; } = [];

    /// <summary>The oldest first.</summary>
    public ObservableList<ChatMessage> Messages { get; } = [];

    public Observable<int> UnreadMessages { get; } = new();

    private ConversationServiceBase Service => chatManager.ConversationService ?? throw new InvalidOperationException("There is no conversation service.");

    public void RetryFetch()
    {
        if (LastFetchSucceeded.Value)
        {
            chatManager.Logger.Error("ChatModel::RetryFetch - Last Fetch was successful");
        }
        else
        {
            Fetch();
        }
    }

    /// <summary>After a break of the line. Before the first answer there is nothing to catch up with.</summary>
    public void CatchUp()
    {
        if (isFetching)
        {
            mustFetchAgain = true;
        }
        else if (LastFetchSucceeded.Value)
        {
            Fetch();
        }
        else
        {
            Join();
        }
    }

    public Task<Result<Message?, ConversationMessageError>> SendMessage(string text, IDictionary<string, object?> metadata, string twoLetterLocaleCode) =>
        LastFetchSucceeded.Value
            ? Service.Message(new MessageParameters.Builder(ConversationId, text, twoLetterLocaleCode) { MetaData = metadata }.Build())
            : Task.FromResult(Result<Message?, ConversationMessageError>.Error(
                new ErrorInfo<ConversationMessageError>(ConversationMessageError.PreconditionFailure, "Conversation service not connected")));

    /// <summary>A notice from game to game, which no player reads.</summary>
    public Task Tell(string notice) => SendMessage(
        notice, new Dictionary<string, object?> { ["MessageType"] = (int)ChatMessage.MessageType.Notification }, CultureInfo.CurrentUICulture.TwoLetterISOLanguageName);

    /// <summary>It goes when the service tells everybody.</summary>
    public void RemoveMessage(ChatMessage message)
    {
        message.Metadata ??= new Dictionary<string, object?>();
        message.Metadata[ChatMessage.kMetadataKeyRemoveMessage] = true;
        Service.EditMessage(message.ConversationId, message.Id, message.Metadata).LogIfAnyErrors(chatManager.Logger, "ChatModel.RemoveMessage");
    }

    public void MarkAllMessagesRead()
    {
        UnreadMessages.Value = 0;
        if (LastChatMessageId > 0)
        {
            Service.MarkRead(ConversationId, LastChatMessageId, ConversationFilter.Unread).LogIfAnyErrors(chatManager.Logger, "ChatModel.MarkAllMessagesRead");
        }
    }

    public bool IsFirstUnreadMessage(int messageIndex) => UnreadMessages.Value > 0 && messageIndex == Messages.Count - UnreadMessages.Value;

    public bool IsGuildConversation(string conversationId) => conversationId == ConversationId;

    public Task<Result<ConversationReadError>> BlockUser(Pid playerId) => Service.IgnoreUsers([playerId]);

    public Task<Result<ConversationReadError>> UnblockUser(Pid playerId) => Service.AcknowledgeUsers([playerId]);

    /// <summary>Null when the service doesn't say.</summary>
    public async Task<IReadOnlyCollection<Pid>?> GetBlockedUsers() => await Service.GetIgnoredUsers() is { IsSuccessful: true } answer ? answer.SuccessValue : null;

    public Task<Result<Message?, ConversationMessageError>> ReportMessage(ChatMessage message) =>
        Service.ReportMessage(new ReportMessageParameters.Builder(ConversationId, message.Id) { CategoryCodes = ReportCategoryCode.Other }.Build());

    public Task<Result<Conversation, ConversationReadError>> ReportUser(Pid playerId) =>
        Service.ReportUsers(new ReportUsersParameters.Builder(ConversationId) { OffensivePids = [playerId], CategoryCodes = ReportCategoryCode.Other }.Build());

    private void Join() =>
        Service.Join(new JoinParameters.Builder(ConversationId).Build()).CallbackOrLogErrors(chatManager.Logger, "ChatModel.Join", _ => Fetch());

    private void Fetch()
    {
        isFetching = true;
        const ConversationFilter Attributes = ConversationFilter.Subscribers | ConversationFilter.Messages | ConversationFilter.Unread | ConversationFilter.Meta;
        Service.Get([ConversationId], Attributes, null, new Quarn.Qdk.Services.Conversation.Range(MaxMessageCount))
            .CallbackOrLogErrors(chatManager.Logger, "ChatModel.Fetch", fetched => Take(fetched.Result));
    }
}
