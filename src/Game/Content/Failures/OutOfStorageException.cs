namespace Spirefold;

/// <summary>Content did not fit on the device.</summary>
public sealed class OutOfStorageException(long bytesRequired) : Exception($"{bytesRequired} more bytes of storage are needed.")
{
    public long BytesRequired => bytesRequired;
}
