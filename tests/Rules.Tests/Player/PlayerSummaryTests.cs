using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Storage;

namespace Rules.Tests.Player;

public sealed class PlayerSummaryTests
{
    private static readonly Pid Ana = new(1);
    private static readonly Pid Bea = new(2);
    private static readonly Pid Cleo = new(3);

    [Fact]
    public async Task SummariesAreKeptForAWhileAndABadOneHarmsNobody()
    {
        var time = new FixedTimeContext { Now = PlayerTestData.Now };
        var storage = new LocalStorage();
        var cache = new PlayerSummaryCache(
            storage, PlayerTestData.CreateDatabase(("PlayerSummaryExpireSeconds", new ProtoSetting("PlayerSummaryExpireSeconds", "300"))), time);
        await Save(Ana, """{"PlayerName":"Ana","ProfileStats":{"merges":3},"SessionTimestamp":"638000000000000000:60"}""");
        await Save(Bea, "no summary");

        var all = await cache.GetPlayerSummaries([Ana, Ana, Bea, Cleo]);
        var ana = Assert.Single(all).Value;
        Assert.Equal(("Ana", "", "", 3, 638000000000000000), (ana.Name, ana.Avatar, ana.Locale, ana.PlayerStats["merges"], ana.LastLogin.Ticks));
        Assert.Null(await cache.GetPlayerSummary(Cleo));
        await Assert.ThrowsAnyAsync<Exception>(() => cache.GetPlayerSummary(Bea));

        await Save(Ana, """{"PlayerName":"Anna"}""");
        time.Now += TimeSpan.FromSeconds(300);
        Assert.Same(ana, await cache.GetPlayerSummary(Ana));
        Assert.Equal("Anna", (await cache.GetPlayerSummary(Ana, checkCache: false))!.Name);
        await Save(Ana, """{"PlayerName":"Annie"}""");
        time.Now += TimeSpan.FromSeconds(301);
        Assert.Equal("Annie", (await cache.GetPlayerSummaries([Ana]))[Ana].Name);

        async Task Save(Pid player, string text)
        {
            var id = new BlobId(player, PlayerBlob.kSummaryBlobName);
            var cas = await storage.GetBlobCas(id, BlobType.Regular);
            Assert.True((await storage.SaveBlob(id, text, cas.IsSuccessful ? cas.Cas : null, false, null, true)).IsSuccessful);
        }
    }
}
