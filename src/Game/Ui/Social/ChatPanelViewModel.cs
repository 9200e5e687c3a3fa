using System.Collections;
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>The guild's conversation. Who looks at it has read it.</summary>
public sealed class ChatPanelViewModel : PlayerListViewModel
{
    private ChatModel? chatModel;

    [Authored] public ScrollView? ScrollView { get; set; }

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        chatModel = models is [ChatModel chat, ..] ? chat : null;
        base.Initialize(parent, models);
    }

    public void OpenNameChangeDialog()
    {
        if (ToDoList.Controller is not NameChangeDialogController)
        {
            NameChangeDialogController.Show(null);
        }
    }

    protected override void Follow()
    {
        if (chatModel?.Messages is { } messages)
        {
            Subscriptions.Add(() => messages.CollectionModified += OnChatMessagesUpdated, () => messages.CollectionModified -= OnChatMessagesUpdated);
        }
    }

    protected override void SpawnContents()
    {
        ClearRows();
        foreach (var message in chatModel?.Messages.ToArray() ?? [])
        {
            if (message.Sender is not null)
            {
                SpawnRow(message);
            }
        }

        chatModel?.MarkAllMessagesRead();
        StartRoutine(ScrollToBottom());
    }

    private void OnChatMessagesUpdated(object? sender, EventArgs change) => Refresh();

    private IEnumerator ScrollToBottom()
    {
        yield return Engine.Wait.EndOfFrame;
        ScrollView?.NormalizedPosition = Vector2.Zero;
    }
}
