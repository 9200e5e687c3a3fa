namespace Spirefold;

/// <summary>A building whose game can be played now.</summary>
internal sealed class MinigamePicks() : BuildingPickType<MinigameReadyDataController>(Pin)
{
    private static readonly RecordName<ProtoPrefab> Pin = new("MinigameGuitarPick");

    /// <summary>A guest who has played first goes home to collect.</summary>
    public override bool CanSpawn =>
        !QuestHints.BlockMinigamePicks.Value && !(Board.Visiting && ToDoList.HasController<CollectMinigameDialogControllerVisit>());

    /// <summary>What counts as locked is the player's own land, which says nothing of a host's.</summary>
    public override bool MarksLockedLand => Board.Visiting;

    public override IEnumerable<int> GetTileIndices() => FindReady();

    /// <summary>One that waits for its next level says that first.</summary>
    public static IEnumerable<int> FindReady() =>
        from building in Board.MinigameBuildings
        let game = GetGame(building.Value)
        where game is not null && MinigameReady.GetCooldownSeconds(game) <= 0 && (Board.Visiting || Board.Get(building.Key) is not { } tile || !TapUpgradeXp.CanUpgrade(tile))
        select building.Key;

    protected override void Update(MinigameReadyDataController data, int tileIndex) => data.SetData(tileIndex, GetGame(Board.MinigameBuildings[tileIndex])!);

    protected override void Bind(GuitarPick pick, MinigameReadyDataController data) => pick.SceneObject.Get<MinigameGuitarPickViewModel>()?.Initialize(data);

    protected override bool HandleClick(MinigameReadyDataController data) => data.HandleClick();

    /// <summary>What a host offers changes from day to day, whatever his hall was built for.</summary>
    private static string? GetGame(string game) => ToDoList.Find<VisitController>() is { } visit ? visit.PlayableMinigame : game;
}
