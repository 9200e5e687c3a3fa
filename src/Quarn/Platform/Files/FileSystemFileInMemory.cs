using System.Text;

namespace Quarn.Core.Util;

/// <summary>Files share their arrays with whoever wrote or reads them.</summary>
public class FileSystemFileInMemory : IFileSystemFile
{
    private readonly FileSystemInMemory.State state;

    internal FileSystemFileInMemory(FileSystemInMemory.State state)
    {
        this.state = state;
    }

    public void WriteAllText(string path, string contents) => WriteAllBytes(path, Encoding.UTF8.GetBytes(contents));

    public void WriteAllBytes(string path, byte[] bytes)
    {
        if (bytes.Length > 0)
        {
            state.RequireSpace();
        }

        var parent = state.GetParent(path);
        var name = Path.GetFileName(path);
        if (parent.GetValueOrDefault(name) is Dictionary<string, object>)
        {
            throw new UnauthorizedAccessException();
        }

        parent[name] = bytes;
    }

    public string ReadAllText(string path) => Encoding.UTF8.GetString(ReadAllBytes(path));

    /// <summary>Drops one empty line, as after a final line break; more of them are not supported.</summary>
    public string[] ReadAllLines(string path)
    {
        var lines = ReadAllText(path).Split(Environment.NewLine);
        string[] filled = [.. lines.Where(line => line.Length > 0)];
        return lines.Length - filled.Length < 2 ? filled : throw new NotImplementedException();
    }

    public byte[] ReadAllBytes(string path) =>
        state.GetParent(path).GetValueOrDefault(Path.GetFileName(path)) switch
        {
            byte[] bytes => bytes,
            null => throw new DirectoryNotFoundException(),
            _ => throw new UnauthorizedAccessException("path specified a directory."),
        };

    public bool Exists(string path)
    {
        try
        {
            ReadAllBytes(path);
            return true;
        }
        catch (Exception)
        {
            return false;
        }
    }

    public void Move(string sourceFileName, string destFileName)
    {
        if (!Exists(sourceFileName))
        {
            throw new FileLoadException("sourceFileName was not found.");
        }

        if (Exists(destFileName))
        {
            throw new IOException("destFileName already exists.");
        }

        // The source goes only once the destination holds its content.
        WriteAllBytes(destFileName, ReadAllBytes(sourceFileName));
        Delete(sourceFileName);
    }

    public void Replace(string sourceFileName, string destFileName)
    {
        WriteAllBytes(destFileName, ReadAllBytes(sourceFileName));
        Delete(sourceFileName);
    }

    public void Delete(string path)
    {
        var parent = state.GetParent(path);
        var name = Path.GetFileName(path);
        if (parent.GetValueOrDefault(name) is Dictionary<string, object>)
        {
            throw new UnauthorizedAccessException("path specified a directory.");
        }

        parent.Remove(name);
    }

    public void SetAttributes(string path, FileAttributes fileAttributes)
    {
        if (fileAttributes != FileAttributes.Normal)
        {
            throw new NotImplementedException();
        }
    }
}
