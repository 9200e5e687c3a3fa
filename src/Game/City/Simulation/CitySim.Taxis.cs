using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

// Moving trucks go from house to house. When the player taps one, people get out and move in nearby.
public sealed partial class CitySim
{
    private const int CarsForTaxi = 9;
    private const int TaxiStops = 6;
    private const float TaxiPause = 1;
    private const int AnyTag = (1 << 24) - 1;

    private const int MostWalkers = 10;
    private const int HomesInReach = 5;
    private const float SecondsBetweenWalkers = 1 / 3f;

    private static readonly RecordName<ProtoCitizen> Meeple = new("CitizenMeeple");
    private static readonly RecordName<ProtoSound> PopulationBurst = new("PopulationBurst");

    // How many of each there are among 61, and how many people come with one.
    private static readonly (RecordName<ProtoCar> Truck, int Share, int Fewest, int Most)[] MovingTrucks =
    [
        (new("CarMovingTruckOversized"), 1, 8, 15),
        (new("CarMovingTruckCompact"), 20, 1, 3),
        (new("CarMovingTruck"), 40, 4, 6),
    ];

    private readonly List<int> taxiTargets = [];

    /// <summary>Those that wait for a free way included.</summary>
    private int taxis;

    private bool shouldTrySpawnTaxis;

    /// <summary>A moving truck has come to the end of its way, or has been emptied.</summary>
    internal void ReturnTaxi() => (taxis, shouldTrySpawnTaxis) = (taxis - 1, true);

    /// <summary>Larger trucks bring more people.</summary>
    internal static int CountPeople(ProtoCar truck)
    {
        var (_, _, fewest, most) = MovingTrucks.First(t => t.Truck == truck.id);
        return SharedRandom.Int(fewest, most + 1);
    }

    /// <summary>Lets people get out of a truck, one after the other; tells how many seconds that takes.</summary>
    internal float SpawnPopulation(int people, Vector3 position)
    {
        Commit(new EmitPopulation(Board.CityId.Value, people, host.Time.UtcNow));
        host.PlaySound(PopulationBurst);
        Board.SpawnMovingTruckBurstVFX?.Invoke(position);

        var record = Meeple.In(protoDB)!;
        var doors = FindDoors(Roads.FindAllRoutes(position.ToTileCoordinates().index), record);
        if (doors.Length == 0)
        {
            return 0;
        }

        var walkers = Math.Min(people, MostWalkers);
        var last = 0;
        foreach (var home in Enumerable.Range(0, walkers).GroupBy(_ => doors[random.Next(doors.Length)]))
        {
            foreach (var (turn, walker) in home.Index())
            {
                var family = (people / walkers) + (walker < people % walkers ? 1 : 0);
                ArriveTarget.Schedule(Timeline, () => AddAgent(new Newcomer(this, record, family, position, home.Key)), turn * SecondsBetweenWalkers);
                last = Math.Max(last, turn);
            }
        }

        return last * SecondsBetweenWalkers;
    }

    /// <summary>A tile is saved as a whole: whoever else has to do with it comes first.</summary>
    internal bool IsInUse(int home)
    {
        var origin = Board.GetOriginIndex(home);
        return host.IsCommitting || plan.AnyChanges(new TileCoordinates(origin)) || Board.HasHeroAtWork(origin);
    }

    internal bool IsHome(int tile, ProtoCitizen record) => Roads.IsValidTarget(tile) && Board.GetDeliveryTargets(record.TargetTag).Contains(tile);

    internal int? FindHome(Vector3 place, ProtoCitizen record) =>
        FindNearest(Roads.FindAllRoutes(place.ToTileCoordinates().index), Board.GetDeliveryTargets(record.TargetTag), Settings.MaxHeroTravelDistance);

    /// <summary>People move in.</summary>
    internal void ReturnPopulation(int home, int people) => MoveIn(new TileCoordinates(Board.GetOriginIndex(home)), people).LogExceptions();

    private async Task MoveIn(TileCoordinates home, int people)
    {
        var tile = Board.Get(home)!.Clone();
        tile.Population += people;
        var commit = await host.CommitAsync(new ModifyCity(host.Time.UtcNow, Board.CityId.Value, [new ModifyCityAction { Coord = home, Data = tile }]));
        if (commit.ResultType == CommitResultType.Success)
        {
            Board.GetBuilding?.Invoke(home)?.OnCitizenMovedIn(people);
        }
    }

    /// <summary>A tile of each home nearby; the nearer a home is, the more often it comes up.</summary>
    private int[] FindDoors(RouteTree routes, ProtoCitizen record) =>
    [
        .. Board.GetDeliveryTargets(record.TargetTag)
            .Where(t => Roads.IsValidTarget(t) && routes.Contains(t))
            .OrderBy(routes.DistanceTo)
            .DistinctBy(Board.GetOriginIndex)
            .Take(HomesInReach)
            .SelectMany(static (home, i) => Enumerable.Repeat(home, HomesInReach - i)),
    ];

    /// <summary>Whenever something drives off, there may be one moving truck too few.</summary>
    private void TrySpawnTaxis()
    {
        if (!shouldTrySpawnTaxis || QuestHints.SuspendTraffic)
        {
            return;
        }

        shouldTrySpawnTaxis = false;
        if (!Board.AreCarTaxisEnabled())
        {
            return;
        }

        var missing = (((2 * TotalCars) + CarsForTaxi) / (2 * CarsForTaxi)) - taxis;
        if (missing > 0 && Board.GetDeliveryTargets(AnyTag).Where(Roads.IsValidTarget).ToList() is { Count: > 0 } houses)
        {
            for (; missing > 0; missing--)
            {
                SpawnTaxi(houses);
            }
        }
    }

    private void SpawnTaxi(List<int> houses)
    {
        var home = Board.GetOriginIndex(houses[random.Next(houses.Count)]);
        var others = houses.FindAll(h => Board.GetOriginIndex(h) != home);
        foreach (var gate in GatesOf(home))
        {
            taxiTargets.Clear();
            for (var i = 0; i < TaxiStops; i++)
            {
                if (RoutingSystem.SelectTarget(Roads.FindAllRoutes(gate), others, random.Next()) is { } target)
                {
                    taxiTargets.Add(target);
                }
            }

            if (SendCar(VehiclePurpose.TAXI, gate, taxiTargets, RoutingType.ADJACENT, TaxiPause, DrawTruck()))
            {
                taxis++;
                return;
            }
        }
    }

    private ProtoCar? DrawTruck()
    {
        var draw = random.Next(MovingTrucks.Sum(static t => t.Share));
        return MovingTrucks.First(t => (draw -= t.Share) < 0).Truck.In(protoDB);
    }
}
