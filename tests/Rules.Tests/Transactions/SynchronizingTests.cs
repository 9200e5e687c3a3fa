/*
 * Checks how the waiting transactions, the saved game and the server's copy are brought together
 * when answers are good, bad or missing. One group of tests gets its world from CreateWorld, where
 * a scripted server hands out queued answers and records the batches it receives. The other group
 * starts from OnlineWorld.WithNewPlayer and uses that world's own server, which can be edited or
 * made to fail. Restarting a world loads it again from the device's disk, which shows what was
 * really saved.
 */
using Rules.Tests.LocalServices;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Storage;
using static TransactionSystem.TransactionResultType;

namespace Rules.Tests.Transactions;

public sealed class SynchronizingTests
{
    /// <summary>
    /// xUnit creates a new instance of the class for each test case, so queued answers and recorded
    /// batches do not pass from one case to another. When no answer is queued, a batch is accepted.
    /// </summary>
    private readonly ScriptedServer server = new();

    /// <summary>Five transactions wait, in batches of two: what stays of them, and whether a mismatch was expected each time.</summary>
    public static TheoryData<BatchResult?[], PushResultType, int[], bool[]> Pushes => new()
    {
        { [], PushResultType.PushedAllChanges, [], [false, false, false] },
        { [Answer(BatchResultType.TransactionFailure, Success, NotEnoughCurrency)], PushResultType.Desync, [], [false, true, true] },
        { [Answer(BatchResultType.Success, ServiceNotResponding, Success)], PushResultType.PushedAllChanges, [1], [false, false, false] },
        { [Answer(BatchResultType.Success, Success), Answer(BatchResultType.Exception)], PushResultType.Exception, [1, 2, 1], [false, false] },
        { [null], PushResultType.Exception, [2, 2, 1], [false] },
        { [Answer(BatchResultType.UnknownVariantBlob)], PushResultType.UnknownVariantBlob, [2, 2, 1], [false] },
        { [Answer(BatchResultType.RemoteBlobRequiresClientUpgrade)], PushResultType.RemoteBlobRequiresClientUpgrade, [2, 2, 1], [false] },
    };

    /// <summary>
    /// The five transactions form batches of 2, 2 and 1. A transaction leaves the queue once it has
    /// a final answer, even a refusal; one answered with ServiceNotResponding, or not answered at
    /// all, stays. In the fourth row the first batch gets one result for its two transactions and
    /// the second batch fails, so 1, 2 and 1 are left and the third is not sent.
    /// </summary>
    [Theory]
    [MemberData(nameof(Pushes))]
    public async Task APushKeepsWhatTheServerMayStillTake(BatchResult?[] answers, PushResultType expected, int[] left, bool[] mismatches)
    {
        var world = await CreateWorld(transactions: 5);
        Array.ForEach(answers, server.BatchAnswers.Enqueue);

        Assert.Equal(expected, (await world.Processor.PushAsync()).ResultType);

        // There is one value for each batch sent, so the length also shows where the push stopped.
        // After a refusal the two sides no longer agree, and the later batches say so.
        Assert.Equal(mismatches, server.Batches.Select(static b => b.MismatchExpected));
        Assert.Equal(left, Queue(world));
        // Transactions that stay must keep the log of their run on the client.
        Assert.All(world.Processor.Batcher.GetTransactionsBackwards(), static t => Assert.NotNull(t.ClientProcessLog));
        var agreed = expected is PushResultType.PushedAllChanges or PushResultType.Desync;
        // The queue is compared again after loading from disk, because what was kept in memory
        // must also have been saved.
        await world.Restart();
        Assert.Equal(left, Queue(world));
        // A checksum is remembered only when the push came to its end, with or without a desync;
        // after any other result it must be null.
        Assert.Equal(agreed ? world.Blob.ComputeChecksum() : null, world.Processor.LastSyncedChecksum);
    }

