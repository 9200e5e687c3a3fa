namespace Spirefold;

/// <summary>The leaderboard of one contest, among the players whom the game has met. Each contest runs for three days.</summary>
public sealed class Contest(ITimeContext timeContext)
{
    // By score, the highest first. A group that everybody has left stays, and counts for nothing.
    private readonly SortedDictionary<int, SortedSet<long>> scores = new(Comparer<int>.Create(static (a, b) => b.CompareTo(a)));
    private readonly Dictionary<long, int> players = [];

    /// <summary>Somebody's score changed, or it is known that somebody has none.</summary>
    public event Action? OnContestUpdated;

    public int contestNum { get; init; }

    /// <summary>All who have a score, the best first.</summary>
    public IEnumerable<long> Standings => scores.Values.SelectMany(static group => group);

    public void UpdatePlayer(long player, int score)
    {
        if (players.TryGetValue(player, out var former))
        {
            if (former == score)
            {
                return;
            }

            scores[former].Remove(player);
        }

        if (!scores.TryGetValue(score, out var group))
        {
            scores[score] = group = [];
        }

        group.Add(player);
        players[player] = score;
        OnContestUpdated?.Invoke();
    }

    /// <summary>The player takes no part. A score from before stays.</summary>
    public void ExcludePlayer(long player) => OnContestUpdated?.Invoke();

    /// <summary>0 when it is over.</summary>
    public int GetSecondsRemaining() =>
        contestNum < AcknowledgeContest.GetContestNum(timeContext.UtcNow) ? 0 : AcknowledgeContest.GetSecondsRemaining(timeContext.UtcNow);

    public int GetScore(long player) => players.GetValueOrDefault(player);

    /// <summary>Counted from 1. Equal scores share a rank; who has none comes after all others.</summary>
    public int GetRank(long playerToFind)
    {
        var isScored = players.TryGetValue(playerToFind, out var own);
        return 1 + scores.TakeWhile(group => !isScored || group.Key > own).Sum(static group => group.Value.Count);
    }
}
