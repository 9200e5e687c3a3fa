using Quarn.Core.Util.Storage.Profiling;

namespace Quarn.Core.Util;

/// <summary>Files of the disk. Whole-file transfers are reported to the storage profiler, texts by their length in memory.</summary>
public class FileSystemFile : IFileSystemFile
{
    public void WriteAllText(string path, string contents)
    {
        File.WriteAllText(path, contents);
        StorageProfiler.RegisterStorageOutputTransfer(path, SizeOf(contents));
    }

    public void WriteAllBytes(string path, byte[] bytes) => FileUtil.WriteAllBytes(path, bytes);

    public string ReadAllText(string path)
    {
        var text = File.ReadAllText(path);
        StorageProfiler.RegisterStorageInputTransfer(path, SizeOf(text));
        return text;
    }

    public string[] ReadAllLines(string path)
    {
        var lines = File.ReadAllLines(path);
        StorageProfiler.RegisterStorageInputTransfer(path, SizeOf(lines));
        return lines;
    }

    public byte[] ReadAllBytes(string path) => FileUtil.ReadAllBytes(path);

    public bool Exists(string path) => File.Exists(path);

    public void Move(string sourceFileName, string destFileName) => File.Move(sourceFileName, destFileName);

    /// <remarks>On Windows nothing replaces a file that a virus scanner or a backup is reading. They are soon done.</remarks>
    public void Replace(string sourceFileName, string destFileName)
    {
        for (var wait = 1; ; wait *= 2)
        {
            try
            {
                File.Move(sourceFileName, destFileName, overwrite: true);
                return;
            }
            catch (Exception exception) when (OperatingSystem.IsWindows() && wait < 1000
                && exception is UnauthorizedAccessException or IOException and not FileNotFoundException)
            {
                Thread.Sleep(wait);
            }
        }
    }

    public void Delete(string path) => File.Delete(path);

    public void SetAttributes(string path, FileAttributes fileAttributes) => File.SetAttributes(path, fileAttributes);

    private static ulong SizeOf(params ReadOnlySpan<string> texts)
    {
        var size = 0ul;
        foreach (var text in texts)
        {
            size += (ulong)text.Length * sizeof(char);
        }

        return size;
    }
}
