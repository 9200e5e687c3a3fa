namespace Spirefold;

/// <summary>A contest between guilds, with the score of each player.</summary>
public sealed record Contest(IReadOnlyDictionary<long, int> Scores)
{
    /// <summary>Counted from 1. Equal scores share a rank; who has none comes last.</summary>
    public int GetRank(long playerId) => 1 + (Scores.TryGetValue(playerId, out var own) ? Scores.Values.Count(s => s > own) : Scores.Count);
}
