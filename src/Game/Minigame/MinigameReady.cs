namespace Spirefold;

/// <summary>When a minigame can be played again, and the moment at which that comes.</summary>
public sealed class MinigameReady : ITimelineAction
{
    private const float UsualCooldown = 7_200;

    private readonly string id;
    private readonly Timeline timeline;
    private bool killed;

    private MinigameReady(string id, Timeline timeline) => (this.id, this.timeline) = (id, timeline);

    /// <summary>0 or less when it is ready.</summary>
    public static float GetCooldownSeconds(string? minigameId) =>
        !string.IsNullOrEmpty(minigameId) && ModelRoot.Instance.LocalPlayerInfo.Blob.LastMinigameTimes.TryGetValue(minigameId, out var played)
            ? GetMaxCooldownSeconds(minigameId) - (float)(MinigameSystem.TimeContext.UtcNow - played).TotalSeconds
            : 0;

    public static float GetMaxCooldownSeconds(string minigameId) =>
        ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoMinigame>(minigameId)?.CooldownSeconds ?? UsualCooldown;

    public static MinigameReady Schedule(string id, Timeline timeline)
    {
        var action = new MinigameReady(id, timeline);
        timeline.Insert(GetCooldownSeconds(id), action);
        return action;
    }

    public void Kill() => killed = true;

    public void TimelineAction()
    {
        if (!killed && !Reschedule())
        {
            ModelRoot.Instance.MinigameSystem.MinigameReady(id);
        }
    }

    public string DebugString() => killed ? "Killed" : $"Minigame {id} Ready";

    /// <summary>It may have been played again meanwhile.</summary>
    private bool Reschedule()
    {
        var cooldown = GetCooldownSeconds(id);
        if (cooldown > 0)
        {
            timeline.Insert(cooldown, this);
        }

        return cooldown > 0;
    }
}
