using Rules.Tests.Player;
using Quarn.Core.ProtoBuf;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Storage;

namespace Rules.Tests.Transactions;

public sealed class SaveFilesTests
{
    private const string Folder = "/data/7";

    private static readonly State Before = new("Ana", 1, "variants", 17, new Cas(5));
    private static readonly State After = new("Bea", 2, null, 18, new Cas(6));

    public enum Failure
    {
        Once,
        PowerCut,
    }

    [Theory]
    [InlineData(Failure.Once)]
    [InlineData(Failure.PowerCut)]
    public void ACommitThatIsStoppedAnywhereLeavesTheStateBeforeOrAfter(Failure failure)
    {
        var seen = new List<State>();
        for (var steps = 0; ; steps++)
        {
            var disk = new FailingDisk { FailsForGood = failure == Failure.PowerCut };
            var saves = Open(disk);
            Commit(saves, Before);
            disk.StepsLeft = steps;
            var isDone = TryCommit(saves, After);

            // The next start may be cut short as well.
            for (var more = 0; more < 4; more++)
            {
                disk.StepsLeft = more;
                Assert.True(Try(() => Open(disk)) || disk.StepsLeft is 0 or null);
            }

            disk.StepsLeft = null;
            var found = Load(disk);
            Assert.Contains(found, new[] { Before, After });
            seen.Add(found);

            // Whoever plays on after a failed commit saves everything with the next one.
            if (failure == Failure.Once)
            {
                Commit(saves, After);
                Assert.Equal(After, Load(disk));
            }

            Assert.DoesNotContain(disk.Directory.GetFiles(Folder), static f => Path.GetExtension(f) is ".temp" or ".gone");
            if (isDone)
            {
                break;
            }
        }

        Assert.True(seen.Count > 10);
        Assert.Equal((Before, After), (seen[0], seen[^1]));
        Assert.Equal(2, seen.Distinct().Count());
    }

    /// <summary>Files come and go with each commit, and the disk forgets what was not flushed, in any order.</summary>
    [Fact]
    public void APowerCutLosesNothingThatWasSaved()
    {
        var random = new Random(7);
        var disk = new ForgetfulDisk(random);
        var saved = 0;
        Commit(Open(disk), At(saved));
        for (var cut = 0; cut < LongRuns.Choose(seconds: 500, full: 50_000); cut++)
        {
            disk.StepsLeft = random.Next(80);
            var saves = Open(disk);
            while (TryCommit(saves, At(saved + 1)))
            {
                saved++;
            }

            disk.RestorePower();
            var found = Load(disk);
            Assert.Contains(found, new[] { At(saved), At(saved + 1) });
            saved = found.Checksum!.Value;
        }

        static State At(int n) => new($"Ana {n}", n % 3, n % 2 == 0 ? null : $"variants {n}", n, new Cas(n));
    }

    /// <summary>A backup tool may put back any file, or its copy.</summary>
    [Theory]
    [InlineData("PlayerBlob.json")]
    [InlineData("PlayerBlob.json.copy")]
    [InlineData("LastSyncedCas.bin.copy")]
    public void WhatWasPutBackDoesNotBeatWhatIsNewer(string name)
    {
        var disk = new FileSystemInMemory();
        var saves = Open(disk);
        Commit(saves, Before);
        var old = disk.File.ReadAllBytes($"{Folder}/{name}");
        Commit(saves, After);
        disk.File.WriteAllBytes($"{Folder}/{name}", old);
        Assert.Equal(After, Load(disk));
        Assert.Equal(After, Load(disk));
    }

