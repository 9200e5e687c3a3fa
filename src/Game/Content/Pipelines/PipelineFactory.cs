namespace Spirefold;

/// <summary>Decides how a file comes to the device, and from where the game will read it.</summary>
public class PipelineFactory(DlcFrameworkConfig config)
{
    /// <summary>Takes a local copy of the right size for good, without reading it.</summary>
    public bool SkipVerifyIfSizeMatches { get; set; }

    protected DlcFrameworkConfig Config => config;

    public virtual Pipeline CreatePipeline(BatchEntry entry)
    {
        var file = entry.File;
        entry.LoadableFileRef = entry.UncompressedFileRef;
        if (entry.CompressedFileRef is { } compressed)
        {
            var plain = OpenLocal(entry.UncompressedFileRef!);
            try
            {
                return new VerifyDecompressCopyPipeline(config, plain, OpenLocal(compressed), file, SkipVerifyIfSizeMatches);
            }
            catch
            {
                // The next try needs the file for itself.
                plain.Dispose();
                throw;
            }
        }

        if (file.LoadableFromStreamingAssets && entry.StreamingAssetsFileRef is { Exists: true } packaged)
        {
            entry.LoadableFileRef = packaged;
            return new DoNotCopyPipeline(config, packaged.Length);
        }

        return new VerifyCopyPipeline(config, OpenLocal(entry.UncompressedFileRef!), file.Hash, file.Size, SkipVerifyIfSizeMatches);
    }

    private static Stream OpenLocal(FileRef file) => file.Open(FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.Read);
}
