namespace Quarn.Core.ProtoBuf;

/// <summary>
/// Declares a class as a message. Its members marked with <see cref="ProtoMemberAttribute"/> travel;
/// the serializer for them is generated at build time.
/// </summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class ProtoContractAttribute : Attribute;
