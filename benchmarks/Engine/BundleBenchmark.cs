/*
 * Setup writes 100 copies of the sample tree into one bundle held in memory. The benchmark opens
 * it from those bytes, loads the objects by name and unloads it again.
 */
using BenchmarkDotNet.Attributes;
using Spirefold.Engine;

namespace Spirefold.Benchmarks;

/// <summary>Opening a bundle of 100 templates with 20 objects each, and reading all of them.</summary>
[MemoryDiagnoser]
public class BundleBenchmark
{
    private HeadlessHost host = null!;
    private byte[] file = [];

    [GlobalSetup]
    public void Setup()
    {
        // The host stands before the templates are authored, because building them already creates
        // scene objects.
        host = new HeadlessHost();
        var writer = new BundleWriter("benchmark");
        for (var i = 0; i < 100; i++)
        {
            writer.Add(Template.Author(SampleTree.Build), $"tree {i}");
        }

        file = writer.ToBytes();
    }

    [GlobalCleanup]
    public void Cleanup() => host.Dispose();

    [Benchmark]
    public void OpenAndLoadAll()
    {
        var bundle = new Bundle("benchmark", file);
        foreach (var name in bundle.AssetNames)
        {
            bundle.Load<SceneObject>(name);
        }

        bundle.Unload();
    }
}
