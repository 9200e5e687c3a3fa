using Rules.Tests.LocalServices;
using Rules.Tests.Player;
using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;
using static TransactionSystem.TransactionResultType;

namespace Rules.Tests.Transactions;

public sealed class ProcessorTests
{
    private const string City = CityWorld.City;

    private static readonly int Tile = CityWorld.At(0, 0);

    private readonly List<string?> heard = [];

    public enum Road
    {
        Commit,
        Composite,
        SuspendAndSave,
        SuspendAndRevert,
    }

    /// <summary>As of a building that still moves into its place while the player quits.</summary>
    [Fact]
    public async Task WhatComesAfterTheEndOfTheGameIsCanceled()
    {
        var world = await CreateWorld();
        var before = world.Blob.ComputeChecksum();
        world.Processor.End();
        await Assert.ThrowsAsync<OperationCanceledException>(() => world.Processor.CommitAsync(new PaintBuilding(City, 0, 0, "Red", CityWorld.Now)));
        Assert.Equal(before, world.Blob.ComputeChecksum());
    }

    /// <summary>One transaction changes the city, one fails after changing it, one throws after changing it.</summary>
    [Theory]
    [InlineData(Road.Commit)]
    [InlineData(Road.Composite)]
    [InlineData(Road.SuspendAndSave)]
    [InlineData(Road.SuspendAndRevert)]
    public async Task OnlyWhatSucceedsIsKeptAndReachesFilesAndServer(Road road)
    {
        var world = await CreateWorld();
        var before = world.Blob.ComputeChecksum();
        if (road is Road.SuspendAndSave or Road.SuspendAndRevert)
        {
            Assert.Equal(SuspendState.Suspended, (await world.Processor.SuspendAsync()).ResultType);
            Assert.Equal(SuspendState.AlreadySuspended, (await world.Processor.SuspendAsync()).ResultType);
        }

        var paint = new PaintBuilding(City, 0, 0, "Red", CityWorld.Now);
        Assert.Equal(Success, (await Run(paint)).ResultType);
        var painted = world.Blob.ComputeChecksum();
        Assert.Equal((before, painted), (paint.ChecksumAtBeginning, paint.ChecksumAtEnd));
        Assert.NotEqual(before, painted);

        foreach (var (transaction, expected) in new[]
        {
            (new Spoil(static () => new TransactionResult(UnknownTileId)), UnknownTileId),
            (new Spoil(static () => throw new TransactionResultException(NotEnoughCurrency, "poor")), NotEnoughCurrency),
            (new Spoil(static () => throw new IOException("lost")), TransactionResultType.Exception),
        })
        {
            var result = await Run(transaction);
            Assert.Equal(TransactionResultFlags.BlobModifiedByUnsuccessfulTransaction, result.ResultFlags);
            Assert.Equal(expected, result is CompositeTransactionResult { Results: [_, var inner] } ? inner.ResultType : result.ResultType);
            Assert.Equal((painted, painted), (world.Blob.ComputeChecksum(), world.Processor.LastProcessedChecksum));
        }

        Assert.Equal(1, world.Processor.Batcher.BatchList.Batches.Sum(static b => b.Transactions.Count));
        Assert.Equal("Red", world.Blob.Cities[City].TileDict[Tile].PaletteId);

        // Whoever listens to the city has heard everything, and what was undone as well.
        Assert.Equal(["Red", "Spoilt", "Red", "Spoilt", "Red", "Spoilt", "Red"], heard);

        if (road is Road.SuspendAndSave or Road.SuspendAndRevert)
        {
            Assert.Equal(PushResultType.Suspended, Assert.Single((await world.Synchronize()).Iterations).Push.ResultType);
            Assert.DoesNotContain("Red", ReadSave(world));
            var resumed = await world.Processor.ResumeAsync(road == Road.SuspendAndSave ? ResumeType.SaveChanges : ResumeType.RevertChanges);
            Assert.Equal(road == Road.SuspendAndSave ? ResumeResultType.Saved : ResumeResultType.Reverted, resumed.ResultType);
            Assert.Equal(ResumeResultType.NotSuspended, (await world.Processor.ResumeAsync(ResumeType.SaveChanges)).ResultType);
        }

        var kept = road == Road.SuspendAndRevert ? before : painted;
        Assert.Equal(kept, world.Blob.ComputeChecksum());
        await world.Restart();
        Assert.Equal(kept, world.Blob.ComputeChecksum());
        Assert.Equal(Success, (await world.Commit(new PaintBuilding(City, 1, 1, "Blue", CityWorld.Now))).ResultType);
        Assert.Equal(PushResultType.PushedAllChanges, (await world.Synchronize()).GetLastPush().ResultType);
        Assert.Equal(world.Blob.ComputeChecksum(), world.ServerBlob.ComputeChecksum());
        Assert.Equal(world.Blob.ComputeChecksum(), world.Processor.LastSyncedChecksum);

        Task<TransactionResult> Run(Transaction transaction) => world.Commit(road == Road.Composite && transaction is Spoil
            ? new CompositeTransaction { Transactions = [new SetBlobFlag("f", 1), transaction] }
            : transaction);
    }

