using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Track;

/// <summary>Counts what happened within the last while, against a limit.</summary>
internal sealed class FloodWindow
{
    private readonly Lock gate = new();
    private readonly Queue<(int Count, DateTime Time)> items = [];
    private int total;

    /// <summary>Counts so many more, and returns how many of them are beyond the limit.</summary>
    public int Add(int count, int max, TimeSpan span)
    {
        if (span <= TimeSpan.Zero || max <= 0)
        {
            return 0;
        }

        lock (gate)
        {
            // A clock that was set back must not keep the window full.
            var now = TimeUtil.CurrentDateTime();
            while (items.TryPeek(out var oldest) && (now - oldest.Time).Duration() > span)
            {
                total -= items.Dequeue().Count;
            }

            var fitting = Math.Min(count, max - total);
            if (fitting > 0)
            {
                items.Enqueue((fitting, now));
                total += fitting;
            }

            return count - Math.Max(fitting, 0);
        }
    }
}
