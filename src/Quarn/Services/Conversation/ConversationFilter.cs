/*
 * One bit for each part, so they combine: Subscribers | Messages is 1 + 32 = 33.
 */
namespace Quarn.Qdk.Services.Conversation;

/// <summary>What to send of a conversation.</summary>
[Flags]
public enum ConversationFilter
{
    Subscribers = 1,
    Likes = 2,
    Readers = 4,
    BlockedUsers = 8,
    HiddenUsers = 16,
    Messages = 32,
    Unread = 64,
    Meta = 128,
    Creator = 256,
    Translations = 512,
}
