using System.Text.RegularExpressions;
using Quarn.Core.Util.Storage.Profiling;

namespace Quarn.Core.Util;

public static class FileUtil
{
    /// <summary>Hands every file below the folder to the action, by its full path with forward slashes. The first failure ends the walk.</summary>
    /// <param name="folderPath">Where to begin.</param>
    /// <param name="pattern">Which paths to take, tested before slashes are turned; null takes all.</param>
    /// <param name="action">May delete the file: each folder is listed before its files are handed out.</param>
    public static Result<string> RecurseFiles(string folderPath, Regex? pattern, Action<string> action)
    {
        try
        {
            var files = Directory.GetFiles(folderPath);
            var folders = Directory.GetDirectories(folderPath);
            foreach (var file in files.Where(file => pattern?.IsMatch(file) != false))
            {
                action(file.Replace('\\', '/'));
            }

            foreach (var folder in folders)
            {
                var result = RecurseFiles(folder, pattern, action);
                if (!result.IsSuccessful)
                {
                    return result;
                }
            }

            return Result<string>.Success();
        }
        catch (Exception e)
        {
            return Result<string>.Error("Could not recurse files.", exception: e);
        }
    }

    public static byte[] ReadAllBytes(string path)
    {
        var bytes = File.ReadAllBytes(path);
        StorageProfiler.RegisterStorageInputTransfer(path, (ulong)bytes.Length);
        return bytes;
    }

    public static void WriteAllBytes(string path, byte[] bytes)
    {
        File.WriteAllBytes(path, bytes);
        StorageProfiler.RegisterStorageOutputTransfer(path, (ulong)bytes.Length);
    }
}
