namespace Spirefold;

/// <summary>An archive on the disk. Each reader opens it anew.</summary>
public sealed class ZipFileSystem_Path(DlcFrameworkConfig config, string path) : ZipFileSystem(config)
{
    protected override Stream AcquireZipStream() => new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.Read);

    protected override void ReleaseZipStream(Stream stream) => stream.Dispose();
}
