using Quarn.Qdk.Services.Common;

namespace Spirefold;

/// <summary>What somebody wrote; in lists of players, only who it is. It is ordered by time.</summary>
public sealed class ChatMessage : IComparable<ChatMessage>
{
    /// <summary>True in the metadata of what the author took back.</summary>
    public const string kMetadataKeyRemoveMessage = "remove";

    public enum MessageType
    {
        Notification = 0,
        Chat = 1,
        ConnectFailed = 2,
    }

    /// <summary>Null for what no player wrote.</summary>
    public Pid? Sender { get; init; }

    public string Text { get; init; } = "";

    public IDictionary<string, object?>? Metadata { get; set; }

    public DateTimeOffset CreationTime { get; init; }

    /// <summary>The service's; 0 for what the device made.</summary>
    public long Id { get; init; }

    public string ConversationId { get; init; } = "";

    /// <summary>Stands for a player in a list.</summary>
    public static ChatMessage Of(long player) => new() { Sender = new Pid(player), CreationTime = ModelRoot.Instance.TimeContext.UtcNow };

    public int CompareTo(ChatMessage? other) => CreationTime.CompareTo(other?.CreationTime ?? DateTimeOffset.MinValue);
}
