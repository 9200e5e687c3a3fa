using System.Text;
using Quarn.Core.Util;
using Quarn.Core.Util.Storage;

namespace Quarn.Tests.Services;

public sealed class FileJobStorageTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    private readonly BatcherSettings settings = new(5, 2, 10, 1, 0);

    private SingleThreadDispatcher files = null!;

    private string Jobs => Path.Combine(folder, "jobs");

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void RecoversEveryJobBeforeACutAtAnyByte()
    {
        string[] jobs = ["{\"a\":1},x", "{\"häuser\":\"🏠\"},12", "{\"b\":[1,2]},high|v1"];
        var whole = Encoding.UTF8.GetBytes(string.Concat(jobs.Select(j => j + "\n")));

        for (var cut = 0; cut <= whole.Length; cut++)
        {
            Directory.CreateDirectory(Jobs);
            File.WriteAllBytes(Path.Combine(Jobs, "Calls2.txt"), whole[..cut]);

            Assert.Equal(jobs[..whole[..cut].Count((byte)'\n')], Restart());
        }
    }

    [Fact]
    public void KeepsWhatIsNotSentOverARestart()
    {
        using (var storage = Open([]))
        {
            storage.Store("sent,1");
            var sending = storage.BeginBatch();
            storage.Store("waiting,2");
            Assert.Equal((0, 1), (sending, storage.BeginBatch()));
            storage.EndBatch(sending);
            storage.Store("no comma");
            storage.Store("last,3");
        }

        Assert.Equal(["waiting,2", "last,3"], Restart().Order().Reverse());
        Assert.False(Directory.Exists(Jobs));
    }

    [Fact]
    public void ReadsTheNewestJobsUpToADamagedOne()
    {
        Directory.CreateDirectory(Jobs);
        File.WriteAllText(Path.Combine(Jobs, "Calls0.txt"), "a,1\nb,2\nc,3\nd,4\nunreadable,5\ne,6\nf,7\n");
        File.WriteAllText(Path.Combine(Jobs, "Calls1.txt"), "g,1\nbroken\nh,2\n");
        File.WriteAllText(Path.Combine(Jobs, "other.txt"), "x,1\n");

        Assert.Equal(["c,3", "d,4", "e,6", "f,7", "g,1"], Restart().Order());
        Assert.Equal(["other.txt"], Directory.GetFiles(Jobs).Select(Path.GetFileName));
    }

    [Fact]
    public void GoesOnWithTheNextBatchAfterAFullDisk()
    {
        var disk = new FileSystemInMemory();
        var refused = new List<string?>();
        using (var storage = Open([], disk))
        {
            storage.OnInsufficientJobStorage += (_, args) => refused.Add(args.JobCall);
            storage.Store("kept in vain,1");
            WaitForFiles();
            disk.StorageIsFull = true;
            storage.Store("refused,2");
            storage.Store("not tried,3");
            WaitForFiles();
            Assert.Empty(disk.Directory.GetFiles(Jobs));
            disk.StorageIsFull = false;
            storage.BeginBatch();
            storage.Store("kept,4");
        }

        Assert.Equal(["refused,2"], refused);
        Assert.Equal(["kept,4"], Restart(disk));
    }

    private List<string> Restart(IFileSystem? disk = null)
    {
        var loaded = new List<string>();
        Open(loaded, disk).Dispose();
        return loaded;
    }

    private FileJobStorage<string> Open(List<string> loaded, IFileSystem? disk = null)
    {
        files = new SingleThreadDispatcher();
        var storage = new FileJobStorage<string>(
            new ImmediateThreadDispatcher(), "jobs", folder, "Calls", settings, new TextSerializer(), files, disk);
        storage.OnJobLoaded += (_, args) => loaded.Add(args.Job);
        storage.Init();
        WaitForFiles();
        return storage;
    }

    private void WaitForFiles()
    {
        using var done = new ManualResetEventSlim();
        files.Invoke(done.Set);
        done.Wait();
    }
}
