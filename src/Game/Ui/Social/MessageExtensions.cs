namespace Spirefold;

/// <summary>Offered to conversations that the game itself has a word in.</summary>
public static class MessageExtensions
{
    /// <summary>Puts a message where its time belongs, unless one beside it says the same. An empty list stays empty: nothing was fetched yet.</summary>
    public static void TryInjectMessage(this ObservableList<ChatMessage> messages, ChatMessage? messageToInject)
    {
        if (messageToInject is null || messages.Count == 0)
        {
            return;
        }

        var found = messages.BinarySearch(messageToInject);
        var place = found < 0 ? ~found : found;
        for (var i = Math.Max(place - 1, 0); i <= Math.Min(place + 1, messages.Count - 1); i++)
        {
            if (AreMessagesEqual(messages[i], messageToInject))
            {
                return;
            }
        }

        messages.Insert(place, messageToInject);
    }

    public static bool AreMessagesEqual(ChatMessage m1, ChatMessage m2) => ReferenceEquals(m1.Metadata, m2.Metadata) || m1.Text == m2.Text;
}
