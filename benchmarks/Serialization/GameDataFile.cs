/*
 * Compares the game's serializer with Google's generated protobuf classes, writing and reading one
 * set of buildings. Setup serializes the database with the game's serializer and lets the peer
 * parse those bytes, so both sides start from the same messages and the formats have to agree.
 * Categories separate writing from reading, which gives either group its own baseline.
 */
using BenchmarkDotNet.Attributes;
using BenchmarkDotNet.Configs;
using Google.Protobuf;
using Quarn.Core.ProtoBuf;

namespace Spirefold.Benchmarks;

/// <summary>A game-data file of 5,000 buildings, beside the wire library's own generated classes for the same messages.</summary>
[MemoryDiagnoser]
[GroupBenchmarksBy(BenchmarkLogicalGroupRule.ByCategory)]
[CategoriesColumn]
public class GameDataFile
{
    private readonly GeneratedSerializer serializer = new();
    private readonly MemoryStream output = new();
    private ProtoDatabase database = new();
    private Peer.Database peer = new();
    private byte[] file = [];

    [GlobalSetup]
    public void MakeBuildings()
    {
        database = new ProtoDatabase();
        for (var i = 0; i < 5_000; i++)
            database.Data.Add($"BuildingHomeBasic_{i}", MakeBuilding(i));

        serializer.Serialize(output, database);
        // A copy is needed, since the write benchmarks reuse the stream.
        file = output.ToArray();
        peer = Peer.Database.Parser.ParseFrom(file);
    }

    [Benchmark(Baseline = true), BenchmarkCategory("Write")]
    public long PeerWrites()
    {
        // Moves the position back to the start as well but keeps the buffer, so the stream doesn't
        // grow anew with every write and add to the result.
        output.SetLength(0);
        peer.WriteTo(output);
        return output.Length;
    }

    [Benchmark, BenchmarkCategory("Write")]
    public long Writes()
    {
        output.SetLength(0);
        serializer.Serialize(output, database);
        return output.Length;
    }

    [Benchmark(Baseline = true), BenchmarkCategory("Read")]
    public object PeerReads() => Peer.Database.Parser.ParseFrom(file);

    /// <summary>
    /// The stream wraps the array without copying it, so it adds little to the measured allocation.
    /// </summary>
    [Benchmark, BenchmarkCategory("Read")]
    public object? Reads() => serializer.Deserialize(new MemoryStream(file), typeof(ProtoDatabase));

    /// <summary>
    /// Fills nested messages, lists, numbers and texts, varied by i: for i = 4, X is 2, Z is 1, the
    /// cost is 1,000 and the upgrades point to buildings 5 and 3.
    /// </summary>
    private static ProtoBuilding MakeBuilding(int i) => new()
    {
        ConstructionData = new()
        {
            X = 1 + (i % 3),
            Z = 1 + (i % 2),
            Cost = 250 * i,
            ConstructionSeconds = 30.5f * i,
            BuildingAssetPath = $"buildings/homes/home_basic_{i}",
            UpgradeTo = $"BuildingHomeBasic_{i + 1}",
            UpgradeFrom = $"BuildingHomeBasic_{i - 1}",
            UpgradeGrants = [new() { Amount = i, GrantType = ProtoGrantItemType.Currency, Id = "coin" }],
        },
        ZoneData = new() { Type = ZoneType.HOME, Rule = AdjacencyRule.ROAD, Weight = 5, SubType = i % 4 },
        CarType = "car_family",
        OutingData = new() { OutingTarget = true, LootDrops = [new() { ItemId = "coin", Amount = 2.5f }] },
        RoutingData = new() { CarsPerHour = 4.5f, TargetTag = 72, MinTargets = 1, MaxTargets = 3, LootArrive = [new() { ItemId = "coin", Amount = 5 }] },
        CityScore = i,
        TapSound = "tap_home",
        MyTags = 1,
        Home = true,
        Common = true,
        Rarity = "common",
        Storable = true,
        MaxGold = 100 * i,
    };
}
