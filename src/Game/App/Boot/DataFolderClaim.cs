using Spirefold.Engine;

namespace Spirefold;

/// <summary>Two games in one folder would spoil each other's city: the first one keeps it until its end.</summary>
internal sealed class DataFolderClaim : IDisposable
{
    private readonly FileStream file;

    /// <exception cref="DataFolderInUseException">Another game runs there.</exception>
    /// <exception cref="UnauthorizedAccessException">The game may not write there.</exception>
    public DataFolderClaim()
    {
        try
        {
            file = new FileStream(Path.Combine(DataFolder.Path, "running"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException exception) when (exception.GetType() == typeof(IOException))
        {
            throw new DataFolderInUseException(exception);
        }
    }

    public void Dispose() => file.Dispose();
}
