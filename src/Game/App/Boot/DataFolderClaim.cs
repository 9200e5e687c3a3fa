using Spirefold.Engine;

namespace Spirefold;

/// <summary>Two games in one folder would spoil each other's city: the first one keeps it until its end.</summary>
internal sealed class DataFolderClaim : IDisposable
{
    /// <summary>By which Linux, macOS and Windows say that another program holds a file.</summary>
    private static readonly int[] HeldByAnother = [11, 35, 32, 33];

    private readonly FileStream file;

    /// <exception cref="DataFolderInUseException">Another game runs there.</exception>
    /// <exception cref="UnauthorizedAccessException">The game can't write there.</exception>
    public DataFolderClaim()
    {
        string[] folders = [ModelRoot.SaveFolder, AccountPreferences.Folder, LocalHome.Folder];
        if (folders.FirstOrDefault(File.Exists) is { } taken)
        {
            throw new UnauthorizedAccessException($"{taken} is a file, and has to be a folder.");
        }

        try
        {
            file = new FileStream(Path.Combine(DataFolder.Path, "running"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException exception)
        {
            throw HeldByAnother.Contains(exception.HResult & 0xFFFF)
                ? new DataFolderInUseException(exception)
                : new UnauthorizedAccessException(exception.Message, exception);
        }
    }

    public void Dispose() => file.Dispose();
}
