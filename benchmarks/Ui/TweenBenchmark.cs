using System.Numerics;
using BenchmarkDotNet.Attributes;
using Spirefold.Engine;

namespace Spirefold.Benchmarks;

/// <summary>A frame with 1,000 tweens at once, beside a loop that moves the same objects. Budget: 0.3 ms, and no memory.</summary>
[MemoryDiagnoser]
public class TweenBenchmark
{
    private const int Count = 1000;
    private const float Forever = 1e9f;

    private HeadlessHost host = null!;
    private Transform[] moved = [];

    [GlobalSetup(Target = nameof(TweensFrame))]
    public void StartTweens()
    {
        SetUp();
        foreach (var transform in moved)
        {
            QTween.MoveTo(transform.SceneObject, Vector3.One, Forever, QTween.Ease.EaseInOutSine);
        }
    }

    [GlobalSetup(Targets = [nameof(PlainLoop), nameof(StartingTweens)])]
    public void SetUp()
    {
        host = new HeadlessHost();
        new SceneObject("boot").Add<QTween>();
        moved = [.. Enumerable.Range(0, Count).Select(static _ => new SceneObject("moved").Transform)];
        host.Step(2);
    }

    [GlobalCleanup]
    public void Cleanup()
    {
        QTween.ResetAll();
        host.Dispose();
    }

    [Benchmark]
    public void TweensFrame() => host.Step();

    /// <summary>Screens start and end tweens all the time.</summary>
    [Benchmark]
    public void StartingTweens()
    {
        foreach (var transform in moved)
        {
            QTween.MoveTo(transform.SceneObject, Vector3.One, 0, QTween.Ease.Linear);
        }

        host.Step(2);
    }

    [Benchmark(Baseline = true)]
    public void PlainLoop()
    {
        var ratio = Clock.Time / Forever;
        foreach (var transform in moved)
        {
            transform.Position = new Vector3(
                QTween.EaseFunctionsSet.EaseInOutSine(0, 1, ratio),
                QTween.EaseFunctionsSet.EaseInOutSine(0, 1, ratio),
                QTween.EaseFunctionsSet.EaseInOutSine(0, 1, ratio));
        }

        host.Step();
    }
}
