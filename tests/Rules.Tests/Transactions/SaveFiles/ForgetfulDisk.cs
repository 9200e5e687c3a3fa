using Quarn.Core.Util;

namespace Rules.Tests.Transactions;

/// <summary>
/// A disk that forgets when the power goes. Of all that was not flushed, each change may have reached it or not. A new file's name is safe
/// with its content, a rename or a deletion only with the folder.
/// </summary>
internal sealed class ForgetfulDisk(Random random) : IFileSystem, IFileSystemFile, IFileSystemDirectory
{
    private readonly Dictionary<string, Content> safe = [];
    private readonly List<Change> unsure = [];
    private Dictionary<string, Content> files = [];

    public IFileSystemDirectory Directory => this;

    public IFileSystemFile File => this;

    /// <summary>Steps until the power goes, for good.</summary>
    public int? StepsLeft { get; set; }

    public void RestorePower()
    {
        StepsLeft = null;
        foreach (var change in unsure.Where(_ => random.Next(2) == 0))
        {
            change.Make(safe);
        }

        unsure.Clear();
        files = new(safe);
        foreach (var file in files.Values.Where(static f => f.Bytes != f.Safe))
        {
            file.Bytes = file.Safe = random.Next(3) switch { 0 => file.Safe, 1 => file.Bytes, _ => file.Bytes[..random.Next(file.Bytes.Length + 1)] };
        }
    }

    public IFileStreamWrapper FileStream(string path, FileMode mode)
    {
        if (!files.TryGetValue(path, out var file))
        {
            Do(new Change(null, path, file = new Content()));
        }

        file.Bytes = [];
        return new Writer(this, path, file);
    }

    public IFileStreamWrapper FileStream(string path, FileMode mode, FileAccess access, FileShare share) => FileStream(path, mode);

    public byte[] ReadAllBytes(string path) => files.TryGetValue(path, out var file) ? file.Bytes : throw new FileNotFoundException(path);

    public void Replace(string sourceFileName, string destFileName) => Do(new Change(sourceFileName, destFileName, files[sourceFileName]));

    public void Delete(string path)
    {
        if (files.TryGetValue(path, out var file))
        {
            Do(new Change(path, null, file));
        }
    }

    public void Flush(string path)
    {
        Step();
        unsure.ForEach(c => c.Make(safe));
        unsure.Clear();
    }

    public string[] GetFiles(string path) => [.. files.Keys.Where(f => Path.GetDirectoryName(f) == path)];

    bool IFileSystemFile.Exists(string path) => files.ContainsKey(path);

    bool IFileSystemDirectory.Exists(string path) => true;

    void IFileSystemDirectory.CreateDirectory(string path)
    {
    }

    string[] IFileSystemDirectory.GetDirectories(string path) => throw new NotSupportedException();

    void IFileSystemDirectory.Delete(string path, bool recursive) => throw new NotSupportedException();

    void IFileSystemDirectory.Move(string sourceDirName, string destDirName) => throw new NotSupportedException();

    void IFileSystemFile.Move(string sourceFileName, string destFileName) => throw new NotSupportedException();

    void IFileSystemFile.WriteAllText(string path, string contents) => throw new NotSupportedException();

    void IFileSystemFile.WriteAllBytes(string path, byte[] bytes) => throw new NotSupportedException();

    string IFileSystemFile.ReadAllText(string path) => throw new NotSupportedException();

    string[] IFileSystemFile.ReadAllLines(string path) => throw new NotSupportedException();

    void IFileSystemFile.SetAttributes(string path, FileAttributes fileAttributes) => throw new NotSupportedException();

    private void Do(Change change)
    {
        Step();
        change.Make(files);
        unsure.Add(change);
    }

    private void Step()
    {
        if (StepsLeft is 0)
        {
            throw new IOException("The power is gone.");
        }

        StepsLeft--;
    }

    private sealed class Content
    {
        public byte[] Bytes { get; set; } = [];

        public byte[] Safe { get; set; } = [];
    }

    /// <summary>A file's new name, without one before it was made, and without one after it is deleted.</summary>
    private sealed record Change(string? From, string? To, Content File)
    {
        public void Make(Dictionary<string, Content> files)
        {
            if (From is not null && files.GetValueOrDefault(From) == File)
            {
                files.Remove(From);
            }

            if (To is not null)
            {
                files[To] = File;
            }
        }
    }

    private sealed class Writer(ForgetfulDisk disk, string path, Content file) : IFileStreamWrapper
    {
        private readonly MemoryStream stream = new();

        public Stream Stream => stream;

        public void Flush(bool toDisk)
        {
            file.Bytes = stream.ToArray();
            disk.Step();
            file.Safe = file.Bytes;
            disk.safe[path] = file;
            disk.unsure.RemoveAll(c => c.From is null && c.File == file);
        }

        public void Dispose()
        {
            if (disk.StepsLeft is not 0 && file.Bytes.Length != stream.Length)
            {
                file.Bytes = stream.ToArray();
            }
        }
    }
}
