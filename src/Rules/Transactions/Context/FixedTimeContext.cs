namespace TransactionSystem;

/// <summary>A clock that stands still until it is set.</summary>
public sealed class FixedTimeContext : ITimeContext
{
    public DateTimeOffset Now { get; set; } = new(2019, 9, 1, 0, 0, 0, TimeSpan.FromHours(-7));

    /// <summary>Setting it keeps the offset of <see cref="Now"/>.</summary>
    public DateTimeOffset UtcNow
    {
        get => Now.ToUniversalTime();
        set => Now = value.Offset == TimeSpan.Zero
            ? value.ToOffset(Now.Offset)
            : throw new ArgumentException("Value must have an offset of zero.");
    }
}
