using LightweightJson;
using Quarn.Ferrow;
using Spirefold;

namespace Rules.Tests.GameData;

public sealed class ValueTests
{
    [Fact]
    public void TilesPackIntoIndicesAndSpiralOutwards()
    {
        Assert.Equal((0, 65535, 32896), (TileCoordinates.Index(-128, -128), TileCoordinates.Index(127, 127), TileCoordinates.zero.index));
        Assert.Equal(new TileCoordinates(-3, 7), new TileCoordinates(TileCoordinates.Index(-3, 7)));
        Assert.Equal([-256, 1, 256, -1, -257, -255, 255, 257], TileCoordinates.AllNeighborIndices);

        var city = new ProtoCity { Width = 10, Height = 9 };
        Assert.Equal(new ProtoCity.CityDimensions(-5, 4, -4, 4), city.GetDimensions());
        Assert.Equal(["0,0", "0,1", "1,1", "1,0"], TileCoordinates.zero.Spiral(new(0, 1, 0, 1)).Select(t => t.ToString()));
        Assert.Equal(
            ["-1,1", "0,1", "1,1", "1,0", "1,-1", "0,-1", "-1,-1", "-1,0"],
            TileCoordinates.zero.Spiral(new(-1, 1, -1, 1)).Skip(1).Select(t => t.ToString()));

        var ring = new ProtoAreaOfEffect { Range = 1 }.Area(TileCoordinates.zero.index, 1, 1).Select(i => new TileCoordinates(i).ToString());
        Assert.Equal(["-1,-1", "0,-1", "1,-1", "-1,0", "1,0", "-1,1", "0,1", "1,1"], ring);
    }

    [Theory]
    [InlineData(63, "3F")]
    [InlineData(64, "8001")]
    [InlineData(-1, "40")]
    [InlineData(-64, "7F")]
    [InlineData(-65, "C001")]
    [InlineData(300, "AC04")]
    [InlineData(int.MinValue, null)]
    [InlineData(int.MaxValue, null)]
    public void ShortNumbersTakeFewBytes(int value, string? bytes)
    {
        var stream = new MemoryStream();
        new BinaryWriter(stream).WriteVLQ(value);
        Assert.Equal(bytes ?? Convert.ToHexString(stream.ToArray()), Convert.ToHexString(stream.ToArray()));
        stream.Position = 0;
        Assert.Equal(value, new BinaryReader(stream).ReadVLQInt32());
    }

    [Fact]
    public void ACounterRefillsToItsLimit()
    {
        var noon = new DateTimeOffset(2030, 1, 1, 12, 0, 0, TimeSpan.Zero);
        var counter = new TimeBasedInt64(5, TimeSpan.FromMinutes(10), 1);
        counter.SetValueAt(2, noon, resetPeriod: true);
        Assert.Equal((4, 5, 5), (counter.GetValueAt(noon.AddMinutes(25)), counter.GetValueAt(noon.AddMinutes(30)), counter.GetValueAt(noon.AddHours(1))));
        Assert.Equal(TimeSpan.FromMinutes(5), counter.GetTimeUntilNextUpdate(noon.AddMinutes(25)));
        Assert.Null(counter.GetTimeOfNextUpdate(noon.AddMinutes(30)));
        counter.SetValueAt(1, noon.AddMinutes(25), resetPeriod: false);
        Assert.Equal(2, counter.GetValueAt(noon.AddMinutes(30)));
    }

    [Fact]
    public void ATimeCostsWhatItsLongestStepSays()
    {
        var currency = new ProtoCurrency
        {
            TimeConversion = [new() { Time = TimeSpan.FromHours(1), Quantity = 10 }, new() { Time = TimeSpan.FromDays(1), Quantity = 200 }],
        };
        Assert.Equal([0, 5, 15, 300], new[] { 0, 0.5, 1.5, 36 }.Select(h => currency.QuantityForTime(TimeSpan.FromHours(h))));
    }

    [Fact]
    public void JsonIsReadWithoutATree()
    {
        var reader = new JsonStringReader("""{"skipped":{"a":[1,{"b":null}]},"list":[1,null,3],"text":"a\u0041\q\n","big":-9223372036854775808}""");
        var list = new List<int>();
        var seen = new List<object?>();
        foreach (var key in reader.ReadObject(false)!)
        {
            switch (key)
            {
                case "list":
                    reader.ReadArrayOfInt32s(list);
                    break;
                case "text":
                    seen.Add(reader.ReadString());
                    break;
                case "big":
                    seen.Add(reader.ReadInt64());
                    break;
            }
        }

        Assert.Equal([1, 0, 3], list);
        Assert.Equal(["aA\n", long.MinValue], seen);
        Assert.Equal(Token.EndOfInput, reader.CurrentToken);
    }

    [Theory]
    [InlineData("[1,,2]", "value")]
    [InlineData("[,1]", "value or ]")]
    [InlineData("[1 2]", "comma or ]")]
    [InlineData("[1,]", "value")]
    [InlineData("{\"a\" 1}", "colon")]
    [InlineData("{\"a\":1,}", "string")]
    [InlineData("{\"a\":1 \"b\":2}", "comma")]
    [InlineData("{\"a\":}", "value")]
    public void BrokenJsonNamesWhatWasExpected(string json, string expected) =>
        Assert.Equal(expected, Assert.Throws<UnexpectedTokenException>(() => new JsonStringReader(json).Skip()).Expected);

    [Fact]
    public void AGraphKnowsItsRootsAndWhatItLacks()
    {
        var graph = new Graph(new Source(new() { ["P"] = ["R", "S"], ["R"] = ["S"], ["S"] = [] }));
        Assert.Equal(["P"], graph.FindRoots());
        Assert.Equal(["P", "R"], graph.ParentsOf("S")!.Order());

        var reference = new Graph(new Dictionary<string, HashSet<string>> { ["P"] = ["S"] });
        Assert.True(graph.IsIsomorphicTo(reference, out _));
        var shorter = new Graph(new Dictionary<string, HashSet<string>> { ["P"] = ["R"], ["R"] = [] });
        Assert.False(shorter.IsIsomorphicTo(reference, out var missing));
        Assert.Equal(["S"], missing["P"]);
    }

    private sealed class Source(Dictionary<string, string[]> nodes) : IGraphable
    {
        public IEnumerable<string> GetContainers() => ["P"];

        public IEnumerable<string> GetDependencies(string container) => nodes[container];
    }
}
