namespace Spirefold.Engine;

/// <summary>The one folder that the game writes to. Nothing else lies in it, so the game may empty it.</summary>
public static class DataFolder
{
    private static readonly Lock Gate = new();
    private static string? chosen;
    private static bool isTemporary;

    /// <summary>An absolute path; the folder exists.</summary>
    public static string Path
    {
        get
        {
            lock (Gate)
            {
                chosen ??= isTemporary ? Directory.CreateTempSubdirectory("spirefold-").FullName : OfUser();
                return Directory.CreateDirectory(chosen).FullName;
            }
        }
    }

    /// <summary>What the game has said, for whoever mends it.</summary>
    public static string LogFile => System.IO.Path.Combine(Path, "log.txt");

    /// <summary>What it said before that, once the other one was full.</summary>
    public static string OlderLogFile => LogFile + ".old";

    /// <summary>Chooses another folder than the user's own; to be called before anything reads or writes there.</summary>
    public static void Use(string path) => Choose(System.IO.Path.GetFullPath(path), false);

    /// <summary>An empty folder that is made at its first use and goes with <see cref="Release"/>.</summary>
    internal static void UseTemporary() => Choose(null, true);

    internal static void Release()
    {
        if (isTemporary && Directory.Exists(chosen))
        {
            try
            {
                Directory.Delete(chosen, recursive: true);
            }
            catch (IOException exception)
            {
                EngineConsole.Warning($"{chosen} is still in use: {exception.Message}");
            }
        }

        Choose(null, false);
    }

    private static void Choose(string? path, bool temporary)
    {
        lock (Gate)
        {
            (chosen, isTemporary) = (path, temporary);
        }

        Preferences.Forget();
    }

    private static string OfUser() => System.IO.Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create),
        "Spirefold");
}
