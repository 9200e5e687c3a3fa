using System.Diagnostics;
using BenchmarkDotNet.Attributes;

namespace Spirefold.Benchmarks.City;

/// <summary>
/// Budgets for a full city with 150 cars and 12 heroes: a frame takes 2 ms on average and no memory, the half-minute that the city has lived
/// before it is seen 500 ms, and the ways from all buildings 20 MB.
/// </summary>
[MemoryDiagnoser]
public class TrafficBenchmarks
{
    private const float Frame = 1 / 60f;

    // By then all code is compiled.
    private const int WarmFrames = 600;

    private readonly StreetCity city = new();
    private RoutingSystem roads = null!;
    private CitySim sim = null!;

    [GlobalSetup]
    public void SetUp()
    {
        city.Systems.CityEconomy.RecalculateIfNeeded();
        RunAhead();
        var (longest, most) = (TimeSpan.Zero, 0);
        for (var i = 0; i < 180 / Frame; i++)
        {
            var begun = Stopwatch.GetTimestamp();
            sim.Update(Frame);
            var taken = Stopwatch.GetElapsedTime(begun);
            (longest, most) = (i > WarmFrames && taken > longest ? taken : longest, Math.Max(most, sim.TotalCars));
        }

        Console.WriteLine($"// {most} cars at most, {sim.Heroes.Count} heroes; the longest frame took {longest.TotalMilliseconds:0.0} ms");
    }

    [Benchmark]
    public void FrameOfFullStreets() => sim.Update(Frame);

    [Benchmark]
    public CitySim RunAhead()
    {
        var board = city.Systems.GameboardModel;
        roads = new RoutingSystem(board, city.LocalBlob.ProtoDB);
        sim = new CitySim(city.LocalBlob.ProtoDB, city, city.Systems, roads);
        foreach (var building in board.Buildings)
        {
            sim.Start(new TileCoordinates(building), tapped: false);
        }

        while (sim.IsRunningAhead)
        {
            sim.Update(Frame);
        }

        return sim;
    }

    [Benchmark]
    public int WaysFromAllBuildings()
    {
        roads.ClearRoutes();
        return city.Systems.GameboardModel.Buildings.Sum(b => roads.FindAllRoutes(b).Contains(b) ? 1 : 0);
    }
}