    [Fact]
    public async Task BatchesOfOldVariantsAreSentAgainWithTheNewOnes()
    {
        var world = await CreateWorld(transactions: 5);
        // The answer brings new variants but no blob, so the pull between the two pushes changes
        // the variants alone.
        server.InitAnswer = static _ => new InitEndpointResponse(200, new InitResult { VariantHash = "new", Variants = "{}" });
        server.BatchAnswers.Enqueue(Answer(BatchResultType.UnknownVariantBlob));
        server.BatchAnswers.Enqueue(Answer(BatchResultType.UnknownVariantBlob));
        server.BatchAnswers.Enqueue(Answer(BatchResultType.Success, Success, Success));
        server.BatchAnswers.Enqueue(Answer(BatchResultType.Success, Success, Success));
        // The server takes the transaction all the same: there is nothing to send again.
        server.BatchAnswers.Enqueue(Answer(BatchResultType.UnknownVariantBlob, Success));

        var sync = await world.Synchronize();

        Assert.Equal([PushResultType.UnknownVariantBlob, PushResultType.PushedAllChanges], sync.Iterations.Select(static i => i.Push.ResultType));
        // The first push stops at the first batch, sent with variants 0. After the pull the same
        // batch goes out again unchanged, with push count 1, is refused, and is then sent with the
        // new variants and count 2. The other two batches still go out with the variants they were
        // made with, each for the first time.
        Assert.Equal([("0", 0), ("0", 1), ("new", 2), ("0", 0), ("0", 0)], server.Batches.Select(static b => (b.VariantHash!, b.PushCount)));
    }

    [Fact]
    public async Task APullThatCanNotBeTrustedChangesNothing()
    {
        // Nothing waits to be sent, so no pull is held back by an unfinished push.
        var world = await CreateWorld(transactions: 0);
        var before = world.Blob.ComputeChecksum();
        // Each row has the status, the answer, the expected result and the exact message. A
        // missing status leaves the number in the message empty, and the blob with version 5 is
        // refused as too new, with that version as the message.
        foreach (var (status, answer, expected, message) in new (int?, InitResult?, PullResultType, string?)[]
        {
            (null, new() { VariantHash = "0", Blob = "{}" }, PullResultType.Exception, "Invalid StatusCode="),
            (500, null, PullResultType.Exception, "Invalid StatusCode=500"),
            (200, null, PullResultType.Exception, "null response"),
            (200, new() { Blob = "{}" }, PullResultType.Exception, "VariantHash is null"),
            (200, new() { VariantHash = "0", Blob = "[1]" }, PullResultType.Exception, "Malformed JSON"),
            (200, new() { VariantHash = "0", Blob = """{"Ver":5}""" }, PullResultType.RemoteBlobRequiresClientUpgrade, "5"),
            (200, new() { VariantHash = "0" }, PullResultType.NoRemoteBlob, null),
        })
        {
            server.InitAnswer = _ => new InitEndpointResponse(status, answer);
            var result = await world.Processor.PullAsync();
            Assert.Equal((expected, message), (result.ResultType, result.Message));
            Assert.Equal(before, world.Blob.ComputeChecksum());
        }

        // A server that sleeps may miss the first call.
        var calls = 0;
        // The first call throws and later ones answer, so a single PullAsync has to try again by
        // itself to reach FastForward. The pull after it gets the same answer and finds nothing to
        // do.
        server.InitAnswer = _ => calls++ == 0
            ? throw new IOException("asleep")
            : new InitEndpointResponse(200, new InitResult { VariantHash = "0", Blob = """{"PlayerName":"Ana"}""", Version = "a$b", Cas = new Cas(9) });
        Assert.Equal(PullResultType.FastForward, (await world.Processor.PullAsync()).ResultType);
        Assert.Equal(("Ana", null, new Cas(9)), (world.Blob.PlayerName.Value, world.Processor.BatchLabel, world.Processor.LastSyncedCas));
        Assert.Equal(PullResultType.AlreadyInSync, (await world.Processor.PullAsync()).ResultType);
    }

