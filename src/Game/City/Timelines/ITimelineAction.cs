namespace Spirefold;

/// <summary>Something that happens at a time.</summary>
public interface ITimelineAction
{
    void TimelineAction();

    string DebugString() => GetType().Name;
}
