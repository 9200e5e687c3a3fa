using System.Collections;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>A card with amounts that are about to be the player's: a row for each currency. Collected, they fly to their counters.</summary>
public sealed class CollectViewModel : ViewModelBase
{
    private const float LeastSeconds = 2;
    private const string Basketball = "BasketballVisit";

    private static readonly RecordName<ProtoBuilding> Hall = new("BuildingBasketballHall");
    private static readonly RecordName<ProtoBuilding> Stadium = new("BuildingStadiumSoccer_4");

    private readonly Dictionary<string, CollectScore> scores = [];
    private ICollectController? controller;
    private DooberWorker? worker;

    public enum State
    {
        READY,

        /// <summary>The amounts are what has yet to leave, and no longer what was earned or won.</summary>
        COLLECTING,
    }

    public enum Mode
    {
        OFFLINE,
        MINIGAME,
        GENERIC,
    }

    /// <summary>What the row for money is made of.</summary>
    [Authored] public SceneObject? ScorePrefab { get; set; }

    [Authored] public SceneObject? ScoreAnchor { get; set; }

    /// <summary>The same for each of the other currencies.</summary>
    [Authored] public SceneObject? PointPrefab { get; set; }

    [Authored] public SceneObject? PointAnchor { get; set; }

    /// <summary>What the points that a game has won are for.</summary>
    [Authored] public SceneObject? UseAnchor { get; set; }

    [Authored] public SceneObject? UsePrefab { get; set; }

    public State GetState { get; private set; }

    public Mode GetMode { get; private set; }

    /// <summary>The building where the game was.</summary>
    public string ArenaId { get; private set; } = "";

    /// <summary>The player's own.</summary>
    public string GetUserName => PlayerNameCache.Instance.GetPlayerName(LocalPlayerInfo.Instance.Pid.Value.Value).Value;

    /// <summary>Some coins that were earned don't fit into the purse any more.</summary>
    public bool IsPurseFull { get; private set; }

    /// <summary>Some points of the hours away didn't come, because their project has enough of them.</summary>
    public bool IsProjectFull { get; private set; }

    /// <summary>A project can soon be completed, and what a game has won is of more use after that.</summary>
    public bool ShouldWait { get; private set; }

    /// <summary>What a game has won completes a project now. All of it may wait for the next one, too.</summary>
    public bool CanWait { get; private set; }

    /// <summary>Promises no more coins than the purse will take, and no more points than the projects.</summary>
    public void InitializeForOffline(ICollectController controller, PlayerBlob blob, CityData cityData, DateTimeOffset timestamp)
    {
        var earned = CollectBank.GetBank(cityData, timestamp);
        var purse = blob.Wallet.GetCurrency(PlayerBlob.CurrencyCoinId);
        if (earned.TryGetValue(PlayerBlob.CurrencyCoinId, out var coins) && purse.GetMaxAmount() is { } most && Math.Max(0, most - purse.GetAmount()) is var room && coins > room)
        {
            (earned[PlayerBlob.CurrencyCoinId], IsPurseFull) = (room, true);
        }

        foreach (var (id, amount) in earned.ToArray())
        {
            if (ProjectMonitoringSystem.Instance.CountUseless(id, amount) is > 0 and var useless)
            {
                (earned[id], IsProjectFull) = (amount - useless, true);
            }
        }

        Initialize(controller, Mode.OFFLINE, earned);
        TrackOffline("view");
    }

    /// <summary>The player collects.</summary>
    /// <param name="controller">Pays.</param>
    /// <param name="winnings">What will be paid.</param>
    /// <param name="minigameId">The game.</param>
    /// <param name="won">The same before points became coins.</param>
    public void InitializeForMinigame(ICollectController controller, Dictionary<string, int> winnings, string minigameId = "", IReadOnlyDictionary<string, int>? won = null)
    {
        var projects = ProjectMonitoringSystem.Instance;
        string[] overfilled = [.. projects.FindNearlyFull(won ?? winnings).Select(static p => p.ItemId!)];
        ShouldWait = Array.Exists(overfilled, id => projects.IsFull(id) || projects.IsTooMuch(id, winnings.GetValueOrDefault(id)));
        CanWait = overfilled.Length > 0 && !ShouldWait;
        ArenaId = minigameId == Basketball ? Hall : Stadium;
        Initialize(controller, Mode.MINIGAME, winnings);
        PointsUse.ShowAll(UseAnchor, UsePrefab, (won ?? winnings).Where(static w => w.Value > 0 && w.Key != PlayerBlob.CurrencyCoinId));
    }

    /// <summary>The player has it already. The card lets him see it arrive.</summary>
    public void InitializeForGeneric(ICollectController controller, Dictionary<string, int> winnings) => Initialize(controller, Mode.GENERIC, winnings);

    /// <summary>Counts once.</summary>
    public void OnCollect()
    {
        if (IsDestroyed || worker is null || GetState == State.COLLECTING)
        {
            return;
        }

        GetState = State.COLLECTING;
        NotifyPropertyChanged(nameof(GetState));
        worker.Run(GetDooberAnchor, LeastSeconds, 0, 0, controller!.CollectNormal);
        StartRoutine(LeaveWhenEmpty(worker));
        if (GetMode == Mode.OFFLINE)
        {
            TrackOffline("close");
        }
    }

    public void OnClose()
    {
        // What flies already can't be left behind.
        if (GetState == State.READY)
        {
            controller?.CollectClose();
        }
    }

    private void Initialize(ICollectController controller, Mode mode, Dictionary<string, int> winnings)
    {
        this.controller = controller;
        (GetState, GetMode) = (State.READY, mode);
        Initialize(null, null);
        NotifyAllPropertiesChanged();

        // A game pays beyond any maximum.
        MakeRows(new DooberWorker(winnings, hasLimits: mode != Mode.MINIGAME));
    }

    private void MakeRows(DooberWorker worker)
    {
        this.worker = worker;
        scores.Clear();
        if (ScoreAnchor == null || PointAnchor == null)
        {
            return;
        }

        GameHelper.RemoveAllChildren(ScoreAnchor);
        GameHelper.RemoveAllChildren(PointAnchor);
        foreach (var (id, share) in worker.Animations)
        {
            var row = id == PlayerBlob.CurrencyCoinId ? GameHelper.AddChild(ScoreAnchor, ScorePrefab) : GameHelper.AddChild(PointAnchor, PointPrefab);
            if (row?.Get<CollectScore>() is { } score)
            {
                scores[id] = score;
                score.Initialize(id, worker.Winnings[id], worker.MaxAmount, share);
            }
        }
    }

    private SceneObject GetDooberAnchor(string id) => scores.GetValueOrDefault(id)?.DooberAnchor ?? SceneObject;

    /// <summary>What flies is seen to arrive, and the card has nothing more to say. Its controller ends when all has landed.</summary>
    private IEnumerator LeaveWhenEmpty(DooberWorker worker)
    {
        while (worker.Animations.Values.Any(static left => left.Value > 0))
        {
            yield return null;
        }

        SceneObject.Get<DialogBase>()?.Hide(null);
    }

    private static void TrackOffline(string phylum) => StatManager.TrackCount("dialog", "session_start_autocollect", phylum, null, null, ModelRoot.Instance.CityScoreText, 1);
}
