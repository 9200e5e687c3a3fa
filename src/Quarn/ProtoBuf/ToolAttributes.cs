namespace Quarn.Core.ProtoBuf;

// Marks for tools that edit contracts. No contract carries one, and the generated serializer pays them no heed.

public sealed class ProtoExcludeAttribute(Type excludeType) : Attribute
{
    public Type ExcludeType { get; } = excludeType;
}

public sealed class ProtoConverterAttribute(Type converter) : Attribute
{
    /// <summary>An <see cref="IProtoConverter"/>.</summary>
    public Type Converter { get; } = converter;
}

public interface IProtoConverter
{
    string GetReadString(string value);

    string GetWriteString(string value);

    Type GetFieldType();
}
