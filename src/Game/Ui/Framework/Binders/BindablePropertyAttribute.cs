namespace Spirefold;

/// <summary>Marks a binder's text that names a member of the host. The content check looks whether the host has it.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class BindablePropertyAttribute(BindablePropertyAttribute.PropertyType type = BindablePropertyAttribute.PropertyType.Property) : Attribute
{
    public enum PropertyType
    {
        Property,
        Function,
    }

    public PropertyType Type { get; } = type;
}
