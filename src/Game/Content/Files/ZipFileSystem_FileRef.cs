namespace Spirefold;

/// <summary>An archive in another file system, whose streams must seek. Each reader opens it anew.</summary>
public sealed class ZipFileSystem_FileRef(DlcFrameworkConfig config, FileRef fileRef) : ZipFileSystem(config)
{
    protected override Stream AcquireZipStream() => fileRef.Open(FileMode.Open, FileAccess.Read, FileShare.Read);

    protected override void ReleaseZipStream(Stream stream) => stream.Dispose();
}
