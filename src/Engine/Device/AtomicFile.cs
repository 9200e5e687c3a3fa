namespace Spirefold.Engine;

/// <summary>Replaces whole files so that, whenever the power goes, either the old or the new content is there.</summary>
public static class AtomicFile
{
    /// <summary>In milliseconds.</summary>
    private const int LongestWait = 1000;

    public static void Write(string path, ReadOnlySpan<byte> content)
    {
        var draft = path + ".new";
        using (var stream = new FileStream(draft, FileMode.Create, FileAccess.Write, FileShare.None))
        {
            stream.Write(content);
            stream.Flush(flushToDisk: true);
        }

        Replace(draft, path);
    }

    /// <summary>Renames a file, and puts it in the place of another one.</summary>
    /// <remarks>On Windows nothing replaces a file that a virus scanner or a backup is reading. They are soon done.</remarks>
    public static void Replace(string source, string target)
    {
        for (var wait = 1; ; wait *= 2)
        {
            try
            {
                File.Move(source, target, overwrite: true);
                return;
            }
            catch (Exception exception) when (OperatingSystem.IsWindows() && wait < LongestWait
                && exception is UnauthorizedAccessException or IOException and not FileNotFoundException)
            {
                Thread.Sleep(wait);
            }
        }
    }

    /// <summary>Puts a file that can't be read out of the way, and says so. In a folder that can't be written to it stays.</summary>
    public static void KeepAside(string path, string reason)
    {
        var aside = path + ".damaged";
        try
        {
            File.Move(path, aside, overwrite: true);
            EngineConsole.Error($"{path} is damaged ({reason}). It is kept as {aside}.");
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            EngineConsole.Error($"{path} is damaged ({reason}), and can't be moved away: {exception.Message}");
        }
    }
}
