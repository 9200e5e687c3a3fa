using BenchmarkDotNet.Attributes;
using Quarn.Core.JsonUtil;

namespace Spirefold.Benchmarks.Player;

/// <summary>A full city of 3,600 tiles. Budgets: checksum 0.5 ms without allocation, writing 1 ms, reading 20 ms.</summary>
[MemoryDiagnoser]
public class PlayerBlobBenchmarks
{
    private readonly PlayerBlob blob = FullCity.Create();
    private readonly PlayerBlob target = FullCity.Create();
    private readonly JsonTextWriter writer = new();
    private string text = "";

    [GlobalSetup]
    public void SetUp() => text = blob.SerializeAsLatestSupportedVersion();

    [Benchmark]
    public int Checksum() => blob.ComputeChecksum();

    [Benchmark]
    public string Write() => blob.SerializeAsLatestSupportedVersion();

    /// <summary>As every commit does: into the memory of the last time.</summary>
    [Benchmark]
    public void WriteAgain()
    {
        writer.Clear();
        blob.Serialize(writer, PlayerBlobType.Full, PlayerBlob.kLatestSupportedVersion);
    }

    [Benchmark]
    public void Read() => target.Deserialize(text, throwIfBadJson: true);

    [Benchmark(Baseline = true)]
    public object? ReadTreeOnly() => Json.Deserialize(text);
}