    [Fact]
    public async Task AChangeWithoutATransactionStopsAllOthers()
    {
        var world = await CreateWorld();
        world.Blob.Flags["f"] = 7;
        for (var i = 0; i < 2; i++)
        {
            Assert.Equal(BlobModifiedOutsideOfTransactionSystem, (await world.Commit(new SetBlobFlag("g", 1))).ResultType);
        }

        Assert.Null(world.Processor.Batcher.GetFirstTransaction());
        Assert.Equal(PullResultType.FastForward, (await world.Processor.PullAsync(new PullOptions { TakeRemoteBlobMode = TakeRemoteBlobMode.Always })).ResultType);
        Assert.False(world.Blob.Flags.ContainsKey("f"));
        Assert.Equal(Success, (await world.Commit(new SetBlobFlag("g", 1))).ResultType);
    }

    [Fact]
    public async Task ChecksMustNotChangeAnything()
    {
        var world = await CreateWorld();
        await world.Restart();
        Assert.Equal(VerifyAboveModifyBelowCheckpointViolation, (await world.Commit(new Spoil(null))).ResultType);
    }

    [Fact]
    public async Task OperationsTakeTurnsAndTheNextOneGoesOnAfterAFailure()
    {
        var world = await CreateWorld();
        var failed = world.Processor.HardSynchronizeAsync(static () => throw new IOException("no account"));
        var commit = world.Commit(new SetBlobFlag("f", 1));
        Assert.Equal("no account", (await Assert.ThrowsAsync<IOException>(() => failed)).Message);
        Assert.Equal(Success, (await commit).ResultType);
    }

    /// <summary>Neither logging nor saving needs a frame.</summary>
    [Fact]
    public async Task ARuleThatLogsEndsWithoutAHost()
    {
        Log<ProcessorTests>.Warn("A first line.");
        var world = await CreateWorld(("ctp_disable_background_thread", new ProtoSetting("ctp_disable_background_thread", "0")));
        var commits = Enumerable.Range(0, 20).Select(i => world.Commit(new SetBlobFlag("f", i))).ToList();
        await Task.WhenAll(commits).WaitAsync(TimeSpan.FromSeconds(20));
        Assert.All(commits, static c => Assert.Equal(Success, c.Result.ResultType));
        Assert.Contains("\"f\":19", ReadSave(world));
    }

    [Fact]
    public async Task TheLogOfATransactionTellsWhatItDid()
    {
        var world = await CreateWorld();
        var transaction = new SetBlobFlag("f", 3);
        await world.Commit(transaction);
        Assert.Equal("I Flags.Add(f, 3)\n", transaction.ClientProcessLog);

        var timed = new PaintBuilding(City, 0, 0, "Red", CityWorld.Now.AddMinutes(1));
        await world.Commit(timed);
        Assert.Equal("I MostRecentTransactionMap[7] = 2030-06-01T12:01:00.0000000+00:00\n", timed.ClientProcessLog);
    }

    [Fact]
    public async Task EveryOperationIsMeasured()
    {
        var world = await CreateWorld(("ctp_execution_monitor_max_recent_operations", new ProtoSetting("ctp_execution_monitor_max_recent_operations", "2")));
        using var metrics = new ClientTransactionMetrics(world.Processor, OperationType.Other, null);
        metrics.TakeSummary();
        await world.Synchronize();
        await world.Commit(new SetBlobFlag("f", 1));
        await world.Commit(new SetBlobFlag("f", 2));

        var summary = metrics.TakeSummary();

        Assert.Equal(("2", "1", "2"), (summary["operationCountCommit"], summary["operationCountSynchronize"], summary["batcherTransactionQueueLength"]));
        var recent = (List<object?>)Json.Deserialize(summary["recentOperations"])!;
        Assert.Equal(2, recent.Count);
        var latest = (Dictionary<string, object?>)recent[0]!;
        Assert.Equal(("Commit", "TransactionSystem.SetBlobFlag"), (latest["operationType"], latest["transaction"]));
        Assert.True(latest.ContainsKey("milestoneReceivedMutex"));
    }

