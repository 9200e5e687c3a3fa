using Spirefold.Engine;

namespace Spirefold;

/// <summary>A game in the city: shows its board, saves what it reports, and has the winnings collected when it is over.</summary>
public sealed class MinigameController : DialogController
{
    private readonly long host;
    private readonly string cityId;
    private readonly string minigameId;
    private bool hidesHud;

    private MinigameController(long host, string cityId, string minigameId) => (this.host, this.cityId, this.minigameId) = (host, cityId, minigameId);

    public override ToDoList.Priority Priority => ToDoList.Priority.MINIGAME;

    public override RecordName<ProtoPrefab> ID => new(minigameId);

    public override string Name => PrefabPath ?? minigameId;

    protected override string? PrefabPath => ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoMinigame>(minigameId)?.PrefabPath;

    /// <param name="host">Whose city it is in: 0 for the player's own, 1 for one of the game's own people.</param>
    public static void Show(long host, string minigameId)
    {
        ToDoList.Add(new MinigameController(host, GameboardModel.Instance.CityId.Value!, minigameId));
        TrackVisit("start");
    }

    /// <summary>The game of a building that the player looks at. During a visit the journey knows whose it is.</summary>
    public static void Open(string minigameId)
    {
        if (!GameboardModel.Instance.Visiting)
        {
            Show(0, minigameId);
        }
        else if (ToDoList.Find<VisitController>() is { } visit)
        {
            visit.PlayMinigame();
        }
    }

    /// <summary>Games that were over when the program ended. Those that guests haven't finished are called to mind by their host's city.</summary>
    public static void CollectLeftovers(string cityId, CityData city)
    {
        foreach (var id in LocalPlayerInfo.Instance.Blob.Minigames.Keys.Where(IsOver).ToArray())
        {
            new MinigameController(city.MinigameHosts.GetValueOrDefault(id), cityId, id).Collect();
        }
    }

    /// <summary>All balls are used, and what they won isn't collected yet.</summary>
    public static bool IsOver(string minigameId) =>
        LocalPlayerInfo.Instance.Blob.Minigames.TryGetValue(minigameId, out var record)
        && ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoMinigame>(minigameId)?.PrefabPath is { } path
        && KvAssetManager.Load<SceneObject>(path)?.Get<MinigamePachinko>()?.IsOver(record) == true;

    /// <param name="whenSaved">Doesn't come when the record couldn't be saved; then the game closes.</param>
    public void Save(long host, MinigameResult[] payload, Action? whenSaved) => SaveAction(host, payload, whenSaved).LogExceptions();

    /// <summary>The game is over.</summary>
    public void Collect() => CollectAction().LogExceptions();

    /// <summary>The HUD comes back before the winnings fly there.</summary>
    public override void Cleanup()
    {
        base.Cleanup();
        if (hidesHud)
        {
            WholeHud.Show();
        }
    }

    protected override void Initialize(SceneObject go)
    {
        base.Initialize(go);
        WholeHud.Hide();
        hidesHud = true;
        InitializeOrExit<Minigame>(go, minigame => minigame.Initialize(this, host, LocalPlayerInfo.Instance.Blob, minigameId));
    }

    private async Task SaveAction(long host, MinigameResult[] payload, Action? whenSaved)
    {
        var isSaved = false;
        try
        {
            var commit = await ModelRoot.Instance.TransactionProcessor.CommitAsync(new SetMinigameResult(host, cityId, minigameId, payload));
            isSaved = commit.ResultType == CommitResultType.Success;
        }
        finally
        {
            if (!isSaved)
            {
                Close();
            }
        }

        if (isSaved)
        {
            ModelRoot.Instance.MinigameSystem.MinigamePlayed(minigameId);
            whenSaved?.Invoke();
        }
    }

    private async Task CollectAction()
    {
        var root = ModelRoot.Instance;

        try
        {
            // A stop may have kept the player from collecting; the time doesn't begin anew.
            if (MinigameReady.GetCooldownSeconds(minigameId) <= 0)
            {
                await root.TransactionProcessor.CommitAsync(new SetMinigameLastPlayTime(minigameId, root.TimeContext.UtcNow));
            }

            root.MinigameSystem.MinigamePlayed(minigameId);
        }
        finally
        {
            // A board without balls can't be left in any other way.
            Close(ShowCollect);
        }
    }

    private void ShowCollect()
    {
        if (host < 1)
        {
            CollectMinigameDialogControllerHome.Show(cityId, minigameId);
        }
        else
        {
            CollectMinigameDialogControllerVisit.Show(host, cityId, minigameId);
        }

        TrackVisit("finish");
    }

    private static void TrackVisit(string phylum)
    {
        if (GameboardModel.Instance is { Visiting: true } board)
        {
            var whose = board.VisitMode == GameboardModel.VisitModeType.NPC ? "npc" : "friend";
            StatManager.TrackCount("neighbor", "attraction", phylum, whose, null, ModelRoot.Instance.CityScoreText, 1);
        }
    }
}
