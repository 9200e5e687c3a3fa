using Spirefold.Engine;

namespace Spirefold;

/// <summary>What a city has earned while the player was away. Escape collects it too.</summary>
public sealed class CollectOfflineDialogController : ModalController, ICollectController
{
    private readonly string cityId;
    private readonly DateTimeOffset timestamp = ModelRoot.Instance.TimeContext.UtcNow;
    private CollectViewModel? collectViewModel;
    private bool isShown;

    // From here on nothing else pays money into the city's bank.
    private CollectOfflineDialogController(string cityId)
    {
        this.cityId = cityId;
        ModelRoot.Instance.CitySim.SuspendTransactions();
    }

    public override ToDoList.Priority Priority => ToDoList.Priority.HIGH;

    public override RecordName<ProtoPrefab> ID => CollectGenericController.CollectDialog;

    protected override SceneObject? Root => UIContext.Instance.DialogRoot3;

    /// <summary>False when there is no such dialog: then the coins have to come by themselves.</summary>
    public static bool TryShow(string id)
    {
        if (UIHelper.GetDialogData(CollectGenericController.CollectDialog) is null)
        {
            return false;
        }

        ToDoList.Add(new CollectOfflineDialogController(id));
        return true;
    }

    public override ToDoList.State CheckState()
    {
        var board = ModelRoot.Instance.GameboardModel;
        if (!board.Visiting && board.City.Value is { } city && CollectBank.AnythingToCollect(city, timestamp))
        {
            return ToDoList.State.READY;
        }

        Failed();
        return ToDoList.State.ABORT;
    }

    public void CollectClose() => Close();

    public void CollectNormal() => CollectBankAction().LogExceptions();

    public void CollectBonus() => CollectNormal();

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

    public override void Cleanup()
    {
        ModelRoot.Instance.CitySim.ResumeTransactions();
        base.Cleanup();
    }

    protected override void Initialize(SceneObject go)
    {
        isShown = true;
        UIRootViewModel.Instance?.HideTaskAssistant();
        var blob = LocalPlayerInfo.Instance.Blob;
        if (!blob.Cities.TryGetValue(cityId, out var city))
        {
            Exit();
            return;
        }

        // The streets are as busy as if the player had never left.
        ModelRoot.Instance.CitySim.Resume();
        InitializeOrExit<CollectViewModel>(go, viewModel =>
        {
            collectViewModel = viewModel;
            viewModel.InitializeForOffline(this, blob, city, timestamp);
        });
    }

    // Whatever becomes of it, the city goes on earning and the card closes.
    private async Task CollectBankAction()
    {
        var root = ModelRoot.Instance;
        root.GameboardModel.PauseGoldAccumulation();
        try
        {
            await root.TransactionProcessor.CommitAsync(new CollectBank(cityId, root.TimeContext.UtcNow));
        }
        finally
        {
            root.GameboardModel.UnpauseGoldAccumulation();
            Close();
        }
    }
}
