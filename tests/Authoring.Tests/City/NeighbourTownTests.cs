namespace Spirefold.Authoring.City;

public sealed class NeighbourTownTests
{
    /// <summary>Not even who plays like the simulated player. Nearly all houses look at a road, as they did there.</summary>
    [Fact]
    public void NobodyTakesANeighboursTownForHisOwn()
    {
        var database = GameData.Read();
        var towns = database.EnumerateDataByType<ProtoNpcCity>().Where(static n => n.id != Neighbours.Elvary).Select(n => Open(database, n.Blob!)).ToArray();
        Assert.Equal(4, towns.Length);
        foreach (var town in towns)
        {
            Assert.All(town.Keys, static i => Assert.True(Land.IsLand(new TileCoordinates(i).x, new TileCoordinates(i).y)));
            var houses = town.Where(t => t.Value is { Offset: TileReference.O } && t.Value.ZoneType(database) == ZoneType.HOME).ToArray();
            var fronts = houses.Count(h => town.GetValueOrDefault((new TileCoordinates(h.Key) + TileCoordinates.CardinalNeighbors[h.Value.Rotation]).index)?.Id == Buildings.Road);
            Assert.InRange(fronts, houses.Length * 0.8, houses.Length);
            foreach (var played in PlayedCity.Names.Select(name => Open(database, PlayedCity.Read(name))))
            {
                Assert.InRange(houses.Count(h => played.GetValueOrDefault(h.Key)?.Id == h.Value.Id), 0, houses.Length * 0.05);
            }
        }
    }

    private static Dictionary<int, TileData> Open(IProtoDatabase database, string game)
    {
        var blob = new PlayerBlob(database, null);
        blob.Deserialize(game, throwIfBadJson: true);
        return blob.Cities[Land.HomeCity].TileDict.Where(static t => !t.Value.IsEmpty).ToDictionary(static t => t.Key, static t => t.Value);
    }
}
