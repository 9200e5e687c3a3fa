using Spirefold.Authoring;
using Spirefold.Engine;

namespace Authoring.Tests.Data;

/// <summary>The rules that the game ships with, on computers that take a known time for each tier's picture.</summary>
public sealed class MachineTests : IDisposable
{
    private static readonly MachineFacts Laptop = new("PC X64", "Linux", 8_000, "Shared graphics", 2_000, 50);

    private readonly HeadlessHost host = new();

    public static TheoryData<string, double[], int> Machines => new()
    {
        // Milliseconds of a frame, from the best tier to the cheapest.
        { "card", [6, 6, 5, 5, 5, 4, 4], 0 },
        { "laptop", [27, 24, 21, 15, 14, 12, 10], 3 },
        { "none", [90, 85, 75, 65, 55, 40, 30], 6 },
    };

    public void Dispose() => host.Dispose();

    [Theory]
    [MemberData(nameof(Machines))]
    public void EachMachineGetsTheBestPictureThatItCanHold(string kind, double[] milliseconds, int expected)
    {
        var system = Start(kind switch
        {
            "card" => Laptop with { GraphicsName = "Large card", GraphicsMemoryMB = 12_000 },
            "none" => Laptop with { GraphicsName = "llvmpipe (256 bits)" },
            _ => Laptop,
        });

        var seen = new List<int>();
        for (var minute = 0; minute < 8; minute++)
        {
            for (var end = Clock.Real + 60; Clock.Real < end;)
            {
                var (scale, detail) = (Screen.ViewScale, DrawingQuality.DetailThreshold);
                host.FrameSeconds = Math.Max(milliseconds[system.GetCurrentPerfTierIndex()] / 1000, 1 / 60.0);
                host.Step();
                Assert.InRange(Math.Abs(Screen.ViewScale - scale), 0, 0.03);
                Assert.InRange(Math.Abs(DrawingQuality.DetailThreshold - detail), 0, 0.05);
            }

            seen.Add(system.GetCurrentPerfTierIndex());
        }

        Assert.All(seen[3..], tier => Assert.Equal(expected, tier));
        Assert.Equal(60, Screen.TargetFrameRate);
    }

    [Fact]
    public void TheLargestDisplayIsNotCutOnAGoodMachine()
    {
        host.Resize(3840, 2160, density: 192);
        Start(Laptop with { GraphicsMemoryMB = 12_000 });
        host.Step();
        Assert.Equal(1, Screen.ViewScale);
        Assert.Equal(1, DrawingQuality.DetailThreshold);
    }

    private static PerformanceSystem Start(MachineFacts machine)
    {
        var database = new ProtoDatabase();
        Assert.True(database.LoadStream(new MemoryStream(GameData.Write())));
        var boot = new SceneObject("boot").Add<GameComponent>();
        var screen = new LoadingScreenSystem(new TweenHelper(boot.SceneObject), database);
        var rates = new FrameRateSystem(database);
        var system = new PerformanceSystem(boot, database, new SceneTransitionHelper(boot, screen), screen, rates, machine);
        var clockwork = new SceneObject("clockwork").Add<Clockwork>();
        (clockwork.Rates, clockwork.System) = (rates, system);
        clockwork.SceneObject.Add<CameraRTController>();
        system.Initialize();
        return system;
    }

    /// <summary>What the boot object does each frame.</summary>
    private sealed class Clockwork : Component
    {
        public FrameRateSystem Rates { get; set; } = null!;

        public PerformanceSystem System { get; set; } = null!;

        protected override void OnUpdate()
        {
            Rates.Update();
            System.Update();
        }

        protected override void OnLateUpdate() => System.LateUpdate();
    }
}
