namespace Spirefold;

/// <summary>How the player gets on with a project that lacks nothing but city score. Its page has words and a button for each.</summary>
public enum StepKind
{
    None,
    Merge,
    Build,
    Crate,
    Land,

    /// <summary>Stored houses would earn coins on free lots.</summary>
    House,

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
internal sealed record ScoreStep(StepKind Kind, Func<string> Names, int Gain, long Price, Action Go)
{
    /// <summary>Leads there for who hasn't read the price.</summary>
    public Action Look { get; init; } = Go;

    /// <summary>A building that is more than a small house has a free lot: it costs nothing, harms nobody, and nothing makes way for it.</summary>
    public bool HasLot { get; init; }

    /// <summary>What it brings when it is done again, without luck.</summary>
    public int NextGain { get; init; } = Gain;

    /// <summary>That it takes the player.</summary>
    public int Presses { get; init; } = 1;

    /// <summary>What there is less of after it, and more: a merge takes two cottages, and leaves a better house and a new one.</summary>
    public (string Thing, int Number)[] Changes { get; init; } = [];
}
