using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Conversation;

/// <summary>A text in a conversation. Visibility, language and translations take no part in its equality.</summary>
/// <param name="MessageId">Counts up from 1 in each conversation.</param>
/// <param name="Pid">The author.</param>
/// <param name="Text">By somebody else: never resolve a tag in it.</param>
/// <param name="Visibility">Null for a message that may be shown.</param>
/// <param name="Translations">By language; null when there is none.</param>
public sealed record Message(
    long MessageId,
    Pid Pid,
    DateTime CreationTime,
    string? Text,
    IDictionary<string, object?>? Meta,
    MessageVisibility? Visibility = null,
    string? Language = null,
    IReadOnlyDictionary<string, string>? Translations = null)
{
    public bool Equals(Message? other) =>
        other is not null && MessageId == other.MessageId && Pid == other.Pid && CreationTime == other.CreationTime && Text == other.Text
        && ConversationEquality.OfContents(Meta, other.Meta);

    public override int GetHashCode() => MessageId.GetHashCode();
}
