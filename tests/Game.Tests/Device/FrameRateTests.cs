using Spirefold.Engine;

namespace Game.Tests.Device;

public sealed class FrameRateTests : IDisposable
{
    private readonly HeadlessHost host = new();
    private readonly List<float> reported = [];
    private readonly FrameRateCounter counter;

    public FrameRateTests()
    {
        var database = new ProtoDatabase();
        var boot = new SceneObject("boot").Add<GameComponent>();
        var screen = new LoadingScreenSystem(new TweenHelper(boot.SceneObject), database);
        var system = new PerformanceSystem(boot, database, new SceneTransitionHelper(boot, screen), screen, new FrameRateSystem(database));
        counter = new FrameRateCounter(system, calibrationInterval: 10, droppedFrameThreshold: 0);
        KvEngineNotifications.CalibrationRefreshed += Note;
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void SlowFramesCountOnceTheGameHasSettled()
    {
        Run(10, 0.5);
        Run(290, 0.02);
        Assert.Equal(0, counter.DroppedFrameCount);

        Run(3, 0.2);
        Run(1, 0.02);
        Run(1, 0.2);

        Assert.Equal((4, 2, 2), (counter.DroppedFrameCount, counter.DroppedFrameSetCount, counter.HighestConsecutiveDroppedFrameCount));
        Assert.Equal(0.2f, counter.HighestDeltaTime);
        Assert.Equal(0.02f, counter.LowestDeltaTime);
        Assert.Equal(14 * 100f / 305, counter.GetBandPercentage(FrameRateBand.Poor), 0.001f);
    }

    [Fact]
    public void TheRateIsReportedForEachIntervalByItself()
    {
        Run(401, 0.025);
        Run(201, 0.05);
        Assert.Equal([40, 20], reported.Select(static r => MathF.Round(r)));
    }

    [Fact]
    public void CountingAllocatesNothing()
    {
        Run(400, 0.02);
        KvEngineNotifications.CalibrationRefreshed -= Note;
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 10_000; i++)
        {
            counter.Update();
        }

        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    private void Note(float rate, bool isWorthReporting) => reported.Add(rate);

    private void Run(int frames, double seconds)
    {
        host.FrameSeconds = seconds;
        for (var i = 0; i < frames; i++)
        {
            host.Step();
            counter.Update();
        }
    }
}
