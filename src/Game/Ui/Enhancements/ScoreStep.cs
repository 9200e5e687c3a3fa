namespace Spirefold;

/// <summary>How the player gets on with a project that lacks nothing but city score. Its page has words and a button for each.</summary>
public enum StepKind
{
    None,
    Merge,
    Build,
    Crate,
    Land,

    /// <summary>Somebody pays some at once.</summary>
    Coins,

    /// <summary>Nothing is known that would help.</summary>
    Ask,
}

/// <summary>Something that the player can do for the city's score, now or when he has the coins.</summary>
/// <param name="Kind">What it is.</param>
/// <param name="Names">Whom it takes; of coins, who pays them.</param>
/// <param name="Gain">What the score wins, without luck.</param>
/// <param name="Price">In coins.</param>
/// <param name="Go">Does it, or leads there.</param>
internal sealed record ScoreStep(StepKind Kind, string Names, int Gain, long Price, Action Go)
{
    // Of what is missing: a cottage is no help where thousands are.
    private const float GoodPart = 0.05f;

    /// <summary>Leads there for who hasn't read the price.</summary>
    public Action Look { get; init; } = Go;

    /// <summary>How many at once. Several are only worth a word where they are enough.</summary>
    public int Number { get; init; } = 1;

    public bool Helps(int missing) => Gain >= GoodPart * missing;

    /// <summary>The cheapest that is enough, else what brings most for each coin; where nothing helps, what brings most.</summary>
    public static ScoreStep? Choose(IEnumerable<ScoreStep> steps, int missing) => steps
        .Where(s => s.Gain > 0 && (s.Number == 1 || s.Gain >= missing))
        .OrderBy(s => s.Gain >= missing ? s.Price : long.MaxValue)
        .ThenByDescending(s => s.Helps(missing) ? s.Gain / Math.Max(1d, s.Price) : 0)
        .ThenByDescending(static s => s.Gain)
        .FirstOrDefault();
}
