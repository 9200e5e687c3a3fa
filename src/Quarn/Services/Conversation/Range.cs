namespace Quarn.Qdk.Services.Conversation;

/// <summary>Some of a conversation's messages. A limit of 0 sets none.</summary>
public sealed record Range(long Begin, long End, int Limit)
{
    public Range(int limit)
        : this(long.MinValue, long.MaxValue, limit)
    {
    }
}
