using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// The game's time, for the device and the game server that it brings along. It is the device's, but never goes back: when that was ahead
/// and is put right, the game's goes on from where it was, only as long as somebody plays, until the other has caught up. So nothing
/// that was played lies in the future, and no hour pays twice.
/// </summary>
internal sealed class EngineTimeContext : ITimeContext
{
    private static readonly PerHost<EngineTimeContext> Current = new(static () => new EngineTimeContext());

    private readonly Lock gate = new();
    private DateTimeOffset reached;
    private double reachedAt;

    private EngineTimeContext()
    {
    }

    public static EngineTimeContext Instance => Current.Value;

    public DateTimeOffset Now => UtcNow.ToLocalTime();

    public DateTimeOffset UtcNow
    {
        get
        {
            lock (gate)
            {
                var device = Clock.UtcNow;
                Reach(device >= reached ? device : reached + TimeSpan.FromSeconds(Clock.Real - reachedAt));
                return reached;
            }
        }
    }

    /// <summary>Something was played at that time already.</summary>
    public void GoOnFrom(DateTimeOffset played)
    {
        lock (gate)
        {
            if (played > reached)
            {
                Reach(played.ToUniversalTime());
            }
        }
    }

    private void Reach(DateTimeOffset time) => (reached, reachedAt) = (time, Clock.Real);
}
