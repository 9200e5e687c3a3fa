namespace Quarn.Core.Util;

public class FileSystemDirectoryInMemory : IFileSystemDirectory
{
    private readonly FileSystemInMemory.State state;

    internal FileSystemDirectoryInMemory(FileSystemInMemory.State state)
    {
        this.state = state;
    }

    /// <summary>Each below the path as it was given.</summary>
    public string[] GetDirectories(string path) => List<Dictionary<string, object>>(path, path);

    /// <summary>With absolute paths.</summary>
    public string[] GetFiles(string path) => List<byte[]>(path, state.Absolute(path));

    public void CreateDirectory(string path) => state.GetDirectory(path, creating: true);

    public bool Exists(string path) => state.GetDirectory(path, creating: false) is not null;

    public void Delete(string path) => Delete(path, recursive: false);

    public void Delete(string path, bool recursive)
    {
        var parent = state.GetParent(path);
        var name = Path.GetFileName(path);
        if (!parent.TryGetValue(name, out var entry))
        {
            throw new DirectoryNotFoundException();
        }

        if (entry is not Dictionary<string, object> directory)
        {
            throw new IOException("A file with the same name and location specified by path exists.");
        }

        if (!recursive && directory.Count > 0)
        {
            throw new IOException("The directory specified by path is not empty.");
        }

        parent.Remove(name);
    }

    public void Move(string sourceDirName, string destDirName)
    {
        if (state.GetDirectory(sourceDirName, creating: false) is not { } source)
        {
            throw new DirectoryNotFoundException("The path specified by sourceDirName is invalid (for example, it is on an unmapped drive).");
        }

        if (Exists(destDirName))
        {
            throw new IOException("destDirName already exists. See the Note in the Remarks section.");
        }

        if (state.Split(destDirName).AsSpan().StartsWith(state.Split(sourceDirName)))
        {
            throw new IOException("A directory can't be moved into itself.");
        }

        var parent = state.FindParent(destDirName)
            ?? throw new DirectoryNotFoundException("The path specified by sourceDirName is invalid (for example, it is on an unmapped drive)");
        parent[Path.GetFileName(destDirName)] = source;
        Delete(sourceDirName, recursive: true);
    }

    public void Flush(string path)
    {
    }

    private string[] List<TEntry>(string path, string prefix)
    {
        var directory = state.GetDirectory(path, creating: false)
            ?? throw new DirectoryNotFoundException("The specified path is not found or is invalid (for example, it is on an unmapped drive).");
        return [.. directory.Where(entry => entry.Value is TEntry).Select(entry => Path.Combine(prefix, entry.Key))];
    }
}
