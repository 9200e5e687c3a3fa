using Quarn.Core.Util;
using Quarn.Payments.IAP;
using Quarn.Payments.IAP.Impl;

namespace Quarn.Tests.Payments;

public sealed class PurchaseRequestTests
{
    private const string Key = "requests";

    private static readonly PurchasableItem Item = new("shop.gems") { ProductCode = "gems" };

    private readonly FileIOService files = new("purchases", new FileSystemInMemory());

    [Fact]
    public void RequestsOutliveTheProgramWithTheTransactionsThatTheyBecame()
    {
        var repository = new PassthroughDataRepository(files, Key, null);
        repository.Add(Request("r1"));
        repository.Add(Request("r2"));
        Assert.True(repository.Associate("r1", "T1"));
        Assert.True(repository.Associate("r2", "T1"));
        Assert.False(repository.Associate("r3", "T1"));
        repository.Remove("r1");
        repository.Add(Request("r3"));

        repository = new PassthroughDataRepository(files, Key, null);
        Assert.Equal(["r2", "r3"], repository.SelectMany(static (_, _) => true).Select(static r => r.PurchaseRequestId));
        Assert.Equal("r3", repository.Select(static (_, transaction) => transaction is null)?.PurchaseRequestId);
        var found = repository.FindByTransactionId("T1")!;
        Assert.Equal(("r2", "entry", Item), (found.PurchaseRequestId, found.Metadata["store_entry_id"], found.PurchasableItem));
    }

    [Fact]
    public void TheListOfAnEarlierVersionIsTakenOverOnce()
    {
        files.SaveString(Key, """{"passthroughData":{"r1":{"request_id":"r1"}},"associated":{"r1":"T0"}}""", "json");
        files.SaveString(
            "old",
            """
            [7, {"request_id":"r2"}, {"request_id":"r1","product_id":"shop.gems","start_time_8601":"2024-05-01T12:34:56.1234567Z","metadata":{},
             "purchasable_item":{"product_code":"gems","product_id":"shop.gems"},"transaction_id":"T1"}]
            """,
            "");
        var repository = new PassthroughDataRepository(files, Key, new PurchaseRequestLegacySerializer(files, "old"));
        Assert.Equal(new DateTime(2024, 5, 1, 12, 34, 56, DateTimeKind.Utc).AddTicks(1234567), repository.FindByTransactionId("T1")!.StartTime);
        Assert.False(files.Exists("old", ""));

        files.SaveString("old", "{}", "");
        Assert.Single(new PassthroughDataRepository(files, Key, new PurchaseRequestLegacySerializer(files, "old")).SelectMany(static (_, _) => true));
        Assert.True(files.Exists("old", ""));
    }

    private static PassthroughData Request(string id) =>
        new(id, "shop.gems", DateTime.UtcNow, new Dictionary<string, object?> { ["store_entry_id"] = "entry" }, Item);
}
