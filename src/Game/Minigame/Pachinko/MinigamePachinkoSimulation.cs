using MinigamePhysics;

namespace Spirefold;

/// <summary>Drops a ball at every angle that play can give, with every bounciness, as play would.</summary>
public static class MinigamePachinkoSimulation
{
    /// <summary>Who falls longer never lands.</summary>
    private const float FailSafeSeconds = 60;

    /// <summary>Those that count when a ball is judged.</summary>
    public static IReadOnlyList<string> CurrencyOrder { get; } = ["Coin", "EPYellow", "EPGreen", "EPViolet", "EPPink", "EPWhite"];

    /// <returns>By angle, then by seed.</returns>
    public static IReadOnlyList<Result> Run(PachinkoBoard board) =>
    [
        .. from angle in PachinkoPhysics.FindAngles(PachinkoPhysics.UsualFrequency).AsParallel().AsOrdered()
           from seed in Enumerable.Range(0, PachinkoPhysics.MaxSeed + 1)
           select Drop(board, angle, seed),
    ];

    /// <summary>For each bad drop the next good one. A ball that won nothing is good: the player gets it back.</summary>
    /// <param name="leastWinnings">0 when only those are bad that never land.</param>
    public static ProtoMinigameOutcome[] FindRemaps(IReadOnlyList<Result> results, int leastWinnings)
    {
        var firstGood = results.FirstOrDefault(result => !result.IsBad(leastWinnings));
        if (firstGood is null)
        {
            return [];
        }

        var remaps = new List<ProtoMinigameOutcome>();
        var better = firstGood;
        foreach (var result in results.Reverse())
        {
            if (!result.IsBad(leastWinnings))
            {
                better = result;
                continue;
            }

            remaps.Add(new() { Angle = result.Angle, Seed = result.Seed, BetterAngle = better.Angle, BetterSeed = better.Seed });
        }

        remaps.Reverse();
        return [.. remaps];
    }

    private static Result Drop(PachinkoBoard board, string angle, int seed)
    {
        var drop = new PachinkoDrop(board);
        drop.Release(angle, seed);
        while (!drop.IsDone && drop.ElapsedTime < FailSafeSeconds)
        {
            drop.Advance(Simulation.Step);
        }

        return new(angle, seed, drop.ElapsedTime, !drop.IsDone, drop.Zone, drop.Winnings, drop.Bounces, drop.Hits);
    }

    /// <param name="Time">Seconds from release to landing.</param>
    /// <param name="Stuck">It never landed.</param>
    /// <param name="Bounces">How often each currency was paid.</param>
    /// <param name="Hits">The pegs that paid, in order, by their place on the board.</param>
    public sealed record Result(
        string Angle,
        int Seed,
        float Time,
        bool Stuck,
        BoardZone? Zone,
        IReadOnlyDictionary<string, int> Winnings,
        IReadOnlyDictionary<string, int> Bounces,
        IReadOnlyList<int> Hits)
    {
        public int Total { get; } = Stuck ? 0 : CurrencyOrder.Sum(id => Winnings.GetValueOrDefault(id));

        /// <summary>It won nothing, and is given back.</summary>
        public bool Mulligan => !Stuck && Total < 1;

        public int BaseMultiplier => Zone?.StartMultiplier ?? 1;

        public bool IsBad(int leastWinnings) => Stuck || (!Mulligan && BaseMultiplier * Total < leastWinnings);
    }
}
