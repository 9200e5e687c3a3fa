using System.Numerics;
using BenchmarkDotNet.Attributes;
using Spirefold.Engine;

namespace Spirefold.Benchmarks;

/// <summary>A frame with 300 icons on their way to a counter; what lands sets off again, and its way takes a kilobyte. Budget: 0.5 ms.</summary>
[MemoryDiagnoser]
public class RewardBenchmark
{
    private const int Count = 300;
    private const float Seconds = 2;

    private HeadlessHost host = null!;

    [GlobalSetup]
    public void SetUp()
    {
        host = new HeadlessHost();
        new SceneObject("boot").Add<QTween>();
        var canvas = Canvas.Create();
        var counter = CanvasRect.New("counter", canvas.Transform);
        counter.AnchoredPosition = new Vector2(-900, 500);
        var flight = new DooberParams
        {
            AuthoredTargeting = new() { StartTarget = canvas.SceneObject, EndTarget = counter.SceneObject },
            DooberMotion = new() { PositionCurve = Curve.Line(0, 0, Seconds, 1), ScaleCurve = Curve.Line(0, 1, 1, 2), ControlPoints = [new(0.2f, 0.4f, -1, 1)] },
            KillDoober = false,
        };
        var icons = new UIDoober[Count];
        foreach (ref var icon in icons.AsSpan())
        {
            var doober = icon = canvas.Picture(Icons.Coin).SceneObject.Add<UIDoober>();
            doober.Collect(flight, Again);

            void Again(DooberParams landed, int index) => doober.Collect(landed, Again);
        }

        // They have landed once, and are on their way again.
        host.StepSeconds(Seconds * 1.5);
        var places = Array.ConvertAll(icons, static i => i.Transform.Position);
        host.Step();
        if (icons.Zip(places).Any(static i => i.First.Transform.Position == i.Second))
        {
            throw new InvalidOperationException("Some icons don't fly.");
        }
    }

    [GlobalCleanup]
    public void Cleanup() => host.Dispose();

    [Benchmark]
    public void FlyingIcons() => host.Step();
}
