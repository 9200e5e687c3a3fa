namespace Quarn.Core.ProtoBuf;

/// <summary>
/// Names a direct subclass of a message class and the field number under which the base's message carries it.
/// The numbers share their space with the base's own members.
/// </summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true, Inherited = false)]
public sealed class ProtoIncludeAttribute(int tag, Type knownType) : Attribute
{
    public int Tag { get; } = tag;

    public Type KnownType { get; } = knownType;
}
