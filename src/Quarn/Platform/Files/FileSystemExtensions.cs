using System.Text;
using Quarn.Core.Util.Storage.Profiling;

namespace Quarn.Core.Util;

public static class FileSystemExtensions
{
    /// <summary>
    /// Replaces a whole file, or makes it with its folder. Whenever the power goes, either the old or the new text is there, and the new
    /// one once this has returned.
    /// </summary>
    public static void ReplaceAllText(this IFileSystem fileSystem, string path, string contents)
    {
        var folder = Path.GetDirectoryName(path)!;
        var draft = path + ".new";
        fileSystem.Directory.CreateDirectory(folder);
        try
        {
            using (var file = fileSystem.FileStream(draft, FileMode.Create))
            {
                file.Stream.Write(Encoding.UTF8.GetBytes(contents));
                file.Flush(toDisk: true);
            }

            fileSystem.File.Replace(draft, path);
        }
        catch
        {
            DeleteQuietly(fileSystem, draft);
            throw;
        }

        fileSystem.Directory.Flush(folder);
        StorageProfiler.RegisterStorageOutputTransfer(path, (ulong)contents.Length * sizeof(char));
    }

    private static void DeleteQuietly(IFileSystem fileSystem, string path)
    {
        try
        {
            fileSystem.File.Delete(path);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // The next draft takes its place.
        }
    }
}
