using Spirefold.Engine;

namespace Spirefold;

/// <summary>Pays out what a game has won. However the card goes, nothing is lost: what isn't collected is offered again.</summary>
public abstract class CollectMinigameDialogController(string cityId, string minigameId) : ModalController, ICollectController
{
    private CollectViewModel? collectViewModel;
    private bool isShown;

    public override ToDoList.Priority Priority => ToDoList.Priority.MID;

    public override RecordName<ProtoPrefab> ID => CollectGenericController.CollectDialog;

    protected override SceneObject? Root => UIContext.Instance.DialogRoot3;

    public void CollectClose() => Close();

    public void CollectCloseNow() => Close();

    public void CollectNormal() => Acknowledge().LogExceptions();

    public void CollectBonus() => CollectNormal();

    /// <summary>Escape collects too.</summary>
    public override bool OnBackButton()
    {
        collectViewModel?.OnCollect();
        return true;
    }

    public override void Exit()
    {
        if (isShown)
        {
            isShown = false;
            UIRootViewModel.Instance?.ShowTaskAssistant();
        }

        base.Exit();
    }

    protected override void Initialize(SceneObject go)
    {
        isShown = true;
        UIRootViewModel.Instance?.HideTaskAssistant();
        var blob = LocalPlayerInfo.Instance.Blob;
        if (!blob.Cities.ContainsKey(cityId) || !blob.Minigames.TryGetValue(minigameId, out var record))
        {
            Exit();
            return;
        }

        // The record counts balls and landings too.
        var database = ModelRoot.Instance.ProtoDB;
        var winnings = record.Where(entry => database.GetDataByTypeAndId<ProtoCurrency>(entry.Key) is not null).ToDictionary(static entry => entry.Key, static entry => entry.Value.Value);
        InitializeOrExit<CollectViewModel>(go, viewModel =>
        {
            collectViewModel = viewModel;
            viewModel.InitializeForMinigame(this, winnings, minigameId);
        });
    }

    private async Task Acknowledge()
    {
        var root = ModelRoot.Instance;
        root.CitySim.CollectAccumulatedGold();
        root.GameboardModel.PauseGoldAccumulation();
        try
        {
            await root.TransactionProcessor.CommitAsync(new AcknowledgeMinigameResult(cityId, minigameId, root.TimeContext.UtcNow));
        }
        finally
        {
            root.GameboardModel.UnpauseGoldAccumulation();
            Close();
        }

        root.MinigameSystem.MinigamePlayed(minigameId);
    }
}
