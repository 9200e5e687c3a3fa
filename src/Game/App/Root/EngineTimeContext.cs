using System.Globalization;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// The game's time, for the device and the game server that it brings along. It is the device's, but never goes back: when that was ahead
/// and is put right, the game's goes on from where it was until the other has caught up. So nothing that was played lies in the future.
/// What counts until then is the time that nobody can set: while somebody plays, and while the computer is on or asleep. So a clock that
/// is turned back and forth pays no hour twice.
/// </summary>
internal sealed class EngineTimeContext : ITimeContext
{
    private const string AheadKey = "GameTimeAhead";

    private static readonly PerHost<EngineTimeContext> Current = new(static () => new EngineTimeContext());

    private readonly Lock gate = new();

    // A clock that was never set, as its battery is empty, is behind this.
    private DateTimeOffset reached = TimeBasedTransaction.EarliestPossibleTime;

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

    /// <summary>Keeps how long the computer has been on at this time, if the clock is behind.</summary>
    public void Remember()
    {
        var now = UtcNow;
        if (now > Clock.UtcNow)
        {
            Preferences.Set(AheadKey, string.Create(CultureInfo.InvariantCulture, $"{now.UtcTicks} {Clock.UpTime.Ticks}"));
        }
        else if (Preferences.Has(AheadKey))
        {
            Preferences.Delete(AheadKey);
        }
    }

    /// <summary>Comes before anything is played.</summary>
    public void Recall()
    {
        if (Preferences.GetText(AheadKey).Split(' ') is [var reachedText, var upTimeText]
            && long.TryParse(reachedText, CultureInfo.InvariantCulture, out var ticks)
            && long.TryParse(upTimeText, CultureInfo.InvariantCulture, out var upTime)
            && ticks > 0 && ticks < DateTime.MaxValue.Ticks / 2)
        {
            // Started anew since, it has been on for all of that.
            var since = Clock.UpTime.Ticks - (Clock.UpTime.Ticks < upTime ? 0 : upTime);
            GoOnFrom(new DateTimeOffset(ticks + since, TimeSpan.Zero));
        }
    }

    private void Reach(DateTimeOffset time) => (reached, reachedAt) = (time, Clock.Real);
}
