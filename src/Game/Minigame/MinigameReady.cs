namespace Spirefold;

/// <summary>When a minigame can be played again.</summary>
public static class MinigameReady
{
    private const float UsualCooldown = 7_200;

    /// <summary>0 or less when it is ready.</summary>
    public static float GetCooldownSeconds(string? minigameId)
    {
        var game = ModelRoot.Instance;
        if (minigameId is null || !game.LocalPlayerInfo.Blob.LastMinigameTimes.TryGetValue(minigameId, out var played))
        {
            return 0;
        }

        var cooldown = game.ProtoDB.GetDataByTypeAndId<ProtoMinigame>(minigameId)?.CooldownSeconds ?? UsualCooldown;
        return cooldown - (float)(MinigameSystem.TimeContext.UtcNow - played).TotalSeconds;
    }
}
