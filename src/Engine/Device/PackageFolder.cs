namespace Spirefold.Engine;

/// <summary>Where the content lies that came with the program. It is only read.</summary>
public static class PackageFolder
{
    /// <summary>An absolute path, without a slash at its end.</summary>
    public static string Path
    {
        get;
        set => field = System.IO.Path.TrimEndingDirectorySeparator(System.IO.Path.GetFullPath(value));
    }
    = System.IO.Path.Combine(AppContext.BaseDirectory, "package");
}
