namespace Game.Tests.Ui;

public sealed class ScoreStepTests
{
    private static readonly ScoreStep[] All =
    [
        New("cottages", 60, 2_000),
        New("towers", 1_405, 1_900_000),
        New("crate", 590, 6_000_000),
        New("two crates", 1_180, 12_000_000) with { Number = 2 },
        New("dear crate", 2_000, 40_000_000),
        New("stored", 300, 0),
    ];

    [Theory]
    [InlineData(1_140, "towers", "cottages", "towers", "crate", "two crates", "dear crate", "stored")]
    [InlineData(1_140, "two crates", "cottages", "crate", "two crates", "dear crate")]
    [InlineData(5_000, "stored", "cottages", "towers", "crate", "stored")]
    [InlineData(5_000, "crate", "cottages", "crate", "two crates", "dear crate")]
    [InlineData(100_000, "dear crate", "cottages", "towers", "dear crate", "stored")]
    public void TheCheapestThatIsEnoughComesBeforeWhatBringsMostForACoin(int missing, string chosen, params string[] possible) =>
        Assert.Equal(chosen, ScoreStep.Choose(All.Where(s => possible.Contains(s.Names)), missing)?.Names);

    private static ScoreStep New(string names, int gain, long price) => new(StepKind.None, names, gain, price, static () => { });
}
