using Spirefold.Authoring.Models;
using Spirefold.Engine;

namespace Spirefold.Authoring.Play;

/// <summary>The real traffic of a city that nobody sees: it is what earns. Whoever plays there taps a car now and then.</summary>
internal sealed class Streets
{
    private const float Frame = 0.25f;

    private static readonly TimeSpan BetweenTaps = TimeSpan.FromSeconds(15);

    private readonly IProtoDatabase database;
    private readonly GameboardModel board;
    private TimeSpan sinceTap;

    /// <param name="database">The game data.</param>
    /// <param name="host">Banks what is earned.</param>
    /// <param name="city">It has been loaded already.</param>
    public Streets(IProtoDatabase database, ICityHost host, CitySystems city)
    {
        foreach (var shapes in Turns.All)
        {
            BuiltInAssets.Add(shapes.Name, shapes);
        }

        (this.database, board) = (database, city.GameboardModel);
        Roads = new RoutingSystem(board, database);
        Sim = new CitySim(database, host, city, Roads);
        board.Data!.CollectionModified += OnTileChanged;
        foreach (var index in board.Data.Keys)
        {
            Follow(index, isNew: false);
        }
    }

    public RoutingSystem Roads { get; }

    public CitySim Sim { get; }

    /// <summary>Lets the city live, as fast as the machine can.</summary>
    public void Live(TimeSpan time)
    {
        for (var left = (float)time.TotalSeconds; left > 0; left -= Frame)
        {
            Sim.Update(Math.Min(left, Frame));
        }
    }

    /// <summary>The same, with a player who takes what passes.</summary>
    public void Earn(TimeSpan time)
    {
        Live(time);
        sinceTap += time;
        if (sinceTap >= BetweenTaps && Sim.Agents.OfType<Car>().FirstOrDefault(static c => c.State == nameof(CarState.MONEY)) is { } car)
        {
            sinceTap = TimeSpan.Zero;
            car.OnTap();
        }
    }

    // What the board's view does where there is one.
    private void OnTileChanged(object? sender, ObservableDictionary<int, TileData>.ModifiedEventArgs args)
    {
        Roads.ClearRoutes();
        Follow(args.Key, isNew: true);
    }

    private void Follow(int index, bool isNew)
    {
        var isBuilding = board.Get(index) is { Offset: TileReference.O, IsUnderConstruction: false } tile
            && tile.ZoneType(database) is not (ZoneType.EMPTY or ZoneType.HOLE or ZoneType.ROAD);
        if (isBuilding)
        {
            Sim.Start(new TileCoordinates(index), isNew);
        }
        else
        {
            Sim.Clear(new TileCoordinates(index));
        }
    }
}
