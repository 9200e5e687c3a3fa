namespace Game.Tests.LocalServices;

public sealed class LocalGameServerTests
{
    [Fact]
    public async Task TheServerRunsWhatTheDeviceRan()
    {
        var world = await OnlineWorld.WithNewPlayer();
        Assert.True(world.Blob.Initialized);
        for (var i = 0; i < 12; i++)
        {
            Assert.Equal(TransactionResultType.Success, (await world.Commit(new SetBlobFlag("f", i))).ResultType);
        }

        var sync = await world.Synchronize();
        Assert.Equal(PushResultType.PushedAllChanges, sync.GetLastPush().ResultType);
        Assert.Equal(3, sync.GetLastPush().BatchResults!.Count);
        Assert.Equal(world.Blob.ComputeChecksum(), world.ServerBlob.ComputeChecksum());
        Assert.Null(world.Processor.Batcher.GetFirstTransaction());
    }
}
