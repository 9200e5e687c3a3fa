namespace Game.Tests.Ui;

public sealed class ScorePlanTests
{
    private const int Press = 10_000;

    // What merges leave merges, too. So eight cottages are a tower, and only then is there a second one.
    private static readonly ScoreStep[] Ways =
    [
        Merge("cottage", "house", 8, 100),
        Merge("house", "tower", 13, 500),
        Merge("tower", "skyscraper", 2_000, 1_000_000),
        new(StepKind.Crate, static () => "crate", 1_500, 25_000_000, static () => { }) { Presses = 6 },
    ];

    [Theory]
    [InlineData(25, 50_000_000, true, "cottage", "cottage", "house")]
    [InlineData(1_900, 50_000_000, true, "cottage", "cottage", "house", "tower")]
    [InlineData(1_900, 900_000, false)]
    [InlineData(3_550, 50_000_000, true, "cottage", "cottage", "cottage", "cottage", "house", "house", "tower", "crate")]
    public void SeveralStepsCountTogether(int missing, long coins, bool isEnough, params string[] steps)
    {
        var plan = ScorePlan.Make(Ways, new Dictionary<string, int> { ["cottage"] = 8, ["tower"] = 1 }, missing, coins, Press, mostSteps: 50);
        Assert.Equal(isEnough, plan.IsEnough);
        Assert.Equal(steps.Order(), isEnough ? plan.Steps.Select(static s => s.Names()).Order() : []);
    }

    /// <summary>Two crates are the longest plan here, and bring 3,000.</summary>
    [Theory]
    [InlineData(3_000, 50_000_000)]
    [InlineData(30_000, 500_000_000)]
    public void WhatAPlanIsTooShortForCostsAsMuchAsItsSteps(int missing, double price) =>
        Assert.Equal(price, ScorePlan.Make(Ways, new Dictionary<string, int>(), missing, long.MaxValue, Press, mostSteps: 2).GetPriceOf(missing), 1);

    private static ScoreStep Merge(string two, string one, int gain, long price) =>
        new(StepKind.Merge, () => two, gain, price, static () => { }) { Changes = [(two, -2), (one, 1)] };
}
