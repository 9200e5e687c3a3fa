namespace Spirefold;

/// <summary>What all classes of the content framework share. Whoever makes it fills it before any work begins.</summary>
public class DlcFrameworkConfig : IDisposable
{
    private bool isDisposed;

    /// <summary>Local copies of content.</summary>
    public FileSystem? PersistentDataFileSystem { get; set; }

    /// <summary>What came with the program; read only.</summary>
    public FileSystem? StreamingAssetsFileSystem { get; set; }

    /// <summary>The content host.</summary>
    public FileSystem? CdnFileSystem { get; set; }

    public Manifest? Manifest { get; set; }

    public ActiveFileTable? ActiveFileTable { get; set; }

    public ILogger? Logger { get; set; }

    /// <summary>Decides how files are copied and checked.</summary>
    public PipelineFactory? PipelineFactory { get; set; }

    /// <summary>SHA-1 digests of certificates that are accepted although the system doesn't know them.</summary>
    public HashSet<string> TrustedCertificateHashes { get; } = [];

    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    protected virtual void Dispose(bool disposing)
    {
        if (disposing && !isDisposed)
        {
            isDisposed = true;
            PersistentDataFileSystem?.Dispose();
            StreamingAssetsFileSystem?.Dispose();
            CdnFileSystem?.Dispose();
        }
    }
}
