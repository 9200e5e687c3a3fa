/*
 * Lets callers read the time without depending on the system clock.
 */
namespace TransactionSystem;

public interface ITimeContext
{
    DateTimeOffset Now { get; }

    DateTimeOffset UtcNow { get; }
}
