/*
 * Collects the files to keep in a set, then deletes whatever else the file system lists. The Keep
 * calls must come first: with an empty set, the whole listing is deleted. Files are matched by
 * FileRef equality, so by full path.
 */
namespace Spirefold;

/// <summary>Clears a folder of local copies that no manifest lists any more.</summary>
public sealed class BulkFileDeleter(DlcFrameworkConfig config, FileSystem fileSystem)
{
    private readonly HashSet<FileRef> filesToKeep = [];

    /// <summary>Goes on when a file can't be deleted.</summary>
    public bool IgnoreDeleteExceptions { get; init; } = true;

    public void Keep(FileRef file) => filesToKeep.Add(file);

    public void KeepAllFilesInManifests(params IEnumerable<Manifest> manifests)
    {
        foreach (var file in manifests.SelectMany(static m => m.AllFiles()))
        {
            // A file may lie here in either form, so both are kept. OfType drops a form that is
            // null.
            FileRef?[] copies = [file.MakeUncompressedFileRef(fileSystem), file.MakeCompressedFileRef(fileSystem)];
            filesToKeep.UnionWith(copies.OfType<FileRef>());
        }
    }

    public void DeleteAllFilesNotInFilesToKeep()
    {
        // The list is complete before the first deletion, so deleting doesn't disturb the loop.
        foreach (var file in fileSystem.ListAllFiles().Where(f => !filesToKeep.Contains(f)))
        {
            try
            {
                file.Delete();
            }
            catch (Exception exception) when (IgnoreDeleteExceptions && exception is (IOException or UnauthorizedAccessException))
            {
                config.Logger.Warn("{0} stays: {1}", file, exception.Message);
            }
        }
    }
}
