using BenchmarkDotNet.Attributes;
using TransactionSystem;

namespace Spirefold.Benchmarks.City;

/// <summary>Budgets: a city comes to the board in 50 ms, a changed tile takes 4 ms, a frame without a change no memory, and a planned merge 0.5 ms.</summary>
[MemoryDiagnoser]
public class CityBenchmarks
{
    private readonly StreetCity city = new();
    private readonly HashSet<int> targets = [];
    private readonly List<int> ordered = [];
    private readonly HashSet<int> cannotAfford = [];
    private int freeTile;
    private int[] likes = [];
    private bool isRoad;

    private CitySystems Systems => city.Systems;

    [GlobalSetup]
    public void SetUp()
    {
        var board = Systems.GameboardModel;
        Console.WriteLine($"// {board.GetBuildingCount()} buildings, {board.Roads.Count} roads");
        freeTile = board.Empty.First().index;
        likes = [.. board.GetTilesById("Home3")!];
        Systems.CityEconomy.RecalculateIfNeeded();
    }

    /// <summary>What every change can't do without: reading all tiles once.</summary>
    [Benchmark(Baseline = true)]
    public int ReadTiles() => city.City.TileDict.Values.Count(t => t.ZoneType(city.LocalBlob.ProtoDB) == ZoneType.ROAD);

    [Benchmark]
    public void LoadCity()
    {
        Systems.GameboardModel.ResetGameboard();
        Systems.CityEconomy.RecalculateIfNeeded();
    }

    [Benchmark]
    public void ChangeTile()
    {
        isRoad = !isRoad;
        city.City.TileDict[freeTile] = new TileData(isRoad ? "Road" : "Home1", freeTile);
        Systems.CityEconomy.RecalculateIfNeeded();
    }

    [Benchmark]
    public void FrameWithoutChange() => Systems.CityEconomy.RecalculateIfNeeded();

    /// <summary>What the pointer asks for on each new tile that it is over.</summary>
    [Benchmark]
    public int PlanMerge()
    {
        MergeTiles.FindMergeTargets(
            city.LocalBlob.ProtoDB, city.LocalBlob, StreetCity.Id, new(likes[0]), new(likes[^1]), null, targets, ordered, cannotAfford, ignoreWallet: false);
        return targets.Count + Systems.BuildModeModel.GetPlanningCost();
    }
}
