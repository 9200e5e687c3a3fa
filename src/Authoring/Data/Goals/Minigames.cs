namespace Spirefold.Authoring;

/// <summary>The drop game: at home, at friends, and in the city of our neighbour.</summary>
internal static class Minigames
{
    public const string Home = "Pachinko";
    public const string Visit = "PachinkoVisit";
    public const string Neighbour = "BasketballVisit";

    public static IEnumerable<ProtoData> All =>
    [
        Make(Home, "MinigameSoccer", hours: 4, luckyRewards: 3),
        Make(Visit, "MinigameSoccer", hours: 2, luckyRewards: 2),
        Make(Neighbour, "MinigameBasketball", hours: 2, luckyRewards: 2),
    ];

    private static ProtoMinigame Make(string id, string prefab, int hours, int luckyRewards) => new()
    {
        id = id,
        PrefabPath = prefab,
        CooldownSeconds = hours * 3600,
        Icon = $"icon_{prefab}",
        Banner = $"banner_{prefab}",
        MinimumLuckyRewards = luckyRewards,
    };
}
