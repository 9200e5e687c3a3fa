using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>When games can be played, and how their days are counted.</summary>
public sealed class MinigameTests : IDisposable
{
    private const string Game = "Pachinko";

    private readonly HeadlessHost host = new();

    public MinigameTests() => PlayedGame.Begin(() => host.Step());

    private static ModelRoot Root => ModelRoot.Instance;

    public void Dispose() => host.Dispose();

    [Fact]
    public void AGameIsReadyUntilItIsPlayed()
    {
        var ready = new List<string>();
        Root.MinigameSystem.OnMinigameReady += ready.Add;
        Root.MinigameSystem.CheckMinigames();
        host.StepSeconds(0.1);
        Assert.Contains(Game, ready);

        ready.Clear();
        host.Run(() => Root.TransactionProcessor.CommitAsync(new SetMinigameLastPlayTime(Game, Root.TimeContext.UtcNow)));
        Root.MinigameSystem.MinigamePlayed(Game);
        host.StepSeconds(0.1);
        Assert.DoesNotContain(Game, ready);
        Assert.InRange(MinigameReady.GetCooldownSeconds(Game), MinigameReady.GetMaxCooldownSeconds(Game) - 5, MinigameReady.GetMaxCooldownSeconds(Game));
    }

    [Fact]
    public void TheirDaysBeginAtFiveInTheAfternoon()
    {
        var clock = new FixedTimeContext();
        _ = new MinigameSystem(clock, Root.GameboardModel, new ProtoDatabase(), new Timeline());
        foreach (var (now, day, secondsLeft) in new[] { ("16:59:59", 0, 1), ("17:00:00", 1, 86_400), ("17:00:01", 1, 86_399) })
        {
            clock.Now = DateTimeOffset.Parse($"2020-01-03T{now}Z");
            Assert.Equal((day, secondsLeft), (MinigameRollOver.GetMinigameSalt(), (int)MinigameRollOver.GetCooldownSeconds()));
        }
    }
}
