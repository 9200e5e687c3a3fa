namespace Spirefold;

/// <summary>When content is chosen: before the player is known, right after, or later.</summary>
public enum BatchContext
{
    Tier0 = 0,
    Tier1 = 1,
    GameState = 2,
}
