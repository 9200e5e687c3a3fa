using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Rules.Tests.Player;
using Rules.Tests.Transactions;

namespace Rules.Tests.LocalServices;

public sealed class LocalGameServerTests
{
    private static readonly Pid Another = new(43);

    [Fact]
    public async Task TheServerRunsWhatTheDeviceRan()
    {
        var world = await OnlineWorld.WithNewPlayer();
        for (var i = 0; i < 12; i++)
        {
            Assert.Equal(TransactionResultType.Success, (await world.Commit(new SetBlobFlag("f", i))).ResultType);
        }

        var push = (await world.Synchronize()).GetLastPush();
        Assert.Equal((PushResultType.PushedAllChanges, 3), (push.ResultType, push.BatchResults!.Count));
        AssertInStep(world);

        // Neither forgets anything over a restart, and the device needs no copy of what it has.
        await world.Restart();
        AssertInStep(world);
        Assert.Equal(PullResultType.AlreadyInSync, (await world.Synchronize(alwaysPull: true)).GetLastPullOrNull()!.ResultType);
        await world.Commit(new SetBlobFlag("g", 1));
        Assert.Equal(BatchResultFlags.None, Assert.Single((await world.Synchronize()).GetLastPush().BatchResults!).ResultFlags);
        AssertInStep(world);
    }

    [Theory]
    [InlineData(LocalGameServerFault.Fail, false)]
    [InlineData(LocalGameServerFault.LoseAnswers, false)]
    [InlineData(LocalGameServerFault.LoseAnswers, true)]
    [InlineData(LocalGameServerFault.WantNewerClient, false)]
    public async Task WhatTheServerDidNotAnswerIsSentAgainAndDoneOnce(LocalGameServerFault fault, bool restart)
    {
        var world = await OnlineWorld.WithNewPlayer(allowCheats: true);
        await world.Commit(new CheatAddCityScore(10, world.Time.UtcNow));
        await world.Commit(new CheatAddCityScore(10, world.Time.UtcNow));
        world.Server.Fault = fault;
        Assert.Equal(
            fault == LocalGameServerFault.WantNewerClient ? PushResultType.RemoteBlobRequiresClientUpgrade : PushResultType.Exception,
            (await world.Synchronize()).GetLastPush().ResultType);
        if (restart)
        {
            // The batch now goes on growing under its old name.
            await world.Restart();
        }

        world.Server.Fault = LocalGameServerFault.None;
        await world.Commit(new CheatAddCityScore(10, world.Time.UtcNow));
        Assert.Equal(PushResultType.PushedAllChanges, (await world.Synchronize()).GetLastPush().ResultType);
        AssertInStep(world);
        Assert.Equal(30, world.ServerBlob.ExtraCityScore.Value);
    }

    [Fact]
    public async Task ANameThatTheDeviceCouldNotJudgeIsAllThatTheServerRefuses()
    {
        var world = await OnlineWorld.WithNewPlayer();
        await world.Commit(new ChangePlayerName("Ada", "en"));
        await world.Synchronize();
        await world.Commit(new SetBlobFlag("before", 1));
        Assert.Equal(TransactionResultType.Success, (await world.Commit(new ChangePlayerName("Sh1t", "en"))).ResultType);
        await world.Commit(new SetBlobFlag("after", 1));
        var results = (await world.Synchronize()).Iterations[0].Push.TransactionResults!;
        Assert.Equal(TransactionResultType.NameContainsProfanity, results.Single(static r => r.Key is ChangePlayerName).Value.ResultType);
        Assert.Equal(("Ada", 1, 1), (world.Blob.PlayerName.Value, world.Blob.Flags["before"], world.Blob.Flags["after"]));
        Assert.Equal(PushResultType.NoLocalChanges, (await world.Synchronize()).GetLastPush().ResultType);
        AssertInStep(world);
    }

    [Fact]
    public async Task WhenBothDifferTheDeviceTakesTheServersGame()
    {
        var world = await OnlineWorld.WithNewPlayer();
        await world.Commit(new SetBlobFlag("f", 1));
        await world.Server.Edit(OnlineWorld.Player, static blob => blob.SetFlag("server", 1));
        await ExpectDesync(BatchResultType.ChecksumMismatchDueToCasDifference);
        Assert.Equal((1, 1), (world.Blob.Flags["f"], world.Blob.Flags["server"]));

        await world.Commit(new SetBlobFlag("f", 2));
        await world.Synchronize();
        await world.Server.RollBack(OnlineWorld.Player);
        await world.Commit(new SetBlobFlag("g", 3));
        await ExpectDesync(BatchResultType.ChecksumMismatchDueToCasDifference);
        Assert.Equal((1, 3), (world.Blob.Flags["f"], world.Blob.Flags["g"]));

        async Task ExpectDesync(BatchResultType expected)
        {
            var sync = await world.Synchronize();
            Assert.Equal((PushResultType.Desync, PullResultType.FastForward), (sync.GetLastPush().ResultType, sync.GetLastPullOrNull()!.ResultType));
            Assert.Equal(expected, sync.GetLastPush().BatchResults![0].ResultType);
            AssertInStep(world);
        }
    }

