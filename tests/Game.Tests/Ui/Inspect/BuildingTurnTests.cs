using Rules.Tests.Player;

namespace Game.Tests.Ui.Inspect;

public sealed class BuildingTurnTests
{
    private static readonly ProtoBuilding Long = new() { ConstructionData = new() { X = 1, Z = 2 }, ZoneData = new() { Type = ZoneType.HOME } };

    private static readonly IProtoDatabase Database = PlayerTestData.CreateDatabase(
        ("long", Long),
        ("road", new ProtoBuilding { ZoneData = new() { Type = ZoneType.ROAD } }),
        (TileData.EmptyId, new ProtoBuilding { ZoneData = new() { Type = ZoneType.EMPTY } }));

    /// <summary>B is the building, whose first tile is the origin, # a road, a dot free land.</summary>
    [Theory]
    [InlineData("BB|..", "B.|B.", 1)]
    [InlineData("BB|#.", "BB|#.", 2)]
    // The land ends there.
    [InlineData("BB", "BB", 2)]
    public void ABuildingTurnsAsFarAsThereIsRoom(string map, string turned, int rotation)
    {
        var city = new City(map);
        var origin = new TileCoordinates(0, 0);
        foreach (var action in new BuildingTurn(Database, city, origin, city.Get(origin.index)!, Long).GetActions())
        {
            city.Tiles[action.Coord.index] = action.Data!;
        }

        Assert.Equal((turned, rotation), (city.ToString(), city.Get(origin.index)!.Rotation));
    }

    private sealed class City(string map) : ITileGetter
    {
        private readonly string[] rows = map.Split('|');

        public Dictionary<int, TileData> Tiles { get; } = map.Split('|').Index()
            .SelectMany(static row => row.Item.Index().Select(c => (Place: new TileCoordinates(c.Index, row.Index), Sign: c.Item)))
            .ToDictionary(static t => t.Place.index, static t => t.Sign switch
            {
                'B' => new TileData("long", t.Place.x > 0 ? TileReference.X : TileReference.O, 0),
                '#' => new TileData("road", 0),
                _ => new TileData(TileData.EmptyId, 0),
            });

        public TileData? Get(int index) => Tiles.GetValueOrDefault(index);

        public IEnumerable<KeyValuePair<int, TileData>> All() => Tiles;

        public override string ToString() => string.Join('|', rows.Index().Select(row => string.Concat(row.Item.Index()
            .Select(c => Get(new TileCoordinates(c.Index, row.Index).index)!.Id switch { "long" => 'B', "road" => '#', _ => '.' }))));
    }
}
