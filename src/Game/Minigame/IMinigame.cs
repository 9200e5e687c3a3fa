using MinigamePhysics;

namespace Spirefold;

/// <summary>What pegs, the ball and the zones tell their game.</summary>
public interface IMinigame
{
    /// <summary>Seconds since the release, in whole steps.</summary>
    float ElapsedTime { get; }

    /// <summary>1 when the pegs have lost their bounce.</summary>
    float NormalizedTime { get; }

    void AddWinnings(string id, int delta);
    void SetTrigger(CollisionShape zone);
    void End();
}
