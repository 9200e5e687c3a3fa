namespace Spirefold.Authoring;

/// <summary>The drop game: at home, at friends, and in the city of our neighbour.</summary>
internal static class Minigames
{
    public const string Home = "Pachinko";
    public const string Visit = "PachinkoVisit";
    public const string Neighbour = "BasketballVisit";

    public static IEnumerable<ProtoData> All =>
    [
        Make(Home, DropBoards.Football, hours: 4, luckyRewards: 3),
        Make(Visit, DropBoards.Football, hours: 2, luckyRewards: 2),
        Make(Neighbour, DropBoards.Basketball, hours: 2, luckyRewards: 2),
    ];

    private static ProtoMinigame Make(string id, string prefab, int hours, int luckyRewards) => new()
    {
        id = id,
        PrefabPath = prefab,
        CooldownSeconds = hours * 3600,
        Icon = $"icon_{prefab}",
        Banner = $"banner_{prefab}",
        MinimumLuckyRewards = luckyRewards,
        InvalidOutcomes = MinigamePachinkoSimulation.FindRemaps(DropBoards.Sweep(prefab), 0),
        UnluckyOutcomes = MinigamePachinkoSimulation.FindRemaps(DropBoards.Sweep(prefab), luckyRewards),
    };
}