    /// <summary>And holds up nobody who plays meanwhile.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task AStalledServerAnswersLater(bool alwaysPull)
    {
        var world = await OnlineWorld.WithNewPlayer();
        await world.Commit(new SetBlobFlag("f", 1));
        world.Server.Fault = LocalGameServerFault.Stall;
        var sync = world.Synchronize(alwaysPull);
        for (var i = 2; i < 10; i++)
        {
            var commit = world.Commit(new SetBlobFlag("f", i));
            Assert.True(commit.IsCompletedSuccessfully);
        }

        Assert.False(sync.IsCompleted);
        world.Server.Fault = LocalGameServerFault.None;
        Assert.Equal(PushResultType.PushedAllChanges, (await sync).Iterations[0].Push.ResultType);
        Assert.Equal(9, world.Blob.Flags["f"]);
        Assert.DoesNotContain((await world.Synchronize()).Iterations, static i => i.Push.ResultType == PushResultType.Desync);
        Assert.Equal(9, world.Blob.Flags["f"]);
        AssertInStep(world);
    }

    /// <summary>In the middle, while it saves. What still runs then can save nothing more, as on a full disk.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(5)]
    [InlineData(30)]
    public async Task AfterAStopInAVeryLongPushNothingCountsTwice(int steps)
    {
        var disk = new FailingDisk { FailsForGood = true };
        var world = new OnlineWorld(allowCheats: true) { DeviceDisk = disk };
        await world.Restart();
        await world.Commit(new NewPlayer(freshBlobsOnly: true, lootTableSeed: 5, world.Time.UtcNow));
        for (var i = 0; i < 300; i++)
        {
            await world.Commit(new CheatAddCityScore(1, world.Time.UtcNow));
        }

        disk.StepsLeft = steps;
        await world.Synchronize();
        disk.StepsLeft = null;
        await world.Restart();
        Assert.Equal(PushResultType.PushedAllChanges, (await world.Synchronize()).GetLastPush().ResultType);
        Assert.Equal((300, 300), (world.Blob.ExtraCityScore.Value, world.ServerBlob.ExtraCityScore.Value));
    }

    /// <summary>A new version may save another field. Then what waits was played with other checksums.</summary>
    [Fact]
    public async Task AnUpdateWithUnsentPlayIsNoDifference()
    {
        var world = await OnlineWorld.WithNewPlayer();
        await world.Commit(new SetBlobFlag("f", 1));
        foreach (var played in world.Processor.Batcher.GetTransactionsBackwards())
        {
            (played.ChecksumAtBeginning, played.ChecksumAtEnd) = (played.ChecksumAtBeginning + 1, played.ChecksumAtEnd + 1);
        }

        // A push that fails still saves the queue.
        world.Server.Fault = LocalGameServerFault.Fail;
        await world.Synchronize();
        await world.Restart();
        await world.Commit(new SetBlobFlag("f", 2));
        Assert.Equal(PushResultType.PushedAllChanges, (await world.Synchronize()).GetLastPush().ResultType);
        AssertInStep(world);
    }

    /// <summary>The server's own clock is right. It must not cost what was played when the device's was ahead, nor take it before its time.</summary>
    [Theory]
    [InlineData(0.5)]
    [InlineData(3)]
    [InlineData(30 * 24)]
    public async Task WhatWasPlayedAheadOfTimeWaits(double hours)
    {
        var world = new OnlineWorld { ServerTime = new FixedTimeContext { Now = PlayerTestData.Now } };
        await world.Restart();
        await world.Commit(new NewPlayer(freshBlobsOnly: true, lootTableSeed: 5, world.Time.UtcNow));
        world.Time.Now = world.Time.Now.AddHours(hours);
        await world.Commit(new SetLastSeenStorage(world.Time.UtcNow));
        await world.Commit(new SetBlobFlag("f", 1));
        var first = await world.Synchronize(alwaysPull: true);
        Assert.Equal(hours > 2 ? PushResultType.TransactionWantsToRetryLater : PushResultType.PushedAllChanges, first.Iterations[0].Push.ResultType);
        Assert.Equal(1, world.Blob.Flags["f"]);

        await world.Restart();
        world.ServerTime.Now = world.ServerTime.Now.AddHours(hours);
        await world.Synchronize(alwaysPull: true);
        Assert.Equal(1, world.Blob.Flags["f"]);
        AssertInStep(world);
    }

    [Fact]
    public async Task NewVariantsReachTheDeviceAndItsQueue()
    {
        var world = await OnlineWorld.WithNewPlayer();
        await world.Commit(new SetBlobFlag("f", 1));
        world.Server.Variants = "{}";
        world.Server.ServerLabel = "next";
        Assert.Equal(PushResultType.PushedAllChanges, (await world.Synchronize()).GetLastPush().ResultType);
        Assert.Equal("{}", world.Processor.Variants.Value);
        await world.Commit(new SetBlobFlag("f", 2));
        await world.Synchronize();
        Assert.Equal("spirefold-test:next/batch", world.Client.Requests[^1].Path);
        AssertInStep(world);
    }

