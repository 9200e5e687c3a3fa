using Quarn.Core.QLogger;
using Quarn.Core.Util;

namespace Quarn.Core.ProtoBuf;

/// <summary>
/// Reads and writes messages without knowing which serializer was generated for them. A failed read is a result, not an exception.
/// </summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public class ProtoSerializer
{
    private const string GeneratedSerializer = "Quarn.Core.ProtoBuf.GeneratedSerializer";

    private DisplayableTypeModel? typeModel;

    public byte[] Serialize(object value)
    {
        var stream = new MemoryStream();
        Serialize(value, stream);
        return stream.ToArray();
    }

    public void Serialize(object value, Stream stream)
    {
        Log<ProtoSerializer>.Trace("Serializing protobuf object of type: {0}", value.GetType());
        GetTypeModel().Serialize(stream, value);
    }

    public Result<ProtoDeserialized<T>, DeserializationError> Deserialize<T>(byte[] buffer) => Deserialize<T>(new MemoryStream(buffer));

    public Result<ProtoDeserialized<T>, DeserializationError> Deserialize<T>(Stream stream)
    {
        Log<ProtoSerializer>.Trace("Deserializing protobuf object of type: {0}", typeof(T));
        try
        {
            var value = (T?)GetTypeModel().Deserialize(stream, typeof(T));
            return Result<ProtoDeserialized<T>, DeserializationError>.Success(new ProtoDeserialized<T>(value));
        }
        catch (Exception e)
        {
            return Result<ProtoDeserialized<T>, DeserializationError>.Error(
                DeserializationError.InvalidFormat, "Unable to deserialize protocol buffer.", exception: e);
        }
    }

    /// <summary>The message as text, on one line if compact.</summary>
    public string Display(object? value, bool compact) => GetTypeModel().DisplayProtoBuf(value, compact);

    protected virtual DisplayableTypeModel GetTypeModel() =>
        typeModel ??= GetTypeModelType() is { } type
            ? (DisplayableTypeModel)Activator.CreateInstance(type)!
            : throw new InvalidOperationException("No type model defined to serialize with: no loaded assembly declares message classes.");

    /// <summary>The serializer is generated into the assembly that declares the message classes.</summary>
    protected virtual Type? GetTypeModelType() =>
        AppDomain.CurrentDomain.GetAssemblies().Select(assembly => assembly.GetType(GeneratedSerializer)).FirstOrDefault(type => type is not null);
}
