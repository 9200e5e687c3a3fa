using MinigamePhysics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>What pegs, the ball and the zones tell their game.</summary>
public interface IMinigame
{
    /// <summary>Seconds since the release, in whole steps.</summary>
    float ElapsedTime { get; }

    /// <summary>1 when the pegs have lost their bounce.</summary>
    float NormalizedTime { get; }

    /// <summary>What rises from a peg that pays; null while nobody looks.</summary>
    SceneObject? FlyoffPrefab { get; }

    SceneObject? FlyoffAnchor { get; }

    void AddWinnings(string id, int delta);
    void SetTrigger(CollisionShape zone);
    void End();
}
