namespace TransactionSystem;

/// <summary>A value that reads and writes its own bytes. Without a value there is no file.</summary>
public sealed class BinaryStorage<T>(
    BackingStoreBase? backingStore, BinaryStorage<T>.ReadDelegate read, BinaryStorage<T>.WriteDelegate write, Func<T?>? loadFuncIfFileDoesNotExist = null)
    : ByteStorage<T>(backingStore, loadFuncIfFileDoesNotExist)
{
    public delegate T ReadDelegate(BinaryReader reader);

    public delegate void WriteDelegate(T data, BinaryWriter writer);

    protected override string LoggerName => "BinaryStorage";

    protected override T Read(Stream stream) => read(new BinaryReader(stream));

    protected override byte[]? Encode(T? data)
    {
        if (data is null)
        {
            return null;
        }

        var stream = new MemoryStream();
        write(data, new BinaryWriter(stream));
        return stream.ToArray();
    }
}
