namespace Spirefold;

/// <summary>A file could not be fetched, and the disk has less room than it needs.</summary>
public sealed class OutOfDiskSpaceException(long bytesRequired, long bytesFree, string message, Exception? innerException = null) : IOException(message, innerException)
{
    public long BytesRequired => bytesRequired;

    public long BytesFree => bytesFree;
}
