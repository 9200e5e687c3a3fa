using Spirefold.Engine;

namespace Spirefold;

/// <summary>Pays out what a game has won. However the card goes, nothing is lost: what isn't collected is offered again.</summary>
public abstract class CollectMinigameDialogController(string cityId, string minigameId) : CollectController
{
    // What the player wants to complete first.
    private ProtoProject[] awaited = [];

    /// <summary>One that was left for later lets the celebration go first, and the gifts.</summary>
    public override ToDoList.Priority Priority => awaited.Length > 0 ? ToDoList.Priority.LOW : ToDoList.Priority.MID;

    private Dictionary<string, int> Winnings
    {
        get
        {
            // The record counts balls and landings too.
            var database = ModelRoot.Instance.ProtoDB;
            return LocalPlayerInfo.Instance.Blob.Minigames.GetValueOrDefault(minigameId).EmptyIfNull()
                .Where(entry => database.GetDataByTypeAndId<ProtoCurrency>(entry.Key) is not null).ToDictionary(static entry => entry.Key, static entry => entry.Value.Value);
        }
    }

    public override ToDoList.State CheckState() =>
        awaited.Length > 0 && Array.TrueForAll(awaited, static a => ProjectMonitoringSystem.Instance.Projects.Values.Any(p => p.Project == a))
            ? ToDoList.State.PENDING
            : ToDoList.State.READY;

    public override void CollectNormal() => Acknowledge().LogExceptions();

    /// <summary>The card comes again when a project that it would overfill is completed, or with the next start.</summary>
    public override void CollectClose()
    {
        var later = MakeAgain(cityId, minigameId);
        later.awaited = [.. ProjectMonitoringSystem.Instance.FindNearlyFull(Winnings)];
        Close(() => ToDoList.Add(later));
    }

    /// <summary>Escape collects too.</summary>
    public override bool OnBackButton()
    {
        Card?.OnCollect();
        return true;
    }

    protected override void Initialize(SceneObject go)
    {
        base.Initialize(go);
        var blob = LocalPlayerInfo.Instance.Blob;
        if (!blob.Cities.ContainsKey(cityId) || !blob.Minigames.ContainsKey(minigameId))
        {
            Exit();
            return;
        }

        InitializeOrExit<CollectViewModel>(go, viewModel => viewModel.InitializeForMinigame(this, Winnings, minigameId));
    }

    protected abstract CollectMinigameDialogController MakeAgain(string cityId, string minigameId);

    private async Task Acknowledge()
    {
        var root = ModelRoot.Instance;
        root.CitySim.CollectAccumulatedGold();
        await Pay(new AcknowledgeMinigameResult(cityId, minigameId, root.TimeContext.UtcNow));
        root.MinigameSystem.MinigamePlayed(minigameId);
    }
}
