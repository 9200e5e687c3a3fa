/*
 * Exercises the path of a blob from request through fetch to write-back, with both sides of the
 * game working on one LocalStorage object. CreateContext wraps that storage in an OperationContext
 * for a client or a server; the tests also save to it directly, to play the part of another
 * writer. A request only registers a blob: its content can be read after the next
 * FetchRequestedData. The last test needs no storage and hands prepared results straight to a
 * PlayerBlob.
 */
using Rules.Tests.Player;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Storage;

namespace Rules.Tests.Transactions;

public sealed class BlobContextTests
{
    private static readonly BlobId Own = new(new Pid(42), PlayerBlob.kBlobName);
    private static readonly BlobId Other = new(new Pid(43), PlayerBlob.kBlobName);
    private static readonly BlobId Visits = new(new Pid(43), "visits");
    private static readonly BlobId List = new(new Pid(1), "list");

    /// <summary>
    /// xUnit builds a new instance of the class for each test, so each one starts with its own
    /// storage object. CreateContext passes on this same object, which is why a direct save here
    /// shows up in a later fetch.
    /// </summary>
    private readonly LocalStorage storage = new();

    [Fact]
    public async Task TheDeviceFetchesWhatIsNotItsOwn()
    {
        using var context = CreateContext(ClientServerType.Client);
        context.BlobContext.RequestPrimaryPlayerBlob();
        await context.FetchRequestedData();

        // Saved only after the first fetch, so Bea can reach the context through the second round
        // alone.
        await storage.SaveBlob(Other, """{"PlayerName":"Bea"}""", null, false, null, true);
        await storage.AppendToBlob(Visits, "~1");
        context.BlobContext.RequestOtherPlayerBlob(Other);
        context.BlobContext.RequestAppendBlob(Visits);
        context.BlobContext.RequestAppendBlob(List);
        var list = context.BlobContext.RequestRegularBlob(List, static () => new ProtobufRegularBlob<SharedBlobList>(fetchOnClient: true));
        await context.FetchRequestedData();

        Assert.Equal("Bea", context.BlobContext.GetRegularBlobOrThrow<PlayerBlob>(Other).PlayerName.Value);
        // True means that the append blob was requested and fetched, not that it has content: List
        // was never appended to and gives true with null. Own, never requested as an append blob,
        // gives false below.
        Assert.True(context.BlobContext.TryGetAppendBlob(Visits, out var visits) && context.BlobContext.TryGetAppendBlob(List, out var none) && none is null);
        Assert.Equal("~1", visits);
        Assert.False(context.BlobContext.TryGetAppendBlob(Own, out _));
        Assert.Null(list.Contents);
        // A repeated request of the same type gets the object of the first request; a different
        // type for the same id throws, and the message names both types.
        Assert.Same(list, context.BlobContext.RequestRegularBlob(List, static () => new ProtobufRegularBlob<SharedBlobList>(true)));
        Assert.StartsWith(
            "[BlobId: UserId=1, BlobName=list] is being requested with a different type.  Was: ProtobufRegularBlob`1, Now: RawRegularBlob",
            Assert.Throws<InvalidOperationException>(() => context.BlobContext.RequestRegularBlob(List, static () => new RawRegularBlob(true))).Message);
    }

    [Fact]
    public async Task TheServerWritesBackWithoutLosingWhatOthersWrote()
    {
        await storage.SaveBlob(Own, """{"Flags":{"a":1}}""", null, false, null, true);
        using var context = CreateContext(ClientServerType.Server);
        context.BlobContext.RequestPrimaryPlayerBlob();
        await context.FetchRequestedData();
        var blob = context.BlobContext.GetPrimaryPlayerBlobOrThrow();
        Assert.Equal(BlobLoadState.LoadedExisting, blob.LoadState.Value);
        Assert.True(await context.BlobContext.WriteOtherBlobs(storage));

        blob.SetFlag("b", 2);
        // Another writer saves with the Cas that the blob was fetched with. The stored Cas moves
        // on, so the context's own write, still based on the old one, is turned down and returns
        // false.
        await storage.SaveBlob(Own, """{"Flags":{"a":1,"c":3}}""", blob.Cas, false, null, true);
        Assert.False(await context.BlobContext.WriteOtherBlobs(storage));
        // The action repeats the change on top of the state that was read anew. That is how b=2
        // and the other writer's c=3 both end up in storage; writing the old state again would
        // lose c.
        context.BlobContext.AddBlobRetryAction(blob, () => blob.SetFlag("b", 2));
        Assert.True(await context.BlobContext.WriteOtherBlobs(storage));

        // Read back into a separate blob, so the check sees what was stored and not what the
        // context holds in memory.
        using var stored = new PlayerBlob(blob.ProtoDB, null);
        stored.HandleFetchResult(await storage.GetBlob(Own, BlobType.Regular));
        Assert.Equal(["a=1", "b=2", "c=3"], stored.Flags.Select(static f => $"{f.Key}={f.Value}").Order());
    }

    [Fact]
    public void AGarbledAnswerNeverReplacesAGame()
    {
        var blob = PlayerTestData.CreateBlob();
        blob.Cas = new Cas(4);
        var checksum = blob.ComputeChecksum();
        // The cases run on one blob in turn, and none may alter its content or its Cas. The
        // fetched texts carry Cas 9, so a Cas still at 4 shows that nothing was taken over. In the
        // second text a good name stands before the bad Cities value, so a half-applied read would
        // change the checksum.
        foreach (var (result, state) in new[]
        {
            (Fetched("<html>"), BlobLoadState.Corrupted),
            (Fetched("""{"PlayerName":"Bea","Cities":7}"""), BlobLoadState.Corrupted),
            (new BlobDataResult(new ErrorInfo<StorageError>(StorageError.DoesNotExist)), BlobLoadState.CreatedNew),
            (new BlobDataResult(new ErrorInfo<StorageError>(StorageError.InternalError)), BlobLoadState.NotLoaded),
        })
        {
            // Set again in each round, because HandleFetchResult leaves it false whatever the
            // result.
            blob.IsDirty = true;
            blob.HandleFetchResult(result);
            Assert.Equal((state, checksum, new Cas(4), false), (blob.LoadState.Value, blob.ComputeChecksum(), blob.Cas, blob.IsDirty));
        }

        static BlobDataResult Fetched(string text) => new(new BlobData(text, new Cas(9), IsBlobChanged: true));
    }

    private OperationContext CreateContext(ClientServerType side)
    {
        // The client context is handed the world's blob as its player; the server context gets
        // none and has to read it from storage.
        var world = new TransactionWorld(PlayerTestData.CreateBlob(), side) { Services = { Storage = new StorageContainerPackage(storage) } };
        return side == ClientServerType.Client
            ? new OperationContext(OperationType.Commit, new OperationLog(), world.Context, null, world.Blob)
            : new OperationContext(OperationType.HandleBatchEndpoint, new OperationLog(), world.Context, null);
    }
}
