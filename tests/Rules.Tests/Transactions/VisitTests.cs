using Rules.Tests.LocalServices;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Storage;
using static Rules.Tests.Transactions.CityWorld;

namespace Rules.Tests.Transactions;

public sealed class VisitTests
{
    private const int Salt = 7;
    private const long Host = 5;

    private readonly StorageContainerPackage storage = new(new LocalStorage());

    /// <summary>Likes travel through the host's log of the week; the server finds those there that the device left.</summary>
    [Fact]
    public void LikesReachTheHostOnce()
    {
        var visitor = Enter(42);
        var visit = new VisitCity(Host, City, Salt, [Like(1, 2, "heart"), Like(0, 0, "star")], visitNum: 9, Now);
        Assert.Equal(TransactionResultType.Success, visitor.Run(visit).ResultType);
        Assert.Equal(TransactionResultType.Success, Enter(42).Run(visit).ResultType);

        var host = Enter(Host);
        host.Blob.Cities[City].VisitData[At(0, 0)] = [new TileVisit(3, "old")];
        Consume(host, Now);
        Consume(host, Now);

        Assert.Equal("3 old, 42 star", Show(host, 0, 0));
        Assert.Equal("42 heart", Show(host, 1, 2));
        Assert.Equal(1, visitor.Blob.VisitNum);
    }

    /// <summary>Without a way to the host's log the visit is refused, and nothing else happens.</summary>
    [Fact]
    public async Task LikesNeedAStorageService()
    {
        var world = await OnlineWorld.WithNewPlayer(false, Records);
        var time = world.Time.UtcNow;
        Assert.Equal(TransactionResultType.Success, (await world.Commit(new VisitCity(Host, City, Salt, [Like(1, 2, "heart")], 0, time))).ResultType);
        Assert.Equal(PushResultType.PushedAllChanges, (await world.Synchronize()).GetLastPush().ResultType);
        var log = (await world.Storage.GetBlob(VisitCity.GetVisitBlobId(new Pid(Host), City, time), BlobType.Append)).Blob!.Blob;
        Assert.Equal("~1|7|1|42|1,2,heart", log);

        var services = (TestServices)world.Processor.Context.ServiceLocator;
        foreach (var storage in new[] { null, new StorageContainerPackage(new StorageService(new DirectServiceClient(world.Services, "expired"), new())) })
        {
            services.Storage = storage;
            var refused = await world.Commit(new VisitCity(Host, City, Salt, [Like(0, 0, "star")], 1, time));
            Assert.Equal((TransactionResultType.ServiceNotResponding, 1), (refused.ResultType, world.Blob.VisitNum));
            Assert.Null(world.Processor.Batcher.GetFirstTransaction());
        }

        Assert.Equal(TransactionResultType.Success, (await world.Commit(new VisitCity(Host, City, time))).ResultType);
    }

    [Fact]
    public void TheWeekBeforeIsReadToItsEnd()
    {
        Enter(42).Run(new VisitCity(Host, City, Salt, [Like(0, 0, "late")], 0, Now.AddDays(-7)));
        Enter(42).Run(new VisitCity(Host, City, Salt, [Like(0, 0, "today")], 0, Now));
        Enter(42).Run(new VisitCity(Host, City, Salt + 1, [Like(0, 0, "for an earlier city")], 0, Now));

        var host = Enter(Host);
        Consume(host, Now);

        Assert.Equal("42 late, 42 today", Show(host, 0, 0));
    }

    [Theory]
    [InlineData("~1|7|1|9|0,0,a|1,2|x,0,b|0,0,c~1|7|1|9|0,0,a|1,2|x,0,b|0,0,c", "a c")]
    [InlineData("~2|7|1|9|0,0,a", "")]
    [InlineData("~1|7|1|9|-2000000,7,a|0,0,b", "b")]
    [InlineData("~1|7|1|nobody|0,0,a~|||~~1|7|1~1|7|1|9|0,0,a", "a")]
    public void MalformedLikesCountForNothing(string text, string expected)
    {
        var likes = new Dictionary<int, List<TileVisit>>();
        VisitLog.Read(text, Salt, likes);
        Assert.Equal(expected, string.Join(' ', likes.Values.SelectMany(v => v).Select(v => v.Data)));
    }

    /// <summary>Any player may write anything into the log.</summary>
    [Fact]
    public async Task ALogCantFillTheHostsSavedGame()
    {
        var flood = $"~1|{Salt}|1|9" + string.Concat(Enumerable.Repeat("|0,0,x", 100_000));
        await storage.Service.AppendToBlob(VisitCity.GetVisitBlobId(new Pid(Host), City, Now), flood);
        var host = Enter(Host);
        Assert.Equal(TransactionResultType.Success, host.Run(new ConsumeCityVisits(City, Salt, flood.Length, Now)).ResultType);
        Assert.InRange(host.Blob.Cities[City].VisitData.Single().Value.Count, 1, 5_000);
    }

    private static VisitCityAction Like(int x, int z, string data) => new() { X = x, Z = z, Data = data };

    private static void Consume(TransactionWorld host, DateTimeOffset now) =>
        Assert.Equal(TransactionResultType.Success, host.Run(new ConsumeCityVisits(City, Salt, index: 1000, now)).ResultType);

    private static string Show(TransactionWorld world, int x, int z) =>
        string.Join(", ", world.Blob.Cities[City].VisitData[At(x, z)].Select(v => $"{v.Visitor} {v.Data}"));

    private TransactionWorld Enter(long player)
    {
        var world = new TransactionWorld(CreateBlob());
        world.Player.Value = new Pid(player);
        world.Services.Storage = storage;
        return world;
    }
}
