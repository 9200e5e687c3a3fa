namespace Spirefold;

/// <summary>Minigames count their days from 17:00 UTC on.</summary>
public sealed class MinigameRollOver : ITimelineAction
{
    private const int SecondsOfDay = 86_400;

    private readonly Action announce;
    private readonly Timeline timeline;

    private MinigameRollOver(Action announce, Timeline timeline) => (this.announce, this.timeline) = (announce, timeline);

    public static DateTimeOffset Epoch => AcknowledgeContest.Epoch;

    private static double TotalSeconds => (MinigameSystem.TimeContext.UtcNow - Epoch).TotalSeconds;

    /// <summary>The number of the current day. What is drawn by chance is the same all day.</summary>
    public static int GetMinigameSalt() => (int)(TotalSeconds / SecondsOfDay);

    /// <summary>Whole seconds until the next day, never 0.</summary>
    public static float GetCooldownSeconds() => SecondsOfDay - (int)(TotalSeconds - ((double)GetMinigameSalt() * SecondsOfDay));

    public static MinigameRollOver Schedule(Action announce, Timeline timeline)
    {
        var action = new MinigameRollOver(announce, timeline);
        action.Reschedule();
        return action;
    }

    public void TimelineAction()
    {
        announce();
        Reschedule();
    }

    public string DebugString() => "Minigame Rollover";

    private void Reschedule() => timeline.Insert(GetCooldownSeconds(), this);
}