    /// <summary>Its list had no checksums, and was there only during a commit.</summary>
    [Fact]
    public void ACommitThatAnOlderVersionBeganIsFinished()
    {
        var (disk, other) = (new FileSystemInMemory(), new FileSystemInMemory());
        Commit(Open(disk), Before);
        Commit(Open(other), After);
        foreach (var file in other.Directory.GetFiles(Folder))
        {
            disk.File.WriteAllBytes(file + ".temp", other.File.ReadAllBytes(file));
        }

        disk.File.Delete(Folder + "/Commit.list.temp");
        disk.File.WriteAllBytes(Folder + "/Variants.bin.gone", []);
        disk.File.WriteAllText(Folder + "/Commit.list", "PlayerBlob.json\nTransactionBatchList.bin\nVariants.bin");
        Assert.Equal(After, Load(disk));
        Commit(Open(disk), Before);
        Assert.Equal(Before, Load(disk));
    }

    [Fact]
    public void WhatCanNotBeReadIsReportedAndKept()
    {
        var disk = new FileSystemInMemory();
        foreach (var (text, state) in new[]
        {
            ("""{"PlayerName":"An""", BlobLoadState.Corrupted),
            ("", BlobLoadState.Corrupted),
            ("[1]", BlobLoadState.Corrupted),
            ("""{"Cities":5}""", BlobLoadState.Corrupted),
            ("""{"PlayerName":"Cleo","Ver":5}""", BlobLoadState.LoadedExisting),
            ("{}", BlobLoadState.LoadedExisting),
        })
        {
            disk.Directory.CreateDirectory(Folder);
            disk.File.Delete(Folder + "/PlayerBlob.json.copy");
            disk.File.WriteAllText(Folder + "/PlayerBlob.json", text);
            var saves = Open(disk);
            Assert.Equal(state == BlobLoadState.LoadedExisting, saves.Blob.TryLoad());
            Assert.Equal(state, saves.Blob.Blob.LoadState.Value);
            Assert.Equal(state == BlobLoadState.LoadedExisting, Open(disk).Blob.TryLoad());
            Commit(saves, After);
        }

        // One copy of each, however often it was looked at.
        Assert.Equal(
            ["""{"PlayerName":"An""", "", "[1]", """{"Cities":5}""", """{"PlayerName":"Cleo","Ver":5}"""],
            disk.Directory.GetFiles(Folder).Where(f => f.Contains("damaged")).Order().Select(disk.File.ReadAllText));

        disk.File.Delete(Folder + "/TransactionBatchList.bin.copy");
        disk.File.WriteAllBytes(Folder + "/TransactionBatchList.bin", [10, 200]);
        disk.File.Delete(Folder + "/LastSyncedChecksum.bin.copy");
        disk.File.WriteAllBytes(Folder + "/LastSyncedChecksum.bin", [1, 2]);
        Assert.Empty(Open(disk).Batches.Load()!.Batches);
        Assert.Null(Open(disk).LastSyncedChecksum.Load());
        Assert.Equal([10, 200], disk.File.ReadAllBytes(Folder + "/TransactionBatchList.bin.damaged"));
    }

    [Fact]
    public void ABadWriteDoesNotReachTheRealFile()
    {
        var disk = new FileSystemInMemory();
        var saves = Open(disk);
        Commit(saves, Before);
        var file = new BackingStoreFile(Folder + "/Other.bin", disk);
        saves.Group.AddValidBackingStores(file);
        file.DataProvider = new Forgetful();
        Assert.Equal("Data verification failed.", Assert.Throws<IOException>(() => Commit(saves, After)).Message);
        Assert.Equal(Before, Load(disk));
    }

    [Fact]
    public void QueuedBatchesKeepTheirBytesUntilTheyChange()
    {
        var disk = new FileSystemInMemory();
        var saves = Open(disk);
        var list = new TransactionBatchList { Batches = [Batch(3), Batch(1)] };
        Check();
        list.Batches[1].Transactions.Add(new MergeTiles { CityId = "city_2" });
        Check();
        list.Batches[0].Transactions.RemoveAt(1);
        list.Batches[0].PushCount++;
        Check();
        list.Batches[0].VariantHash = "other";
        list.Batches.RemoveAt(1);
        Check();

        void Check()
        {
            saves.Batches.TakeSnapshot(list);
            saves.Group.StageAndCommit(null);
            Assert.Equal(new ProtoSerializer().Serialize(list), disk.File.ReadAllBytes(Folder + "/TransactionBatchList.bin"));
        }
    }

