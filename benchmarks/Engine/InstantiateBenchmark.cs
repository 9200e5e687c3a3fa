using System.Numerics;
using BenchmarkDotNet.Attributes;
using Spirefold.Engine;

namespace Spirefold.Benchmarks;

/// <summary>A template of 20 objects with a component each, beside the same tree made by hand.</summary>
[MemoryDiagnoser]
public class InstantiateBenchmark
{
    private HeadlessHost host = null!;
    private SceneObject template = null!;

    [GlobalSetup]
    public void Setup()
    {
        host = new HeadlessHost();
        template = Template.Author(Build);
    }

    [GlobalCleanup]
    public void Cleanup() => host.Dispose();

    [IterationCleanup]
    public void Clear()
    {
        Scenes.FindComponents<Part>().ForEach(static p => p.SceneObject.Destroy());
        host.Step();
    }

    [Benchmark(OperationsPerInvoke = 1000)]
    public void Instantiate()
    {
        for (var i = 0; i < 1000; i++)
        {
            template.Instantiate();
        }
    }

    [Benchmark(Baseline = true, OperationsPerInvoke = 1000)]
    public void ByHand()
    {
        for (var i = 0; i < 1000; i++)
        {
            Build();
        }
    }

    private static SceneObject Build()
    {
        var root = new SceneObject("root");
        for (var i = 0; i < 19; i++)
        {
            var part = new SceneObject("part", i % 4 == 0 ? root : root.Transform.Children[^1].SceneObject);
            part.Transform.LocalPosition = new Vector3(i, 0, 0);
            var component = part.Add<Part>();
            component.Speed = i;
            component.Label = "label";
            component.Owner = root;
        }

        return root;
    }

    private sealed class Part : Component
    {
        [Authored] public float Speed;
        [Authored] public string Label = "";
        [Authored] public Vector4 Tint;
        [Authored] public SceneObject? Owner;
    }
}
