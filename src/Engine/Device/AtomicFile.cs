namespace Spirefold.Engine;

/// <summary>Replaces whole files so that, whenever the power goes, either the old or the new content is there.</summary>
public static class AtomicFile
{
    public static void Write(string path, ReadOnlySpan<byte> content)
    {
        var draft = path + ".new";
        using (var stream = new FileStream(draft, FileMode.Create, FileAccess.Write, FileShare.None))
        {
            stream.Write(content);
            stream.Flush(flushToDisk: true);
        }

        File.Move(draft, path, overwrite: true);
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
