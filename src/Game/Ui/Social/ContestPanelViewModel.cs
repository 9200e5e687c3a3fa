using System.Collections;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>The current contest: who leads, where the player stands, how long it runs, and who won the last one.</summary>
public sealed class ContestPanelViewModel : PlayerListViewModel
{
    private const int MostWinners = 3;

    private readonly List<Observable<string>> prevWinners = [];
    private Contest? contest;
    private long[] winners = [];
    private (long Player, int Score)[]? shownScores;

    [Authored] public PodiumViewModel? Podium { get; set; }

    public int GetSecondsRemaining => contest?.GetSecondsRemaining() ?? AcknowledgeContest.bucketDuration;

    public string TimeLeft => GameHelper.LocalizedDuration(TimeSpan.FromSeconds(GetSecondsRemaining), 2);

    public int GetNumPreviousWinners => Math.Min(MostWinners, prevWinners.Count);

    /// <summary>Where the third place is shared, there are more of them.</summary>
    public string[] GetPreviousWinners => [.. prevWinners.Select(static name => name.Value)];

    public bool HasPreviousWinners => prevWinners.Count > 0;

    /// <summary>Up to three of them, by their places.</summary>
    public long[] PreviousWinners => [.. winners.Take(MostWinners)];

    /// <summary>Where the player stood when he looked last, if he stands elsewhere now; otherwise 0.</summary>
    public int FormerRank { get; private set; }

    /// <summary>Others have been met, and their scores are still on the way.</summary>
    public bool IsLoading => !Players.AreContestsReady();

    protected override void Follow()
    {
        contest = Players.CurrentContest;
        var (shown, former) = (contest, Players.GetContest(contest.contestNum - 1));
        Subscriptions.Add(() => shown.OnContestUpdated += Refresh, () => shown.OnContestUpdated -= Refresh);
        Subscriptions.Add(() => former.OnContestUpdated += Refresh, () => former.OnContestUpdated -= Refresh);
        shownScores = null;
        Subscriptions.Add(() => Players.OnPlayersLoaded += Refresh, () => Players.OnPlayersLoaded -= Refresh);
        StartRoutine(Timer());
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        (contest, FormerRank) = (null, 0);
    }

    protected override void SpawnContents()
    {
        if (contest is null)
        {
            return;
        }

        ShowPreviousWinners();
        NoteFormerRank();
        (long, int)[] scores = [.. contest.Standings.Select(p => (p, contest.GetScore(p)))];
        if (shownScores is null || !scores.SequenceEqual(shownScores))
        {
            shownScores = scores;
            ShowStandings();
        }

        SetLastSeenRank().LogExceptions();
        NotifyPropertyChanged(nameof(IsLoading));
    }

    /// <summary>The leaders have their steps. A player who has no score yet comes last.</summary>
    private void ShowStandings()
    {
        Podium?.Show(this, contest!);
        ClearRows();
        long[] others = [.. contest!.Standings.Skip(Podium?.Leaders.Length ?? 0)];
        foreach (var player in contest.Standings.Contains(LocalPlayer) ? others : [.. others, LocalPlayer])
        {
            SpawnRow(ChatMessage.Of(player), contest);
        }
    }

    // It is why the button had a badge.
    private void NoteFormerRank()
    {
        if (Players.AreContestsReady() && LocalPlayerInfo.Instance.Blob.LastSeenRank.TryGetValue(contest!.contestNum, out var seen) && seen != contest.GetRank(LocalPlayer))
        {
            (FormerRank, shownScores) = (seen, null);
        }
    }

    /// <summary>Each change is committed once, and none before everybody's score is known.</summary>
    private async Task SetLastSeenRank()
    {
        var (game, number) = (ModelRoot.Instance, contest!.contestNum);
        var rank = contest.GetRank(LocalPlayer);
        if (Players.AreContestsReady() && (!game.LocalPlayerInfo.Blob.LastSeenRank.TryGetValue(number, out var seen) || seen != rank))
        {
            await game.TransactionProcessor.CommitAsync(new SetLastSeenRank(number, rank));
        }
    }

    private void ShowPreviousWinners()
    {
        var former = FindWinners(Players.GetContest(contest!.contestNum - 1));
        if (former.SequenceEqual(winners))
        {
            return;
        }

        winners = former;
        prevWinners.Clear();
        prevWinners.AddRange(winners.Select(Players.GetPlayerName));
        foreach (var member in (ReadOnlySpan<string>)[nameof(GetPreviousWinners), nameof(GetNumPreviousWinners), nameof(HasPreviousWinners), nameof(PreviousWinners)])
        {
            NotifyPropertyChanged(member);
        }
    }

    /// <summary>Whole groups with equal scores, until there are three or more.</summary>
    private static long[] FindWinners(Contest former)
    {
        var last = former.Standings.Skip(MostWinners - 1).Select(former.GetScore).FirstOrDefault();
        return [.. former.Standings.TakeWhile(p => former.GetScore(p) >= last)];
    }

    private IEnumerator Timer()
    {
        while (contest is { } running)
        {
            NotifyPropertyChanged(nameof(GetSecondsRemaining));
            NotifyPropertyChanged(nameof(TimeLeft));
            if (running.GetSecondsRemaining() == 0)
            {
                ContestResultsDialogController.Show();
                (Parent as SocialPanelViewModel)?.CloseDialog();
                yield break;
            }

            yield return Engine.Wait.Seconds(1);
        }
    }
}
