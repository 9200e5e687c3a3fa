/*
 * Compares copying an authored template with building the same tree in code, both as 1,000 trees
 * per invocation in one headless host.
 */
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
        template = Template.Author(SampleTree.Build);
    }

    [GlobalCleanup]
    public void Cleanup() => host.Dispose();

    /// <summary>
    /// BenchmarkDotNet runs this between iterations, outside the measured time, and by default
    /// gives such an iteration a single invocation; the loops of 1,000 make that one long enough to
    /// measure.
    /// </summary>
    [IterationCleanup]
    public void Clear()
    {
        Scenes.FindComponents<SampleTree.Part>().ForEach(static p => p.SceneObject.Destroy());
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
            SampleTree.Build();
        }
    }
}
