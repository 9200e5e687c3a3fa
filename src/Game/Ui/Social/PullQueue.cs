namespace Spirefold;

/// <summary>Whose saved games are known, and whose are still to be fetched, in the order in which somebody asked.</summary>
internal sealed class PullQueue
{
    private const int MostAtOnce = 5;

    /// <summary>Whom so many answers leave out, the service doesn't know.</summary>
    private const int MostOmissions = 2;

    private readonly List<long> waiting = [];
    private readonly HashSet<long> known = [];
    private readonly Dictionary<long, int> omissions = [];

    public bool IsEmpty => waiting.Count == 0;

    public int CountKnown => known.Count;

    /// <returns>False when there is nothing to fetch: the player is known, or waits already.</returns>
    public bool Add(long player)
    {
        if (known.Contains(player) || waiting.Contains(player))
        {
            return false;
        }

        waiting.Add(player);
        return true;
    }

    /// <summary>His game came in another way.</summary>
    public void Know(long player)
    {
        waiting.Remove(player);
        omissions.Remove(player);
        known.Add(player);
    }

    /// <summary>The player has gone on playing.</summary>
    public bool AddAgain(long player)
    {
        known.Remove(player);
        return Add(player);
    }

    public void AddAllAgain(long except)
    {
        foreach (var player in known.Where(p => p != except).ToArray())
        {
            AddAgain(player);
        }
    }

    public long[] Next() => [.. waiting.Take(MostAtOnce)];

    /// <summary>A successful answer left the player out. The others come first then; false when asking again is of no use.</summary>
    public bool Postpone(long player)
    {
        waiting.Remove(player);
        omissions[player] = omissions.GetValueOrDefault(player) + 1;
        if (omissions[player] >= MostOmissions)
        {
            Know(player);
            return false;
        }

        waiting.Add(player);
        return true;
    }
}
