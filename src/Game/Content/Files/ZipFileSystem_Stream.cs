/*
 * Lends one seekable stream to many readers in turn. Acquiring takes the only slot of a semaphore
 * and rewinds the stream; releasing frees the slot and leaves the stream open for the next reader.
 */
namespace Spirefold;

/// <summary>An archive in a stream, which one reader has at a time; the next one waits.</summary>
public sealed class ZipFileSystem_Stream : ZipFileSystem
{
    private readonly Stream stream;
    private readonly bool disposeInnerStream;
    /// <summary>
    /// A semaphore has no owning thread, so a reader may be disposed on another thread than opened
    /// it. Nor is it reentrant: a thread must dispose its reader before it opens another.
    /// </summary>
    private readonly SemaphoreSlim turn = new(1);

    public ZipFileSystem_Stream(DlcFrameworkConfig config, Stream stream, bool disposeInnerStream)
        : base(config)
    {
        ArgumentNullException.ThrowIfNull(stream);
        if (!stream.CanRead)
        {
            throw new ArgumentException("stream must support reading.");
        }

        if (!stream.CanSeek)
        {
            throw new ArgumentException("stream must support seeking.");
        }

        (this.stream, this.disposeInnerStream) = (stream, disposeInnerStream);
    }

    protected override Stream AcquireZipStream()
    {
        turn.Wait();
        // The last reader left the position wherever it stopped.
        stream.Position = 0;
        return stream;
    }

    protected override void ReleaseZipStream(Stream stream) => turn.Release();

    protected override void Dispose(bool disposing)
    {
        // Without disposeInnerStream the stream still belongs to the caller, who has to close it.
        if (disposing && !IsDisposed && disposeInnerStream)
        {
            stream.Dispose();
        }

        base.Dispose(disposing);
    }
}
