using System.Reflection;

namespace Spirefold.Engine;

/// <summary>One authored field or property. A property without a setter is written through the field behind it.</summary>
internal sealed class AuthoredMember
{
    private readonly PropertyInfo? property;

    public AuthoredMember(MemberInfo member)
    {
        Name = member.Name;
        property = member as PropertyInfo;
        Field = member as FieldInfo;
        if (property is { SetMethod: null })
        {
            Field = property.DeclaringType!.GetField($"<{Name}>k__BackingField", BindingFlags.Instance | BindingFlags.NonPublic)
                ?? throw new InvalidOperationException($"{property.DeclaringType}.{Name} can't be authored: it can't be set.");
            property = null;
        }

        Type = property?.PropertyType ?? Field!.FieldType;
    }

    public string Name { get; }

    public Type Type { get; }

    /// <summary>Null when values go through a property.</summary>
    public FieldInfo? Field { get; }

    public MethodInfo? Getter => property?.GetMethod;

    public MethodInfo? Setter => property?.SetMethod;

    public ValueKind Kind => field ??= ValueKind.Of(Type);

    public object? Get(object owner) => property is null ? Field!.GetValue(owner) : property.GetValue(owner);

    public void Set(object owner, object? value)
    {
        if (property is null)
        {
            Field!.SetValue(owner, value);
        }
        else
        {
            property.SetValue(owner, value);
        }
    }
}
