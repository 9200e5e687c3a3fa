namespace Spirefold;

/// <summary>The steps to so much more city score, in their order.</summary>
/// <param name="Steps">The first can be done at once.</param>
/// <param name="IsEnough">They bring all that is missing.</param>
internal sealed record ScorePlan(IReadOnlyList<ScoreStep> Steps, bool IsEnough)
{
    // Small merges seem to bring little until what they leave merges, too. So they are also tried as if presses counted less.
    private static readonly double[] Weights = [1, 0.3, 0.1, 0.03];

    public long Price => Steps.Sum(static s => s.Price);

    /// <summary>The plan that takes the least of coins and presses together.</summary>
    /// <param name="ways">All that can be done, also with what others leave.</param>
    /// <param name="things">What there is to do it with.</param>
    /// <param name="missing">City score.</param>
    /// <param name="coins">That can be spent.</param>
    /// <param name="coinsPerPress">What a press is worth.</param>
    /// <param name="mostSteps">More are no plan.</param>
    public static ScorePlan Make(IReadOnlyList<ScoreStep> ways, IReadOnlyDictionary<string, int> things, int missing, long coins, double coinsPerPress, int mostSteps) => Weights
        .Select(weight => Follow(ways, new(things), missing, coins, weight * coinsPerPress, mostSteps))
        .MinBy(p => p.IsEnough ? p.Price + (coinsPerPress * p.Steps.Sum(static s => s.Presses)) : double.PositiveInfinity)!;

    /// <summary>Each time what brings most of the missing score for its cost.</summary>
    private static ScorePlan Follow(IReadOnlyList<ScoreStep> ways, Dictionary<string, int> things, int missing, long coins, double coinsPerPress, int mostSteps)
    {
        var steps = new List<ScoreStep>();
        while (missing > 0 && steps.Count < mostSteps && FindNext() is { } next)
        {
            steps.Add(next);
            (missing, coins) = (missing - next.Gain, coins - next.Price);
            foreach (var (thing, number) in next.Changes)
            {
                things[thing] = things.GetValueOrDefault(thing) + number;
            }

            // Only the first of several crates may be known to hold more.
            if (next.NextGain != next.Gain)
            {
                ways = [.. ways.Select(w => w == next ? w with { Gain = w.NextGain } : w)];
            }
        }

        return new(steps, missing <= 0);

        // Hundreds of steps are tried, so it leaves nothing behind.
        ScoreStep? FindNext()
        {
            var (best, least) = ((ScoreStep?)null, double.PositiveInfinity);
            foreach (var way in ways)
            {
                var cost = (way.Price + (way.Presses * coinsPerPress)) / Math.Min(way.Gain, missing);
                if (cost < least && way.Price <= coins && HasThingsFor(way))
                {
                    (best, least) = (way, cost);
                }
            }

            return best;
        }

        bool HasThingsFor(ScoreStep way)
        {
            foreach (var (thing, number) in way.Changes)
            {
                if (number < 0 && things.GetValueOrDefault(thing) < -number)
                {
                    return false;
                }
            }

            return true;
        }
    }
}
