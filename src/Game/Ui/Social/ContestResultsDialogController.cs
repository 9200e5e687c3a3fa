using Spirefold.Engine;

namespace Spirefold;

/// <summary>How a contest ended. It waits until everybody's score is known; who has seen it has acknowledged the contest, and the winner has his tower.</summary>
public sealed class ContestResultsDialogController : DialogController
{
    private const int Shown = AcknowledgeContest.keepBuckets - 1;

    private static readonly RecordName<ProtoPrefab> ContestResultsDialog = new("ContestResultsDialog");
    private static readonly PerHost<ContestResultsDialogController?> Current = new(static () => null);

    private readonly int contestNum;
    private bool isAsked;

    /// <summary>Everybody may have gone on playing: all scores are fetched again.</summary>
    public ContestResultsDialogController(int contestNum)
    {
        this.contestNum = contestNum;
        PlayerNameCache.Instance.ReloadAllPlayers();
    }

    public override ToDoList.Priority Priority => ToDoList.Priority.MID;

    public override bool ComesByItself => !isAsked;

    public override RecordName<ProtoPrefab> ID => ContestResultsDialog;

    /// <summary>Runs when the contest is acknowledged: only then the prize is in the storage.</summary>
    public Action? WhenAcknowledged { get; set; }

    /// <summary>One waits or is on the screen.</summary>
    public static bool IsComing => Current.Value is not null;

    private static PlayerBlob Player => LocalPlayerInfo.Instance.Blob;

    private static DateTimeOffset Now => ModelRoot.Instance.TimeContext.UtcNow;

    /// <summary>The latest one that ended, if the player scored in it and hasn't seen the result; otherwise -1.</summary>
    public static int GetCompletedContestNum()
    {
        var current = AcknowledgeContest.GetContestNum(Now);
        var oldest = Math.Max(current - Shown, Player.ContestAck + 1);
        for (var contest = current - 1; contest >= oldest; contest--)
        {
            if (Player.Rep.ContainsKey(contest))
            {
                return contest;
            }
        }

        return -1;
    }

    public static bool AnyCompletedContests() => GetCompletedContestNum() >= 0;

    /// <summary>Without a contest that ended, nothing happens. A second call while a result waits asks again for what it waits for.</summary>
    /// <param name="isAsked">The player has tapped for it.</param>
    public static void Show(bool isAsked = false)
    {
        if (Current.Value is { } coming)
        {
            coming.isAsked |= isAsked;
            PlayerNameCache.Instance.FetchMissingPlayers();
        }
        else if (GetCompletedContestNum() is >= 0 and var contest)
        {
            Current.Value = new ContestResultsDialogController(contest) { isAsked = isAsked };
            ToDoList.Add(Current.Value);
        }
    }

    public override ToDoList.State CheckState() => PlayerNameCache.Instance.AreContestsReady() ? base.CheckState() : ToDoList.State.PENDING;

    public override void Exit()
    {
        base.Exit();
        SendAcknowledgeContest(contestNum).LogExceptions();
    }

    public override void Cleanup()
    {
        base.Cleanup();
        Current.Value = null;
    }

    protected override void Initialize(SceneObject go)
    {
        base.Initialize(go);
        InitializeOrExit<ContestResultsViewModel>(go, result => result.Initialize(this, contestNum));
    }

    /// <summary>Also ends the older ones that the player never saw the result of.</summary>
    private async Task SendAcknowledgeContest(int lastContest)
    {
        for (var contest = Math.Max(AcknowledgeContest.GetContestNum(Now) - Shown, Player.ContestAck + 1); contest <= lastContest; contest++)
        {
            if (Player.Rep.ContainsKey(contest))
            {
                var place = PlayerNameCache.Instance.GetContest(contest).GetRank(LocalPlayerInfo.Instance.Pid.Value.Value);
                await GameboardModel.Instance.BankThenCommitAsync(now => new AcknowledgeContest(contest, place, now));
            }
        }

        SocialButtonViewModel.Instance?.ClearContestBadge();
        WhenAcknowledged?.Invoke();
    }
}
