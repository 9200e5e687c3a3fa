using Quarn.Qdk.Services.Common;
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

    /// <summary>While the player goes over to another city, plays there, and comes back. Who is signed in then counts.</summary>
    [Fact]
    public async Task AChangeOfAccountMayEndAtAnyWrite()
    {
        Pid[] players = [OnlineWorld.Player, new(43)];
        var seen = new HashSet<Pid>();
        for (var steps = 0; ; steps++)
        {
            var disk = new FailingDisk { FailsForGood = true };
            var world = new OnlineWorld { DeviceDisk = disk };
            await world.Restart();
            var signedIn = players[0];
            foreach (var player in players)
            {
                await Change(player);
                await world.Commit(new NewPlayer(freshBlobsOnly: false, lootTableSeed: 5, world.Time.UtcNow));
                await world.Commit(new SetBlobFlag($"city of {player}", 1));
            }

            disk.StepsLeft = steps;
            await Change(players[0]);
            await world.Commit(new SetBlobFlag("visited", 1));
            await Change(players[1]);
            var isDone = disk.StepsLeft > 0;
            disk.StepsLeft = null;

            await world.RestartAs(signedIn);
            await world.Synchronize(alwaysPull: true);
            seen.Add(signedIn);
            Assert.Equal($"city of {signedIn}", CityIn(world.Blob));
            Assert.All(players, player => Assert.Equal($"city of {player}", CityIn(world.GetServerBlob(player))));
            await world.Commit(new SetBlobFlag("f", 1));
            await world.Synchronize();
            Assert.Equal(world.Blob.ComputeChecksum(), world.GetServerBlob(signedIn).ComputeChecksum());
            if (isDone)
            {
                break;
            }

            Task<HardSyncResult> Change(Pid player) => world.Processor.HardSynchronizeAsync(() =>
            {
                world.SignIn(player);

                // Without power the account isn't noted.
                signedIn = disk.StepsLeft is null or > 0 ? player : signedIn;
                return Task.CompletedTask;
            });
        }

        Assert.Equal(players, seen.Order());

        static string CityIn(PlayerBlob blob) => Assert.Single(blob.Flags.Keys, static f => f.StartsWith("city of", StringComparison.Ordinal));
    }

    /// <summary>The same player goes on after each cut, with a disk that forgets what was not flushed, in any order.</summary>
    [Fact]
    public async Task WhatWasSavedStaysSavedOnADiskThatForgets()
    {
        var random = new Random(7);
        var (device, server) = (new ForgetfulDisk(random), new ForgetfulDisk(random));
        var world = new OnlineWorld { DeviceDisk = device, ServerDisk = server };
        await world.Restart();
        await world.Commit(new NewPlayer(freshBlobsOnly: true, lootTableSeed: 5, world.Time.UtcNow));
        await world.Commit(new SetBlobFlag("f", 0));
        var saved = 0;
        for (var cut = 0; cut < LongRuns.Choose(seconds: 300, full: 20_000); cut++)
        {
            device.StepsLeft = random.Next(80);
            while (device.StepsLeft > 0)
            {
                await world.Commit(new SetBlobFlag("f", saved + 1));
                saved += device.StepsLeft > 0 ? 1 : 0;
                if (device.StepsLeft > 0 && random.Next(4) == 0)
                {
                    await world.Synchronize();
                }
            }

            device.RestorePower();
            server.RestorePower();
            if (random.Next(3) == 0)
            {
                // The next start may be cut short as well.
                device.StepsLeft = random.Next(12);
                await world.Restart();
                device.RestorePower();
            }

            await world.Restart();
            Assert.Equal(BlobLoadState.LoadedExisting, world.Blob.LoadState.Value);
            Assert.InRange(world.Blob.Flags["f"], saved, saved + 1);
            Assert.Equal(
                world.Blob.ComputeChecksum(),
                world.Processor.Batcher.GetLastTransaction()?.ChecksumAtEnd ?? world.Processor.LastSyncedChecksum);
            saved = world.Blob.Flags["f"];
        }

        Assert.Equal(PushResultType.PushedAllChanges, (await world.Synchronize()).GetLastPush().ResultType);
        Assert.Equal((saved, world.Blob.ComputeChecksum()), (world.ServerBlob.Flags["f"], world.ServerBlob.ComputeChecksum()));
    }
}
