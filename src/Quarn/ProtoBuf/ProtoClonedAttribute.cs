namespace Quarn.Core.ProtoBuf;

/// <summary>Marks a member without field number that clones copy all the same.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class ProtoClonedAttribute : Attribute;
