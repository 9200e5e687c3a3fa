using Quarn.Qdk.Services.Common;

namespace Spirefold;

// What players tell each other in conversations: how they are called, and that they have won points.
public sealed partial class PlayerNameCache
{
    private const string ScoreChange = "ScoreChange";

    private readonly Subscriptions chatSubscriptions = new();

    /// <summary>Where there is no conversation, nothing is heard.</summary>
    private void FollowChats()
    {
        chatSubscriptions.Dispose();
        var chats = ModelRoot.Instance.ChatManager;
        if (chats.GetChat(ChatManager.kTempSpirefoldConversationId) is { } guild)
        {
            Follow(guild, HandleOldChatMessages);
        }

        if (chats.GetChat(ChatManager.kTempNameChangeConversationId) is { } names)
        {
            Follow(names, HandleChatMessages);
        }

        if (chats.GetChat(ChatManager.kTempNotificationConversationId) is { } notifications)
        {
            Follow(notifications, static _ => { });
        }
    }

    private void Follow(ChatModel chat, Action<IReadOnlyList<ChatMessage>> readAll)
    {
        chatSubscriptions.Add(() => chat.Messages.CollectionModified += OnMessagesModified, () => chat.Messages.CollectionModified -= OnMessagesModified);
        readAll([.. chat.Messages]);

        void OnMessagesModified(object? sender, ObservableList<ChatMessage>.ModifiedEventArgs change)
        {
            if (change.Modification == ListModification.AddRange)
            {
                readAll([.. chat.Messages]);
            }
            else if (change.Modification == ListModification.Add && chat.ConversationId != ChatManager.kTempSpirefoldConversationId)
            {
                HandleChatMessage(change.SingleItem);
            }
        }
    }

    /// <summary>A name that is known from elsewhere is newer.</summary>
    private void HandleOldChatMessages(IReadOnlyList<ChatMessage> messages)
    {
        foreach (var message in messages)
        {
            if (message.Sender is { } sender && NameIn(message) is { } name)
            {
                Learn(sender.Value, name);
            }
        }
    }

    /// <summary>The latest name counts. The one that was given on this device is the player's own.</summary>
    private void HandleChatMessages(IReadOnlyList<ChatMessage> messages)
    {
        var named = new HashSet<Pid>();
        if (PlayerPrefsManager.Preferences.HasKey(NameChangeDialogController.kNameChangePlayerPrefKey))
        {
            named.Add(new Pid(LocalPlayer));
        }

        foreach (var message in messages.Reverse())
        {
            if (message.Sender is not { } sender)
            {
                continue;
            }

            AddPlayer(sender.Value);
            if (NameIn(message) is { } name && named.Add(sender))
            {
                SetPlayerName(sender.Value, name);
            }
        }
    }

    private void HandleChatMessage(ChatMessage? message)
    {
        if (message is not { Sender: { } sender, Metadata: not null })
        {
            return;
        }

        AddPlayer(sender.Value);
        if (NameIn(message) is { } name)
        {
            SetPlayerName(sender.Value, name);
        }
        else if (message.Text == ScoreChange && sender.Value != LocalPlayer)
        {
            queue.AddAgain(sender.Value);
            StartFetching();
        }
    }

    private static string? NameIn(ChatMessage message) =>
        message.Metadata?.TryGetValue(NameChangeDialogController.kNameChangePlayerPrefKey, out var name) == true ? name?.ToString() : null;
}
