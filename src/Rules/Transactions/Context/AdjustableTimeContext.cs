namespace TransactionSystem;

/// <summary>A clock beside the device's.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public sealed class AdjustableTimeContext(TimeSpan offset) : ITimeContext
{
    public Observable<TimeSpan> Offset { get; } = new(offset);

    public DateTimeOffset Now => DateTimeOffset.Now + Offset.Value;

    public DateTimeOffset UtcNow => DateTimeOffset.UtcNow + Offset.Value;
}