    [Fact]
    public async Task MoneyCountsOnceForAQuestWhateverHappenedBefore()
    {
        var world = await CreateWorld(
            ("first", new ProtoQuest { first = true, goalType = QuestGoalType.COLLECT, goalCurrency = "Coin", goalAmount = 100_000 }));
        await world.Commit(new Spoil(static () => throw new IOException("lost")));
        var earn = new Earn(50);
        await world.Commit(new CompositeTransaction { Transactions = [earn] });
        Assert.Equal(world.Blob.Wallet.GetCurrency("Coin").GetAmount(), world.Blob.QuestProgress.Value);

        // What doesn't fit into the purse is no progress, and both sides say so.
        await world.Commit(new Earn(50_000));
        var progress = world.Blob.QuestProgress.Value;
        await world.Commit(new Earn(1));
        await world.Restart();
        await world.Commit(new Earn(1));
        Assert.Equal(progress, world.Blob.QuestProgress.Value);
    }

    private static string ReadSave(OnlineWorld world) => world.DeviceDisk.File.ReadAllText(OnlineWorld.DeviceFolder + "/PlayerBlob.json");

    private async Task<OnlineWorld> CreateWorld(params (string Id, ProtoData Record)[] more)
    {
        var world = await OnlineWorld.WithNewPlayer(false, [.. CityWorld.Records, .. more]);
        await world.Server.Edit(OnlineWorld.Player, static blob =>
        {
            blob.Cities[City] = new CityData(null, blob.ProtoDB.GetDataByTypeAndId<ProtoCity>(City));
            blob.Put(0, 0, "House1");
            blob.Citizens.Add(new CitizenData { Name = "Ana" });
            blob.PurchaseIntents.Add(new PurchaseIntent(CityWorld.Now, "entry", "product", "request"));
            blob.BattlePassSeasonData.DailyTasks.Add(new BattlePassTaskData { TaskId = "task" });
            blob.Minigames["drop"] = new() { ["Coin"] = new Observable<int>(5) };
            blob.Cities[City].TapToCollect[Tile] = new TapToCollectData { Payload = { ["Coin"] = 3 } };
        });
        await world.Synchronize(alwaysPull: true);
        world.Blob.Cities[City].TileDict.CollectionModified += (_, change) => heard.Add(change.SingleValue.PaletteId);
        return world;
    }

    /// <summary>Touches every kind of record, and then ends in its own way; without one it changes something before its checkpoint.</summary>
    private sealed class Spoil(Func<TransactionResult>? end) : Transaction
    {
        public override Task<TransactionResult> ProcessAsync(OperationContext context)
        {
            var blob = context.BlobContext.GetPrimaryPlayerBlobOrThrow();
            var city = blob.Cities[City];
            if (end is null)
            {
                city.Salt++;
            }

            VerifyAboveModifyBelowCheckpoint(context);
            var tile = city.TileDict[Tile].Clone();
            tile.PaletteId = "Spoilt";
            city.TileDict[Tile] = tile;
            city.TapToCollect[Tile].Payload["Coin"] = 100;
            city.LastBankTime.Value = CityWorld.Now;
            blob.Citizens[0].Name = "Nobody";
            blob.PurchaseIntents[0].ProductId.Value = "other";
            blob.BattlePassSeasonData.DailyTasks[0].Progress.Value = 1;
            blob.Minigames["drop"]["Coin"].Value = 0;
            blob.Wallet.GetCurrency("Coin").IncrementFreeAmount(5, null, false);
            blob.Flags["spoilt"] = 1;
            return TaskifyResult(end!());
        }

        public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => ProgressLossInfo.None;
    }

    private sealed class Earn(int coins) : TimeBasedTransaction(PlayerTestData.Now.AddMinutes(1))
    {
        public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => ProgressLossInfo.None;

        protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
        {
            context.BlobContext.GetPrimaryPlayerBlobOrThrow().Wallet.GetCurrency("Coin").IncrementFreeAmount(coins, null, false);
            return TaskifyResult(Success);
        }
    }
}
