/*
 * Passes on the system clock's readings, with no state of its own.
 */
namespace TransactionSystem;

/// <summary>The device's clock.</summary>
public sealed class DefaultTimeContext : ITimeContext
{
    public DateTimeOffset Now => DateTimeOffset.Now;

    public DateTimeOffset UtcNow => DateTimeOffset.UtcNow;
}
