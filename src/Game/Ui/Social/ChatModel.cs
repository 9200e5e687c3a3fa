namespace Spirefold;

/// <summary>The conversation of the player's guild.</summary>
public abstract class ChatModel
{
    /// <param name="languageCode">Two letters.</param>
    public abstract Task SendMessage(string text, IReadOnlyDictionary<string, int> metadata, string languageCode);
}
