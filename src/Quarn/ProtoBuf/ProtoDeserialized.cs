namespace Quarn.Core.ProtoBuf;

/// <summary>What was read: possibly nothing, which a successful result could not hold by itself.</summary>
public sealed class ProtoDeserialized<T>(T? deserializedObject)
{
    public T? DeserializedObject { get; } = deserializedObject;
}
