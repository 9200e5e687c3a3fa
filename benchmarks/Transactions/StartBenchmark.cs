using BenchmarkDotNet.Attributes;
using Quarn.Core.Util;
using Spirefold.Benchmarks.Player;
using TransactionSystem;

namespace Spirefold.Benchmarks.Transactions;

/// <summary>From save files of 5 MB to a saved game that takes transactions. Budget: 150 ms.</summary>
[MemoryDiagnoser]
public class StartBenchmark
{
    private const int SaveLength = 5_000_000;

    private readonly FileSystemInMemory disk = new();
    private IProtoDatabase database = null!;

    [GlobalSetup]
    public void SetUp()
    {
        var blob = FullCity.Create();
        database = blob.ProtoDB;
        var city = blob.Cities["city_1"];
        var text = blob.SerializeAsLatestSupportedVersion();
        for (var i = 2; text.Length < SaveLength; i++)
        {
            blob.Cities[$"city_{i}"] = city;
            text = blob.SerializeAsLatestSupportedVersion();
        }

        disk.Directory.CreateDirectory("/saves");
        disk.File.WriteAllText("/saves/PlayerBlob.json", text);
    }

    [Benchmark]
    public StartupBlobLoadResult Start()
    {
        using var blob = new PlayerBlob(database, BrindlePatcherSetup.Create(database));
        var result = new BenchmarkWorld(blob, disk).Processor.StartupBlobLoadAsync(null).GetAwaiter().GetResult();
        return result.LoadedLocalBlob ? result : throw new InvalidOperationException();
    }
}