    [Fact]
    public async Task AnotherAccountComesOnlyAfterEverythingWasPushed()
    {
        var world = await CreateWorld(transactions: 5);
        // This is the holder of the player id, not a copy of the id, so reading its value later
        // shows whether the account was switched.
        var player = world.Processor.Context.PrimaryPid;
        // The answer puts the requested id into the player's name, which shows for whom the blob
        // was fetched.
        server.InitAnswer = pid => new InitEndpointResponse(200, new InitResult { VariantHash = "0", Blob = $$"""{"PlayerName":"{{pid}}"}""" });
        // The first push fails on this answer. The switch must then not have run, and all three
        // batches are still there. No answer is queued for the second attempt, so everything is
        // accepted before the account changes.
        server.BatchAnswers.Enqueue(null);
        Assert.Equal(HardSyncResultType.PushFailed, (await world.Processor.HardSynchronizeAsync(SwitchAccount)).ResultType);
        Assert.Equal((OnlineWorld.Player, 3), (player.Value, Queue(world).Length));

        Assert.Equal(HardSyncResultType.Success, (await world.Processor.HardSynchronizeAsync(SwitchAccount)).ResultType);
        Assert.Equal(("77", 0), (world.Blob.PlayerName.Value, Queue(world).Length));

        Task SwitchAccount()
        {
            player.Value = new Pid(77);
            return Task.CompletedTask;
        }
    }

    [Fact]
    public async Task WithoutADeviceIdEverythingWaits()
    {
        var world = await CreateWorld(transactions: 1);
        // The id is cleared before the next commit, so that the time-based transaction is made
        // without one. It holds up the push, and the pull refuses to run ahead of it, in both
        // rounds; the flag set earlier is not sent either.
        world.Processor.Context.DeviceId.Value = 0;
        await world.Commit(new IncrementSessionCount(world.Time.UtcNow));
        var sync = await world.Synchronize(alwaysPull: true);
        Assert.Equal(
            Enumerable.Repeat((PushResultType.TransactionWantsToRetryLater, PullResultType.MustPushFirst), 2),
            sync.Iterations.Select(static i => (i.Push.ResultType, i.Pull!.ResultType)));
        Assert.Empty(server.Batches);
    }

    [Theory]
    [InlineData(LocalGameServerFault.None, 0, true, BlobRecoveryResultType.RecoveredFromRemoteData)]
    [InlineData(LocalGameServerFault.Fail, 0, false, BlobRecoveryResultType.Failed)]
    [InlineData(LocalGameServerFault.Fail, 2, true, BlobRecoveryResultType.RecoveredFromRemoteData)]
    public async Task ADamagedSaveComesBackFromTheServer(LocalGameServerFault fault, int tries, bool isLoaded, BlobRecoveryResultType expected)
    {
        var world = await OnlineWorld.WithNewPlayer();
        await world.Commit(new SetBlobFlag("f", 1));
        var before = world.Blob.ComputeChecksum();
        var path = OnlineWorld.DeviceFolder + "/PlayerBlob.json";
        // Cut off in the middle, the JSON can not be read. The copy is deleted as well, so that no
        // other local save can stand in for it.
        world.DeviceDisk.File.WriteAllText(path, "{\"Flags\":");
        world.DeviceDisk.File.Delete(path + ".copy");

        var result = await world.Restart(fault, () =>
        {
            // Runs after a failed attempt. With 2 tries, the first failure leaves 1 and keeps the
            // fault, and the second leaves 0, lifts it and asks once more, which succeeds. With 0
            // tries the count drops to -1 and the choice is Ignore, so a new game is created.
            world.Server.Fault = --tries > 0 ? fault : LocalGameServerFault.None;
            return Task.FromResult(tries >= 0 ? RetryChoice.Retry : RetryChoice.Ignore);
        });

        Assert.Equal((isLoaded, expected), (result.LoadedLocalBlob, result.BlobRecoveryResult.ResultType));
        Assert.Equal(isLoaded ? BlobLoadState.LoadedExisting : BlobLoadState.CreatedNew, world.Blob.LoadState.Value);
        // The old checksum must return after a recovery and must differ after a new game; one
        // comparison covers both.
        Assert.Equal(isLoaded, before == world.Blob.ComputeChecksum());
        Assert.Equal(Success, (await world.Commit(new SetBlobFlag("f", 2))).ResultType);
        Assert.True(world.DeviceDisk.File.Exists(path + ".damaged"));
    }

