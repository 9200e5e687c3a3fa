using Spirefold.Engine;

namespace Spirefold;

/// <summary>What a city has earned while the player was away.</summary>
public sealed class CollectOfflineDialogController : CollectController
{
    private readonly string cityId;
    private readonly DateTimeOffset timestamp = ModelRoot.Instance.TimeContext.UtcNow;

    // From here on nothing else pays money into the city's bank, and the hours away are worth what the card says. So it waits neither for the hand nor for the advisor.
    private CollectOfflineDialogController(string cityId)
    {
        this.cityId = cityId;
        ModelRoot.Instance.GameboardModel.HoldIncome();
        ModelRoot.Instance.CitySim.SuspendTransactions();
    }

    public override ToDoList.Priority Priority => ToDoList.Priority.HIGH;

    /// <summary>False when there is no card for it: then the coins have to come by themselves.</summary>
    public static bool TryShow(string id)
    {
        if (!HasCard)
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

    public override void CollectNormal() => Pay(now => new CollectBank(cityId, now)).LogExceptions();

    public override void Cleanup()
    {
        ModelRoot.Instance.CitySim.ResumeTransactions();
        ModelRoot.Instance.GameboardModel.ReleaseIncome();
        base.Cleanup();
    }

    protected override void Initialize(SceneObject go)
    {
        base.Initialize(go);
        var blob = LocalPlayerInfo.Instance.Blob;
        if (!blob.Cities.TryGetValue(cityId, out var city))
        {
            Exit();
            return;
        }

        // The streets are as busy as if the player had never left.
        ModelRoot.Instance.CitySim.Resume();
        InitializeOrExit<CollectViewModel>(go, viewModel => viewModel.InitializeForOffline(this, blob, city, timestamp));
    }
}
