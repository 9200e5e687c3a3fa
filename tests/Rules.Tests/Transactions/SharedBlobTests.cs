using Rules.Tests.LocalServices;

namespace Rules.Tests.Transactions;

public sealed class SharedBlobTests
{
    [Fact]
    public async Task TestersShareSavedGamesByName()
    {
        var world = await OnlineWorld.WithNewPlayer(allowCheats: true, CityWorld.Records);
        await world.Send(new SetBlobFlag("first", 1));
        await world.Send(new CheatSaveSharedBlob("my city"));
        await world.Send(new CheatSaveSharedBlob("my city"));
        await world.Send(new SetBlobFlag("second", 1));
        Assert.Equal("my_city", await List(world));

        await world.Send(new CheatLoadSharedBlob("my_city"));
        Assert.Equal(["first", "ftue"], world.ServerBlob.Flags.Keys.Order());

        await world.Send(new CheatDeleteSharedBlob("my_city"));
        Assert.Equal("", await List(world));
    }

    /// <summary>A name from the network passes no constructor.</summary>
    [Fact]
    public async Task NoNameLeadsToAnotherPlayer()
    {
        Assert.Throws<ArgumentException>(() => new CheatSaveSharedBlob("42/user"));
        var world = await OnlineWorld.WithNewPlayer(allowCheats: true, CityWorld.Records);
        Assert.NotEqual(TransactionResultType.Success, (await world.Send(new CheatSaveSharedBlob { BlobName = "42/user" })).ResultType);
        Assert.Equal("", await List(world));
    }

    private static async Task<string> List(OnlineWorld world) =>
        ((GetSharedBlobListTransactionResult)await world.Send(new CheatGetSharedBlobList())).SharedBlobList!.ToString();
}