    [Fact]
    public async Task CheatsAndStrangersAreRefused()
    {
        var world = await OnlineWorld.WithNewPlayer();
        var batch = new TransactionBatch([new CheatAddCityScore(10, world.Time.UtcNow)], "0");
        var caller = new ServiceClientEndpointCaller(world.Client, OnlineWorld.Endpoint);
        var answer = (await caller.CallBatchEndpointAsync(OnlineWorld.Player, new BatchEndpointArgs { Batch = batch, DeviceId = 7 })).BatchResult!;
        Assert.Equal(TransactionResultType.CheatsNotAllowed, Assert.Single(answer.TransactionResults).ResultType);

        var stranger = new ServiceClientEndpointCaller(new DirectServiceClient(world.Services, "guess"), OnlineWorld.Endpoint);
        Assert.Equal(403, (await stranger.CallBatchEndpointAsync(OnlineWorld.Player, new BatchEndpointArgs { Batch = batch })).StatusCode);
        await Assert.ThrowsAsync<IOException>(() => stranger.CallInitEndpointAsync(OnlineWorld.Player, 7, null));
        Assert.Equal(404, (await world.Services.Answer(new LocalRequest("POST", "spirefold-testing/init", new Dictionary<string, string>(), ""))).Status);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task AGameThatBeganElsewhereGoesOn(bool alwaysPull)
    {
        var world = await OnlineWorld.WithNewPlayer();
        var elsewhere = new OnlineWorld { DeviceDisk = world.DeviceDisk };
        await elsewhere.Restart();
        await elsewhere.Commit(new SetBlobFlag("f", 1));
        var sync = await elsewhere.Synchronize(alwaysPull);
        Assert.Equal(PushResultType.PushedAllChanges, sync.Iterations[0].Push.ResultType);
        Assert.Equal(PullResultType.AlreadyInSync, sync.GetLastPullOrNull()!.ResultType);
        Assert.Equal(1, elsewhere.ServerBlob.Flags["f"]);
        await elsewhere.Commit(new SetBlobFlag("f", 2));
        await elsewhere.Synchronize();
        AssertInStep(elsewhere);
    }

    /// <summary>With something that no server has heard of yet, and another player's game on the same server.</summary>
    [Fact]
    public async Task WhoseAccountIsLostGoesOnWithTheSameCity()
    {
        var world = await OnlineWorld.WithNewPlayer();
        await world.Synchronize();
        await world.Commit(new SetBlobFlag("f", 1));
        world.Accounts.Clear();
        await world.RestartAs(Another);
        await world.Commit(new SetBlobFlag("f", 2));
        await world.Synchronize();
        await world.Commit(new SetBlobFlag("f", 3));
        Assert.Equal(PushResultType.PushedAllChanges, (await world.Synchronize()).GetLastPush().ResultType);
        Assert.Equal((3, world.Blob.ComputeChecksum()), (world.Blob.Flags["f"], world.GetServerBlob(Another).ComputeChecksum()));
        Assert.False(world.ServerBlob.Flags.ContainsKey("f"));
    }

    /// <summary>The program may stop before the other city is there.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task WhoChangesTheAccountLosesNeitherCity(bool isStopped)
    {
        var world = await OnlineWorld.WithNewPlayer();
        await world.Commit(new SetBlobFlag("first", 1));
        Assert.Equal(HardSyncResultType.NoRemoteBlob, await Change(Another));
        await world.Commit(new NewPlayer(freshBlobsOnly: false, lootTableSeed: 5, world.Time.UtcNow));
        await world.Commit(new SetBlobFlag("second", 1));
        Assert.Equal("second", Assert.Single(world.Blob.Flags.Keys, static f => f != "ftue"));
        if (isStopped)
        {
            await world.Synchronize();
            await world.RestartAs(OnlineWorld.Player);
            await world.Commit(new SetBlobFlag("stray", 1));
            await world.Synchronize();
        }
        else
        {
            Assert.Equal(HardSyncResultType.Success, await Change(OnlineWorld.Player));
        }

        Assert.Equal("first", Assert.Single(world.Blob.Flags.Keys, static f => f != "ftue"));
        Assert.Equal("second", Assert.Single(world.GetServerBlob(Another).Flags.Keys, static f => f != "ftue"));
        await world.Commit(new SetBlobFlag("first", 2));
        await world.Synchronize();
        AssertInStep(world);

        async Task<HardSyncResultType> Change(Pid player)
        {
            var change = await world.Processor.HardSynchronizeAsync(() =>
            {
                world.SignIn(player);
                return Task.CompletedTask;
            });
            return change.ResultType;
        }
    }

    private static void AssertInStep(OnlineWorld world)
    {
        Assert.Equal(world.Blob.ComputeChecksum(), world.ServerBlob.ComputeChecksum());
        Assert.Null(world.Processor.Batcher.GetFirstTransaction());
    }
}
