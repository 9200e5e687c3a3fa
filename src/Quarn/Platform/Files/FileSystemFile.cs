using Quarn.Core.Util.Storage.Profiling;
using Spirefold.Engine;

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

    public void Replace(string sourceFileName, string destFileName) => AtomicFile.Replace(sourceFileName, destFileName);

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
