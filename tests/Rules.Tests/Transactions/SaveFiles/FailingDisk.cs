using Quarn.Core.Util;

namespace Rules.Tests.Transactions;

/// <summary>
/// A disk that fails after a number of steps, for once or, like a power cut, for good. What was not flushed is lost, and a write that
/// fails leaves half of its bytes.
/// </summary>
internal sealed class FailingDisk : IFileSystem, IFileSystemFile
{
    private readonly FileSystemInMemory disk = new();

    public IFileSystemDirectory Directory => disk.Directory;

    public IFileSystemFile File => this;

    /// <summary>Steps until the failure; none comes while it is null.</summary>
    public int? StepsLeft { get; set; }

    public bool FailsForGood { get; set; }

    public IFileStreamWrapper FileStream(string path, FileMode mode)
    {
        Step();
        disk.File.WriteAllBytes(path, []);
        return new Writer(this, path);
    }

    public IFileStreamWrapper FileStream(string path, FileMode mode, FileAccess access, FileShare share) => FileStream(path, mode);

    public void WriteAllText(string path, string contents) => disk.File.WriteAllText(path, contents);

    public void WriteAllBytes(string path, byte[] bytes) => disk.File.WriteAllBytes(path, bytes);

    public string ReadAllText(string path) => disk.File.ReadAllText(path);

    public string[] ReadAllLines(string path) => disk.File.ReadAllLines(path);

    public byte[] ReadAllBytes(string path) => disk.File.ReadAllBytes(path);

    public bool Exists(string path) => disk.File.Exists(path);

    public void Move(string sourceFileName, string destFileName)
    {
        Step();
        disk.File.Move(sourceFileName, destFileName);
    }

    public void Replace(string sourceFileName, string destFileName)
    {
        Step();
        disk.File.Replace(sourceFileName, destFileName);
    }

    public void Delete(string path)
    {
        if (disk.File.Exists(path))
        {
            Step();
            disk.File.Delete(path);
        }
    }

    public void SetAttributes(string path, FileAttributes fileAttributes) => disk.File.SetAttributes(path, fileAttributes);

    /// <summary>Whatever else shall fail with the disk counts as a step, too.</summary>
    public void Step()
    {
        if (StepsLeft is not { } left)
        {
            return;
        }

        StepsLeft = left > 0 ? left - 1 : FailsForGood ? 0 : null;
        if (left == 0)
        {
            throw new IOException("The disk failed.");
        }
    }

    private sealed class Writer(FailingDisk owner, string path) : IFileStreamWrapper
    {
        private readonly MemoryStream content = new();

        public Stream Stream => content;

        public void Flush(bool toDisk)
        {
            Assert.True(toDisk);
            var bytes = content.ToArray();
            owner.WriteAllBytes(path, bytes[..(bytes.Length / 2)]);
            owner.Step();
            owner.WriteAllBytes(path, bytes);
        }

        public void Dispose() => content.Dispose();
    }
}
