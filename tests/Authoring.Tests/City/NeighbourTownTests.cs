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

    /// <summary>Whoever looks around finds a town like his own, from the first evening to the fourth week.</summary>
    [Theory]
    [InlineData(PlayedCity.Hour1)]
    [InlineData(PlayedCity.Day4)]
    [InlineData(PlayedCity.Week4)]
    public void SomeNeighbourHasComeAsFar(string played)
    {
        var database = GameData.Read();
        var own = CountScore(PlayedCity.Read(played));
        Assert.Contains(database.EnumerateDataByType<ProtoNpcCity>().Select(n => CountScore(n.Blob!)), score => score > own / 2 && score < own * 2);

        int CountScore(string game) => CityScore.CalculateCityScoreFromBuildings(database, Load(database, game));
    }

    private static Dictionary<int, TileData> Open(IProtoDatabase database, string game) =>
        Load(database, game).Cities[Land.HomeCity].TileDict.Where(static t => !t.Value.IsEmpty).ToDictionary(static t => t.Key, static t => t.Value);

    private static PlayerBlob Load(IProtoDatabase database, string game)
    {
        var blob = new PlayerBlob(database, null);
        blob.Deserialize(game, throwIfBadJson: true);
        return blob;
    }
}
