/*
 * Wraps a callback as a timeline event; the timeline removes it before running it.
 */
namespace Spirefold;

/// <summary>Calls once.</summary>
public sealed class ArriveTarget(Action callback) : ITimelineAction
{
    public static void Schedule(Timeline timeline, Action callback, float time) => timeline.Insert(time, new ArriveTarget(callback));

    public void TimelineAction() => callback();
}
