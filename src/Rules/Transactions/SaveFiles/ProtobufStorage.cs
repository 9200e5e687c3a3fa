using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>A message. Without a value the file is empty, and reads as a message with nothing set.</summary>
public sealed class ProtobufStorage<T>(BackingStoreBase? backingStore, DisplayableTypeModel serializer, Func<T?>? loadFuncIfNoStoredData = null)
    : ByteStorage<T>(backingStore, loadFuncIfNoStoredData)
{
    private readonly DisplayableTypeModel serializer = serializer ?? throw new ArgumentNullException(nameof(serializer));

    protected override string LoggerName => "ProtobufStorage";

    protected override T? Read(Stream stream) => (T?)serializer.Deserialize(stream, typeof(T));

    protected override byte[] Encode(T? data)
    {
        var stream = new MemoryStream();
        serializer.Serialize(stream, data);
        return stream.ToArray();
    }
}
