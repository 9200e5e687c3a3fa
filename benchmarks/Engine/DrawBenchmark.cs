using System.Numerics;
using BenchmarkDotNet.Attributes;
using Spirefold.Engine;
using Spirefold.Engine.Tests;

namespace Spirefold.Benchmarks;

/// <summary>
/// A frame of a large town in a window: 60 x 60 tiles with some 850 buildings, 575 pieces of road and 1,800 trees,
/// standing still or with 150 cars and 150 people on their way. Needs a display.
/// </summary>
[MemoryDiagnoser]
public class DrawBenchmark
{
    private WindowHost host = null!;

    [Params(0, 150)]
    public int CarsAndPeople { get; set; }

    /// <summary>As the game asks a good machine, and one without a graphics card.</summary>
    [Params(false, true)]
    public bool IsCheap { get; set; }

    [GlobalSetup]
    public void SetUp()
    {
        host = new WindowHost("Benchmark", 1280, 720);
        Screen.TargetFrameRate = 0;
        Screen.VerticalSync = false;
        if (IsCheap)
        {
            (DrawingQuality.ShadowTexels, DrawingQuality.DetailThreshold, Screen.ViewScale) = (1024, 2.4f, 0.6f);
        }

        _ = new Town(60, CarsAndPeople, CarsAndPeople, blockSize: 12, woods: 0.27);
        var camera = new SceneObject("camera").Add<Camera>();
        camera.FieldOfView = 32;
        camera.Transform.EulerAngles = new Vector3(35, 45, 0);
        camera.Transform.Position = camera.Transform.Forward * -32;
        // Until the shadows of what stands still are drawn.
        host.Run(120);
    }

    [GlobalCleanup]
    public void Cleanup()
    {
        Console.WriteLine($"// {DrawStatistics.Calls} draw calls, {DrawStatistics.Triangles} triangles, prepared in {DrawStatistics.Preparation.TotalMilliseconds:0.00} ms");
        host.Dispose();
    }

    [Benchmark]
    public void Frame() => host.Run(1);
}