    /// <summary>Also when the disk fails now and then.</summary>
    [Fact]
    public void TheStartOfALongQueueStaysAsItIs()
    {
        var disk = new FailingDisk();
        var saves = Open(disk);
        var list = new TransactionBatchList();
        var starts = new HashSet<byte[]>();
        var saved = Bytes(list);
        for (var i = 0; i < 300; i++)
        {
            if (i % 3 == 0)
            {
                list.Batches.Add(Batch(0));
            }

            list.Batches[^1].Transactions.Add(new MergeTiles { CityId = "city_1", Dest = i, ClientProcessLog = new string('a', 1000) });
            saves.Batches.TakeSnapshot(list);
            disk.StepsLeft = 19 - (i % 20);
            Try(() => saves.Group.StageAndCommit(null));
            disk.StepsLeft = null;
            var found = Bytes(Open(disk).Batches.Load()!);
            Assert.True(found.SequenceEqual(saved) || found.SequenceEqual(Bytes(list)));
            saved = found;
            if (i >= 100)
            {
                starts.Add(disk.File.ReadAllBytes(Folder + "/TransactionBatchList.bin"));
            }
        }

        Assert.InRange(starts.Count, 2, 6);

        list.Batches.RemoveRange(0, 90);
        saves.Batches.TakeSnapshot(list);
        saves.Group.StageAndCommit(null);
        Assert.Equal(Bytes(list), disk.File.ReadAllBytes(Folder + "/TransactionBatchList.bin"));
        Assert.DoesNotContain(disk.Directory.GetFiles(Folder), static f => f.Contains(".rest", StringComparison.Ordinal));

        static byte[] Bytes(TransactionBatchList list) => new ProtoSerializer().Serialize(list);
    }

    private static TransactionBatch Batch(int count) => new()
    {
        Guid = Guid.NewGuid(),
        VariantHash = "0",
        Transactions = [.. Enumerable.Range(0, count).Select(i => new MergeTiles { CityId = "city_1", Dest = i, Timestamp = PlayerTestData.Now })],
    };

    private static SaveFiles Open(IFileSystem disk) => new(Folder, disk, new PlayerBlob(PlayerTestData.CreateDatabase(), null));

    private static void Commit(SaveFiles saves, State state)
    {
        saves.Blob.Blob.PlayerName.Value = state.PlayerName;
        saves.Blob.TakeSnapshot();
        saves.Batches.TakeSnapshot(new TransactionBatchList { Batches = [Batch(state.Transactions)] });
        saves.Variants.TakeSnapshot(state.Variants);
        saves.LastSyncedChecksum.TakeSnapshot(state.Checksum);
        saves.LastSyncedCas.TakeSnapshot(state.Cas);
        saves.Group.StageAndCommit(null);
    }

    private static bool TryCommit(SaveFiles saves, State state) => Try(() => Commit(saves, state));

    private static bool Try(Action action)
    {
        try
        {
            action();
            return true;
        }
        catch (IOException)
        {
            return false;
        }
    }

    private static State Load(IFileSystem disk)
    {
        var saves = Open(disk);
        Assert.True(saves.Blob.TryLoad());
        return new State(
            saves.Blob.Blob.PlayerName.Value!,
            saves.Batches.Load()!.Batches.Single().Transactions.Count,
            saves.Variants.Load(),
            saves.LastSyncedChecksum.Load(),
            saves.LastSyncedCas.Load());
    }

    private sealed record State(string PlayerName, int Transactions, string? Variants, int? Checksum, Cas? Cas);

    private sealed class Forgetful : IBackingStoreDataProvider
    {
        public bool IsDirty { get; set; } = true;

        public bool IsDataPresent => true;

        public void CopyDataTo(Stream stream) => stream.WriteByte(1);

        public bool VerifyData(Stream stream) => stream.Length == 2;
    }
}
