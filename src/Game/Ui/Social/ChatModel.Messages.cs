using Quarn.Core.Util;
using Quarn.Qdk.Services.Conversation;

namespace Spirefold;

// What the service delivers, at once or one by one. Each message is shown once, whichever way it comes.
public sealed partial class ChatModel
{
    internal void OnMessageReceived(ConversationMessageEventArgs e)
    {
        if (ShouldHideMessage(e.Message) || (!isFetching && e.Message.MessageId <= LastChatMessageId))
        {
            return;
        }

        LastChatMessageId = Math.Max(LastChatMessageId, e.Message.MessageId);
        UnreadMessages.Value++;
        Players.Add(e.Message.Pid);
        Messages.Add(ToChatMessage(e.Message));
        if (Messages.Count > MaxMessageCount)
        {
            Messages.RemoveAt(0);
        }
    }

    internal void OnMessageDeleted(ConversationMessageDeletedEventArgs e) => HideMessage(e.Message.MessageId);

    internal void OnMessageEdited(ConversationMessageEditedEventArgs e)
    {
        if (ShouldHideMessage(e.Message))
        {
            HideMessage(e.Message.MessageId);
        }
        else if (FindMessage(e.Message.MessageId) is >= 0 and var index)
        {
            var message = Messages[index];
            message.Metadata = e.Message.Meta;
            Messages[index] = message;
        }
    }

    private static bool ShouldHideMessage(Message message) =>
        message.Visibility is not null
        || message.Meta is not { Count: > 0 }
        || message.Pid.Value < 1
        || message.Meta.TryGetValue(ChatMessage.kMetadataKeyRemoveMessage, out var isRemoved) && isRemoved is true;

    private void Take(Result<Dictionary<string, Conversation?>, ConversationReadError> fetched)
    {
        isFetching = false;
        if (!fetched.IsSuccessful)
        {
            Players.Clear();
            Messages.Clear();
            Messages.Add(new ChatMessage
            {
                Sender = chatManager.LocalPlayer.Value,
                Text = "Failed to fetch chat :(",
                Metadata = new Dictionary<string, object?> { ["MessageType"] = ChatMessage.MessageType.ConnectFailed },
                CreationTime = ModelRoot.Instance.TimeContext.Now,
            });
            LastFetchSucceeded.Value = false;
            ChatFetchFailed?.Invoke();
        }
        else
        {
            Show(fetched.SuccessValue.GetValueOrDefault(ConversationId));
            ChatDataFetched?.Invoke();
            LastFetchSucceeded.Value = true;
        }

        if (mustFetchAgain)
        {
            mustFetchAgain = false;
            CatchUp();
        }
    }

    private void Show(Conversation? conversation)
    {
        var delivered = conversation?.Messages ?? [];
        var last = delivered.Count > 0 ? delivered[^1].MessageId : 0;

        // These came by themselves after the service had answered.
        ChatMessage[] later = [.. Messages.Where(m => m.Id > last)];
        var shown = delivered.Index().Where(static m => !ShouldHideMessage(m.Item)).ToArray();
        Players.Clear();
        Players.UnionWith((conversation?.Subscribers.Keys ?? []).Concat(later.Select(static m => m.Sender!.Value)));
        Messages.Clear();
        Messages.AddRange(shown.Select(m => ToChatMessage(m.Item)).Concat(later).OrderBy(static m => m.CreationTime).TakeLast(MaxMessageCount));
        LastChatMessageId = Math.Max(LastChatMessageId, last);
        UnreadMessages.Value = shown.Count(m => m.Index >= delivered.Count - (conversation?.UnreadMessages ?? 0)) + later.Length;
    }

    private ChatMessage ToChatMessage(Message message) => new()
    {
        Sender = message.Pid,
        Text = message.Text ?? "",
        Metadata = message.Meta,
        CreationTime = new DateTimeOffset(message.CreationTime.ToUniversalTime()),
        Id = message.MessageId,
        ConversationId = ConversationId,
    };

    private int FindMessage(long messageId)
    {
        for (var i = 0; i < Messages.Count; i++)
        {
            if (Messages[i].Id == messageId)
            {
                return i;
            }
        }

        return -1;
    }

    private void HideMessage(long messageId)
    {
        if (FindMessage(messageId) is >= 0 and var index)
        {
            Messages.RemoveAt(index);
        }
    }
}
