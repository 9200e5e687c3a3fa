namespace Spirefold;

/// <summary>Tells editing tools that a number holds flags of an enumeration.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class EnumFlagsAttribute(Type type) : Attribute
{
    public Type Type { get; } = type;
}
