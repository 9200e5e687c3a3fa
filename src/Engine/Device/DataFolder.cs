namespace Spirefold.Engine;

/// <summary>The one folder that the game writes to. Nothing else lies in it, so the game may empty it.</summary>
public static class DataFolder
{
    private static string? chosen;

    /// <summary>An absolute path; the folder exists.</summary>
    public static string Path
    {
        get
        {
            chosen ??= System.IO.Path.Combine(
                Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create),
                "Spirefold");
            return Directory.CreateDirectory(chosen).FullName;
        }
    }

    /// <summary>Chooses another folder than the user's own; to be called before anything reads or writes there.</summary>
    public static void Use(string path) => chosen = System.IO.Path.GetFullPath(path);

    internal static void Restart() => chosen = null;
}
