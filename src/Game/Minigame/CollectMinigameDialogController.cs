using Spirefold.Engine;

namespace Spirefold;

/// <summary>Pays out what a game has won. However the card goes, nothing is lost: what isn't collected is offered again.</summary>
public abstract class CollectMinigameDialogController(string cityId, string minigameId) : CollectController
{
    // What the player wants to complete first.
    private ProtoProject[] awaited = [];

    // As the card shows them: points that no project can use are paid in coins.
    private Dictionary<string, int> paid = [];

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
        later.awaited = [.. ProjectMonitoringSystem.Instance.FindNearlyFull(Winnings).Select(static p => p.Project!)];
        Close(() => ToDoList.Add(later));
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

        var won = Winnings;
        paid = ExchangeUseless(won, blob);
        InitializeOrExit<CollectViewModel>(go, viewModel => viewModel.InitializeForMinigame(this, new(paid), minigameId, won));
    }

    protected abstract CollectMinigameDialogController MakeAgain(string cityId, string minigameId);

    private static Dictionary<string, int> ExchangeUseless(Dictionary<string, int> won, PlayerBlob player)
    {
        var useless = won.ToDictionary(static w => w.Key, static w => ProjectMonitoringSystem.Instance.CountUseless(w.Key, w.Value));
        var result = won.ToDictionary(static w => w.Key, w => w.Value - useless[w.Key]);
        if (useless.Values.Sum() is > 0 and var points)
        {
            result[PlayerBlob.CurrencyCoinId] = result.GetValueOrDefault(PlayerBlob.CurrencyCoinId) + (points * MinigamePachinko.GetCoinUnit(player));
        }

        return result;
    }

    private async Task Acknowledge()
    {
        var root = ModelRoot.Instance;
        var (city, record) = (root.LocalPlayerInfo.Blob.Cities[cityId], root.LocalPlayerInfo.Blob.Minigames[minigameId].ToDictionary(static entry => entry.Key, static entry => entry.Value.Value));
        if (paid.Any(p => record.GetValueOrDefault(p.Key) != p.Value))
        {
            // The record counts balls and landings too.
            MinigameResult[] results = [.. record.Keys.Union(paid.Keys).Select(id => new MinigameResult { id = id, amount = paid.GetValueOrDefault(id, record.GetValueOrDefault(id)) })];
            await root.GameboardModel.BankThenCommitAsync(_ => new SetMinigameResult(city.MinigameHosts.GetValueOrDefault(minigameId), cityId, minigameId, results));
        }

        await Pay(now => new AcknowledgeMinigameResult(cityId, minigameId, now));
        root.MinigameSystem.MinigamePlayed(minigameId);
    }
}
