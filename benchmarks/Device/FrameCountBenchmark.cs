/*
 * Measures the per-frame work of the frame rate and performance systems alone, without the rest of
 * a frame. SetUp wires them by hand on a headless host, and both get the same database.
 */
using BenchmarkDotNet.Attributes;
using Spirefold.Engine;

namespace Spirefold.Benchmarks.Device;

/// <summary>What it takes to measure a frame and to follow the measure: below 10 µs, and no memory.</summary>
[MemoryDiagnoser]
public class FrameCountBenchmark
{
    private HeadlessHost host = null!;
    private FrameRateSystem rates = null!;
    private PerformanceSystem system = null!;

    [GlobalSetup]
    public void SetUp()
    {
        host = new HeadlessHost();
        var database = new ProtoDatabase();
        var boot = new SceneObject("boot").Add<GameComponent>();
        var screen = new LoadingScreenSystem(new TweenHelper(boot.SceneObject), database);
        rates = new FrameRateSystem(database);
        system = new PerformanceSystem(boot, database, new SceneTransitionHelper(boot, screen), screen, rates);
        system.Initialize();
        // One frame passes after Initialize, before anything is measured.
        host.Step();
    }

    [GlobalCleanup]
    public void Cleanup() => host.Dispose();

    [Benchmark]
    public void Frame()
    {
        // The rates come first, because the performance system was built on them and would
        // otherwise follow the frame before.
        rates.Update();
        system.Update();
        system.LateUpdate();
    }
}
