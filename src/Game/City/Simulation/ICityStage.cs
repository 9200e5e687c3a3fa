namespace Spirefold;

/// <summary>Those who show the life of the city. Without them it goes on unseen.</summary>
public interface ICityStage
{
    /// <summary>Null when there is no such template.</summary>
    ICityAgentView? Show(ICityAgent agent);

    void Return(ICityAgentView view);

    /// <summary>Where rewards of a building rise; null when nothing stands there.</summary>
    IBlipQueue? FindBuilding(int tile);

    /// <summary>Something passes between a car and the building where it stops.</summary>
    /// <param name="interaction">The template that shows it.</param>
    void ShowInteraction(ICityAgentView car, int tile, string interaction);

    /// <summary>Coins that the player took from a passing car.</summary>
    void ShowTappedCoins(ICityAgentView view, int amount);
}
