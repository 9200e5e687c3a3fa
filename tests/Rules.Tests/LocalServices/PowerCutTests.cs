using Rules.Tests.Transactions;

namespace Rules.Tests.LocalServices;

public sealed class PowerCutTests
{
    /// <summary>Whatever the disk was doing, the player goes on where he was, and the server agrees.</summary>
    [Fact]
    public async Task NoTransactionIsHalfDoneAfterAPowerCut()
    {
        var seen = new HashSet<int>();
        for (var steps = 0; ; steps++)
        {
            var disk = new FailingDisk { FailsForGood = true };
            var world = new OnlineWorld { DeviceDisk = disk };
            await world.Restart();
            await world.Commit(new NewPlayer(freshBlobsOnly: true, lootTableSeed: 5, world.Time.UtcNow));
            await world.Commit(new SetBlobFlag("f", 1));
            await world.Synchronize();

            disk.StepsLeft = steps;
            await world.Commit(new SetBlobFlag("f", 2));
            await world.Commit(new SetBlobFlag("f", 3));
            await world.Synchronize();
            var isDone = disk.StepsLeft > 0;
            disk.StepsLeft = null;

            await world.Restart();
            Assert.Equal(BlobLoadState.LoadedExisting, world.Blob.LoadState.Value);
            seen.Add(world.Blob.Flags["f"]);
            Assert.Equal(
                world.Blob.ComputeChecksum(),
                world.Processor.Batcher.GetLastTransaction()?.ChecksumAtEnd ?? world.Processor.LastSyncedChecksum);

            await world.Commit(new SetBlobFlag("f", 4));
            await world.Synchronize();
            Assert.Equal(world.Blob.ComputeChecksum(), world.ServerBlob.ComputeChecksum());
            Assert.Equal(4, world.Blob.Flags["f"]);
            if (isDone)
            {
                break;
            }
        }

        Assert.Equal([1, 2, 3], seen.Order());
    }
}
