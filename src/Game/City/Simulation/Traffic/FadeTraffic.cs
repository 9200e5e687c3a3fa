namespace Spirefold;

/// <summary>Lets an agent fade while another one is at the same place, and come back after it.</summary>
internal sealed class FadeTraffic(ICityAgent agent, TrafficCapsuleChain other, bool isColliding) : ITimelineAction
{
    /// <summary>How long it takes until nothing is seen any more.</summary>
    public const float Seconds = 0.3f;

    public static void Schedule(Timeline timeline, ICityAgent agent, TrafficCapsuleChain other, bool isColliding, float time) =>
        timeline.Insert(isColliding ? time - Seconds : time, new FadeTraffic(agent, other, isColliding));

    public void TimelineAction()
    {
        if (!other.IsDead)
        {
            agent.Fade(isColliding);
        }
    }
}
