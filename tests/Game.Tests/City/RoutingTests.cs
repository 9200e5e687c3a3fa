/*
 * Checks route finding and the choice of targets on maps drawn as text. Map turns each drawing
 * into tiles and serves them to RoutingSystem as its ITileGetter, together with a database that
 * knows just a road and a house. The tests look up places by their letter, let FindAllRoutes work
 * from one of them, and then read distances, ways and chosen targets from the result.
 */
using Rules.Tests.Player;
using Spirefold;

namespace Game.Tests.City;

/// <summary>Small maps: # is a road, a letter a house, a dot nothing.</summary>
public sealed class RoutingTests
{
    /// <summary>
    /// Rows of a map are split by a bar. In the second map A is at (0,0), the road at (1,1) and B
    /// at (2,1): one step over the corner and one to the side make 2. A distance of -1 means that
    /// no way exists.
    /// </summary>
    [Theory]
    // Along the road, and over a corner only when there is no side.
    [InlineData("A##B", 'A', 'B', 3)]
    [InlineData("A..|.#B", 'A', 'B', 2)]
    // Houses are reached, never crossed; two that touch don't know each other.
    [InlineData("AB#C", 'A', 'C', -1)]
    [InlineData("AB", 'A', 'B', -1)]
    [InlineData("A#.#B", 'A', 'B', -1)]
    public void WaysLeadAlongRoads(string map, char from, char to, int steps)
    {
        var city = new Map(map);

        var routes = new RoutingSystem(city, city.Database).FindAllRoutes(city.Find(from));

        Assert.Equal(steps, routes.DistanceTo(city.Find(to)));
        if (steps > 0)
        {
            // The way holds both ends, start first, so 3 steps give 4 tiles.
            var way = new List<TileCoordinates>();
            routes.Walk(city.Find(to), way);
            Assert.Equal((city.Find(from), city.Find(to), steps + 1), (way[0].index, way[^1].index, way.Count));
        }
    }

    [Fact]
    public void NearTargetsAreChosenMoreOftenAndNeighboursNever()
    {
        var city = new Map(".N..F.|A######");
        var routes = new RoutingSystem(city, city.Database).FindAllRoutes(city.Find('A'));
        List<int> targets = [city.Find('N'), city.Find('F')];

        // The numbers 0 to 9999 stand in for random draws, which makes the shares the same on each
        // run.
        var chosen = Enumerable.Range(0, 10_000).CountBy(r => RoutingSystem.SelectTarget(routes, targets, r)!.Value).ToDictionary();

        Assert.True(chosen[city.Find('N')] > 1.5 * chosen[city.Find('F')]);
        Assert.Null(RoutingSystem.SelectTarget(routes, [city.Find('A')], 1));
    }

    private sealed class Map(string rows) : ITileGetter
    {
        /// <summary>
        /// Keys are the packed index of column and row. Dots are dropped here, so Get answers null
        /// for them.
        /// </summary>
        private readonly Dictionary<int, (char Sign, TileData Tile)> tiles = rows.Split('|').Index()
            .SelectMany(static row => row.Item.Index().Select(c => (new TileCoordinates(c.Index, row.Index).index, Sign: c.Item)))
            .Where(static t => t.Sign != '.')
            .ToDictionary(static t => t.index, static t => (t.Sign, new TileData(t.Sign == '#' ? "road" : "house", 0)));

        public IProtoDatabase Database { get; } = PlayerTestData.CreateDatabase(
            ("road", new ProtoBuilding { ZoneData = new() { Type = ZoneType.ROAD } }), ("house", new ProtoBuilding { ZoneData = new() { Type = ZoneType.HOME } }));

        /// <summary>
        /// Takes the first match, so a letter that a test looks up should occur once in its map.
        /// </summary>
        public int Find(char sign) => tiles.First(t => t.Value.Sign == sign).Key;

        public TileData? Get(int index) => tiles.TryGetValue(index, out var found) ? found.Tile : null;

        public IEnumerable<KeyValuePair<int, TileData>> All() => tiles.Select(static t => KeyValuePair.Create(t.Key, t.Value.Tile));
    }
}
