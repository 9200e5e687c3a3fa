namespace Spirefold;

/// <summary>Those who show the life of the city. Without them it goes on unseen.</summary>
public interface ICityStage
{
    /// <summary>Null when there is no such template.</summary>
    ICityAgentView? Show(ICityAgent agent);

    void Return(ICityAgentView view);

    /// <summary>Where rewards of a building rise; null when nothing stands there.</summary>
    IBlipQueue? FindBuilding(int tile);

    /// <summary>Coins that the player took from a passing car.</summary>
    void ShowTappedCoins(ICityAgentView view, int amount);
}
