using Spirefold.Engine;

namespace Spirefold;

/// <summary>Pays out what a game has won. However the card goes, nothing is lost: what isn't collected is offered again.</summary>
public abstract class CollectMinigameDialogController(string cityId, string minigameId) : CollectController
{
    public override ToDoList.Priority Priority => ToDoList.Priority.MID;

    public override void CollectNormal() => Acknowledge().LogExceptions();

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
        if (!blob.Cities.ContainsKey(cityId) || !blob.Minigames.TryGetValue(minigameId, out var record))
        {
            Exit();
            return;
        }

        // The record counts balls and landings too.
        var database = ModelRoot.Instance.ProtoDB;
        var winnings = record.Where(entry => database.GetDataByTypeAndId<ProtoCurrency>(entry.Key) is not null).ToDictionary(static entry => entry.Key, static entry => entry.Value.Value);
        InitializeOrExit<CollectViewModel>(go, viewModel => viewModel.InitializeForMinigame(this, winnings, minigameId));
    }

    private async Task Acknowledge()
    {
        var root = ModelRoot.Instance;
        root.CitySim.CollectAccumulatedGold();
        await Pay(new AcknowledgeMinigameResult(cityId, minigameId, root.TimeContext.UtcNow));
        root.MinigameSystem.MinigamePlayed(minigameId);
    }
}