    /// <summary>While another game is copied in, and while a failed transaction is undone.</summary>
    [Fact]
    public async Task AListenerThatFailsLeavesNoHalfCopiedGame()
    {
        var world = await OnlineWorld.WithNewPlayer();
        await world.Commit(new SetBlobFlag("f", 1));
        // Everything is sent first, so the edit on the server is the only difference when the next
        // pull comes.
        await world.Synchronize();
        await world.Server.Edit(OnlineWorld.Player, static b => b.Flags["f"] = 7);
        // Both collections throw when they are changed. Copying has to go on past the first
        // failure, or the blob would be part old and part new and its checksum would differ from
        // the server's.
        world.Blob.Flags.CollectionModified += static (_, _) => throw new IOException("A view is broken.");
        world.Blob.PlayerStats.CollectionModified += static (_, _) => throw new IOException("Another, too.");

        var pull = (await world.Synchronize(alwaysPull: true)).GetLastPullOrNull();
        Assert.Equal(PullResultType.FastForward, pull?.ResultType);
        Assert.Equal(world.ServerBlob.ComputeChecksum(), world.Blob.ComputeChecksum());

        Assert.Equal(TransactionResultType.Exception, (await world.Commit(new SetBlobFlag("f", 8))).ResultType);
        // The flag was already 8 when the listener threw. Undoing it raises the same event again
        // and must still get back to 7.
        Assert.Equal(7, world.Blob.Flags["f"]);
        Assert.Equal(Success, (await world.Commit(new ChangePlayerLocale("de"))).ResultType);
        // The game that the pull replaced is kept in its own file, with the flag still at 1.
        Assert.Contains("\"f\":1", world.DeviceDisk.File.ReadAllText(OnlineWorld.DeviceFolder + "/PlayerBlob.json.replaced"));
    }

    [Fact]
    public async Task AnAnswerThatNobodyKnowsKeepsTheQueue()
    {
        var world = await CreateWorld(transactions: 2);
        // The number is cast because the enum has no name for it. Neither transaction was
        // processed, so both stay in their batch, and the next synchronization sends them.
        server.BatchAnswers.Enqueue(Answer((BatchResultType)99, NotProcessed, NotProcessed));
        Assert.Equal(PushResultType.Exception, (await world.Synchronize()).GetLastPush().ResultType);
        Assert.Equal([2], Queue(world));
        Assert.Equal(PushResultType.PushedAllChanges, (await world.Synchronize()).GetLastPush().ResultType);
    }

    [Fact]
    public async Task TheServerCountsTheMoney()
    {
        var world = await OnlineWorld.WithNewPlayer(allowCheats: true);
        // Kept in a variable because its result is looked up by the transaction itself after
        // synchronizing.
        var transaction = new CheatSetCurrency("Coin", 15, 0);
        await world.Commit(transaction);
        var change = (await world.Synchronize()).GetTransactionResult(transaction)!.Stats!.Economy![^1];
        Assert.Equal(("coin", 0, 15, 15, "free"), (change.Currency, change.TotalBefore, change.TotalAfter, change.Delta, change.Flow));
        Assert.StartsWith("\"currency1\":\"coin\",\"amount1\":15,\"kingdom\":", change.AsEvent().ToTrackEvent()!.SerializeData());
    }

    /// <summary>
    /// The results are in the order of the transactions in the batch. There may be fewer than the
    /// batch holds, or none when the whole batch was turned away.
    /// </summary>
    private static BatchResult Answer(BatchResultType type, params TransactionResultType[] results) =>
        new() { ResultType = type, TransactionResults = [.. results.Select(static r => new TransactionResult(r))] };

    /// <summary>
    /// The size of each waiting batch in order, so an empty array means that nothing waits.
    /// </summary>
    private static int[] Queue(OnlineWorld world) => [.. world.Processor.Batcher.BatchList.Batches.Select(static b => b.Transactions.Count)];

    private async Task<OnlineWorld> CreateWorld(int transactions)
    {
        var world = new OnlineWorld { Caller = server };
        await world.Restart();
        // Set before the commits, so that five of them are split into 2, 2 and 1.
        world.Processor.Batcher.MaxTransactionsPerBatch = 2;
        for (var i = 0; i < transactions; i++)
        {
            await world.Commit(new SetBlobFlag("f", i));
        }

        return world;
    }
}
