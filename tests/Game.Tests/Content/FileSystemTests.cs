/*
 * Checks three pieces that content files pass through: a file system in memory, one that reads
 * what was shipped with the program, and a stream that limits the speed of writing. The tests
 * don't depend on each other; they share just the config and a temporary folder, which Dispose
 * removes.
 */
using System.IO.Compression;

namespace Game.Tests.Content;

public sealed class FileSystemTests : IDisposable
{
    private readonly DlcFrameworkConfig config = new();
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void FilesInMemoryAreSharedAsFilesOnADiskAre()
    {
        using var files = new RamFileSystem(config, "ram");
        using (var writer = files.Open("a/b", FileMode.Create, FileAccess.Write, FileShare.Read))
        {
            writer.Write("hello"u8);
            // Finds the file although the case differs. The reader has to allow writing by others,
            // because the writer is still open.
            using var reader = new StreamReader(files.Open("A/B", FileMode.Open, FileAccess.Read, FileShare.ReadWrite));
            Assert.Equal("hello", reader.ReadToEnd());
            // Sharing is checked both ways: this writer fails on what the first one allows, and
            // the reader below fails because it would not allow the open writer.
            Refuses("FileAccess.Write because is it currently open with FileShare.Read", () => files.Open("a/b", FileMode.Create, FileAccess.Write, FileShare.ReadWrite));
            Refuses("Fileshare.Read because is it currently open with FileAccess.ReadWrite", () => files.Open("a/b", FileMode.Open, FileAccess.Read, FileShare.Read));
            Refuses("is currently open", () => files.DeleteFile("a/b"));
            // The five bytes count before the writer is closed. Only writer and reader are open,
            // so the refused attempts left no handles behind.
            Assert.Equal((5, 2), (files.GetFileLength("a/b"), files.GetOpenFileHandleCount()));
        }

        Assert.Equal("ramfs://ram/a/b", files.ListAllFiles().Single().FullPath);
        // Works now because both handles were closed at the end of the block.
        files.DeleteFile("a/b");
        Refuses("Cannot Open file: ramfs://ram/a/b; it does not exist.", () => files.Open("a/b", FileMode.Open, FileAccess.Read, FileShare.None));

        static void Refuses(string reason, Action action) => Assert.Contains(reason, Assert.ThrowsAny<IOException>(action).Message);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhatCameWithTheProgramIsReadFromItsArchiveToo(bool isArchived)
    {
        var assets = Directory.CreateDirectory(Path.Combine(folder, "program", "assets")).FullName;
        File.WriteAllText(Path.Combine(assets, "manifest.txt"), "all");
        ZipFile.CreateFromDirectory(Path.Combine(folder, "program"), Path.Combine(folder, "base.apk"));

        // The address names split.apk, but the only archive in the folder is base.apk, so the
        // content must be found there. The zip is made from "program", which gives its entry the
        // name assets/manifest.txt.
        using var files = new StreamingAssetsFileSystem(config, isArchived ? $"jar:file://{folder}/split.apk!/assets" : assets);

        Assert.Equal((true, false, 3), (files.FileExists("manifest.txt"), files.FileExists("other.txt"), files.GetFileLength("manifest.txt")));
        using var reader = new StreamReader(files.Open("manifest.txt", FileMode.Open, FileAccess.Read, FileShare.None));
        Assert.Equal("all", reader.ReadToEnd());
    }

    [Fact]
    public void AWriterIsSlowedDownToTheLimit()
    {
        const int Limit = 1_000_000;
        using var limiter = new RateLimiterStream(Stream.Null) { LimitToBytesPerSecond = Limit };

        // At 1,000,000 bytes per second, 20,000 bytes need at least 20 ms, so the call has to wait
        // for the measured speed to stay within the limit.
        limiter.Write(new byte[20_000]);

        Assert.Equal(20_000, limiter.AmountWritten);
        Assert.InRange(limiter.CurrentBytesPerSecond, 1, Limit);
    }
}
