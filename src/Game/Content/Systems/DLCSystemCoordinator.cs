namespace Spirefold;

/// <summary>Brings together what the content systems choose and what is there.</summary>
public sealed partial class DLCSystemCoordinator
{
    /// <summary>Whether all files of a group, and of those that it depends on, came with the program or have been fetched.</summary>
    public static bool CheckIfGroupIsLoadableWithoutDownload(DlcFrameworkConfig config, ManifestGroup group)
    {
        using var batch = new Batch(config, "CheckForLoadableFileBatch");
        batch.AddGroupAndDependencies(group);
        return batch.Entries.All(static entry =>
            entry.StreamingAssetsFileRef?.Exists == true
            || (entry.UncompressedFileRef is { Exists: true } copy && copy.Length == entry.File.Size));
    }
}
