using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Storage;

namespace Rules.Tests.LocalServices;

/// <summary>The game's storage client, and the local service at the other end.</summary>
public sealed class LocalStorageTests
{
    private static readonly BlobId Mine = new(OnlineWorld.Player, "a/b c?d");
    private static readonly BlobId Theirs = new(new Pid(7), PlayerBlob.kBlobName);

    private readonly OnlineWorld world = new();
    private readonly StorageService storage;

    public LocalStorageTests() => storage = new StorageService(world.Client, world.Client.Settings);

    [Fact]
    public async Task ABlobChangesOnlyForWhoKnowsItsVersion()
    {
        Assert.Equal(StorageError.DoesNotExist, (await Save("one", null, createOnNull: false)).ErrorValue);
        var first = (await Save("one", null)).Cas;
        Assert.Equal(StorageError.CasMismatch, (await Save("two", null)).ErrorValue);
        var second = (await Save("two", first)).Cas;
        Assert.Equal(second, (await storage.GetBlobCas(Mine, BlobType.Regular)).Cas);
        Assert.Equal(new BlobData("two", second, IsBlobChanged: true), (await storage.GetBlob(Mine, BlobType.Regular, first)).Blob);
        Assert.Equal(new BlobData("", second, IsBlobChanged: false), (await storage.GetBlob(Mine, BlobType.Regular, second)).Blob);
        Assert.Equal(StorageError.AlreadyExists, (await storage.CreateBlob(Mine, BlobType.Regular, "three")).ErrorValue);

        Assert.Equal(StorageError.CasMismatch, (await storage.DeleteBlob(Mine, BlobType.Regular, first)).ErrorValue);
        Assert.True((await storage.DeleteBlob(Mine, BlobType.Regular, second)).IsSuccessful);
        Assert.Equal(StorageError.DoesNotExist, (await storage.GetBlob(Mine, BlobType.Regular)).ErrorValue);

        Task<CasResult> Save(string text, Cas? cas, bool createOnNull = true) => storage.SaveBlob(Mine, text, cas, false, null, createOnNull);
    }

    /// <summary>They would have a million gems.</summary>
    [Fact]
    public async Task PlayersCantWriteTheirOwnSavedGames()
    {
        var game = new BlobId(OnlineWorld.Player, PlayerBlob.kBlobName);
        await world.Storage.SaveBlob(game, "as played", null, false, null, true);
        Assert.Equal(StorageError.InternalError, (await storage.SaveBlob(game, "forged", new Cas(1), false, null, true)).ErrorValue);
        Assert.Equal("as played", (await storage.GetBlob(game, BlobType.Regular)).Blob!.Blob);
    }

    [Fact]
    public async Task WhatNoFileCanHoldKeepsNothingElseFromTheDisk()
    {
        Assert.False((await storage.AppendToBlob(Theirs, "half of \ud83d")).IsSuccessful);
        Assert.False((await storage.AppendToBlob(new BlobId(Theirs.UserId, new string('n', 300)), "hi")).IsSuccessful);
        Assert.True((await storage.AppendToBlob(Theirs, "hi")).IsSuccessful);
        await world.Restart();
        Assert.Equal("hi", (await world.Storage.GetBlob(Theirs, BlobType.Append)).Blob!.Blob);
    }

    [Fact]
    public async Task OthersCanBeReadAndLeftATextButNotChanged()
    {
        await world.Storage.SaveBlob(Theirs, "city", null, false, null, true);
        Assert.Equal(StorageError.InternalError, (await storage.SaveBlob(Theirs, "mine now", new Cas(1), false, null, true)).ErrorValue);
        Assert.Equal(StorageError.InternalError, (await storage.DeleteBlob(Theirs, BlobType.Regular)).ErrorValue);
        Assert.Equal(StorageError.InternalError, (await storage.GetBlob(Theirs, BlobType.Private)).ErrorValue);

        Assert.Equal(2, (await storage.AppendToBlob(Theirs, "hi")).NewLength);
        Assert.Equal(5, (await storage.AppendToBlob(Theirs, " ho")).NewLength);
        Assert.Equal(StorageError.InternalError, (await storage.DeleteBlob(Theirs, BlobType.Append)).ErrorValue);
        Assert.Equal("hi ho", (await storage.GetBlobs([Theirs], isAppend: true, deleteOnGet: false)).Blobs![Theirs].Blob!.Blob);

        var found = (await storage.GetBlobs([Mine, Theirs], isAppend: false, deleteOnGet: false)).Blobs!;
        Assert.Equal((StorageError.DoesNotExist, "city"), (found[Mine].ErrorValue, found[Theirs].Blob!.Blob));
        var players = (await storage.GetBlobs([Mine.UserId, Theirs.UserId], PlayerBlob.kBlobName, isAppend: false, deleteOnGet: false)).Blobs!;
        Assert.Equal([false, true], players.Values.Select(static b => b.IsSuccessful));
    }
}
