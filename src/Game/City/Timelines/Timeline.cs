namespace Spirefold;

/// <summary>
/// What is to happen, in order of time. It has no clock: its owner moves it on. What is due at the same time happens in the order in which
/// it was inserted.
/// </summary>
public sealed class Timeline
{
    /// <summary>The latest first, so that what happens next is taken off the end.</summary>
    private readonly List<(double Due, ITimelineAction? Action)> events = [];

    private double now;

    public static Timeline RealtimeInstance => ModelRoot.Instance.RealtimeTimeline;

    public static Timeline BogInstance => ModelRoot.Instance.BogTimeline;

    /// <param name="timeFromNow">In seconds. Inside of an action now is the moment at which that one was due.</param>
    /// <param name="action">Without one, time passes and nothing happens.</param>
    public void Insert(float timeFromNow, ITimelineAction? action)
    {
        var due = now + timeFromNow;
        var (low, high) = (0, events.Count);
        while (low < high)
        {
            var middle = (low + high) / 2;
            (low, high) = events[middle].Due > due ? (middle + 1, high) : (low, middle);
        }

        events.Insert(low, (due, action));
    }

    /// <summary>Everything that comes due happens now, also what an action inserts within that time.</summary>
    public void Update(float dt) => MoveTo(now + Math.Max(0, dt));

    /// <summary>Lets all that is planned happen at once.</summary>
    public void Finish()
    {
        while (events is [.., var next])
        {
            MoveTo(Math.Max(now, next.Due));
        }
    }

    /// <summary>Seconds until the next event; 0 without one.</summary>
    public float PeekDelay() => events is [.., var next] ? (float)(next.Due - now) : 0;

    public bool HasEvents() => events.Count > 0;

    /// <summary>Forgets what was planned.</summary>
    public void Reset() => events.Clear();

    private void MoveTo(double end)
    {
        while (events is [.., var next] && next.Due <= end)
        {
            events.RemoveAt(events.Count - 1);
            now = Math.Max(now, next.Due);
            next.Action?.TimelineAction();
        }

        now = end;
    }
}
