using System.Runtime.InteropServices;
using System.Text.RegularExpressions;
using Quarn.Core.Util;

namespace Quarn.Tests.Platform;

public sealed class FileSystemTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    private readonly FileSystemInMemory memory = new();

    public FileSystemTests()
    {
        memory.Directory.CreateDirectory(folder);
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void DiskAndMemoryBehaveAlike(bool inMemory)
    {
        IFileSystem files = inMemory ? memory : new FileSystem();
        var a = Path.Combine(folder, "a.txt");
        var sub = Path.Combine(folder, "sub", "deep");
        files.Directory.CreateDirectory(sub);
        files.File.WriteAllText(a, $"one{Environment.NewLine}zwö{Environment.NewLine}");

        Assert.Equal(["one", "zwö"], files.File.ReadAllLines(a));
        files.Directory.Flush(folder);
        Assert.Equal([a], files.Directory.GetFiles(folder));
        Assert.Equal([Path.Combine(folder, "sub")], files.Directory.GetDirectories(folder));
        Assert.ThrowsAny<IOException>(() => files.Directory.Delete(Path.Combine(folder, "sub")));
        Assert.ThrowsAny<IOException>(() => files.File.ReadAllBytes(Path.Combine(folder, "none")));

        files.File.Move(a, Path.Combine(sub, "b"));
        files.Directory.Move(sub, Path.Combine(folder, "moved"));
        var b = Path.Combine(folder, "moved", "b");
        Assert.Equal((false, true), (files.File.Exists(a), files.File.Exists(b)));
        Assert.ThrowsAny<IOException>(() => files.Directory.Move(Path.Combine(folder, "moved"), Path.Combine(folder, "moved", "inside")));

        using (var stream = files.FileStream(b, FileMode.Create, FileAccess.Write, FileShare.None))
        using (var writer = new StreamWriter(stream.Stream))
        {
            writer.Write("new");
            writer.Flush();
            stream.Flush(toDisk: true);
        }

        using (var stream = files.FileStream(b, FileMode.Open, FileAccess.Read, FileShare.None))
        {
            Assert.Equal("new", new StreamReader(stream.Stream).ReadToEnd());
        }

        files.Directory.Delete(Path.Combine(folder, "moved"), recursive: true);
        Assert.False(files.File.Exists(b));
    }

    [Fact]
    public void AFullDiskKeepsWhatItHas()
    {
        var path = Path.Combine(folder, "a");
        memory.File.WriteAllText(path, "old");
        memory.StorageIsFull = true;

        var stream = memory.FileStream(path, FileMode.Create);
        stream.Stream.WriteByte(1);
        Assert.Equal(39, Assert.Throws<ExternalException>(() => stream.Flush(true)).ErrorCode);
        Assert.Throws<ExternalException>(stream.Dispose);
        Assert.Throws<ExternalException>(() => memory.File.Move(path, Path.Combine(folder, "b")));

        Assert.Equal("old", memory.File.ReadAllText(path));
        memory.File.WriteAllBytes(path, []);
    }

    [Fact]
    public void WalksFilesThatItsActionDeletes()
    {
        var deep = Directory.CreateDirectory(Path.Combine(folder, "x", "y")).FullName;
        File.WriteAllText(Path.Combine(folder, "1.log"), "");
        File.WriteAllText(Path.Combine(deep, "2.log"), "");
        File.WriteAllText(Path.Combine(deep, "keep"), "");

        Assert.True(FileUtil.RecurseFiles(folder, new Regex(@"\.log$"), File.Delete).IsSuccessful);

        Assert.Equal("keep", Path.GetFileName(Assert.Single(Directory.GetFiles(folder, "*", SearchOption.AllDirectories))));
        var failure = FileUtil.RecurseFiles(folder, null, _ => throw new IOException("why"));
        Assert.Equal(("Could not recurse files.", "why"), (failure.ErrorValue, failure.ErrorInfo?.Exception?.Message));
    }
}
