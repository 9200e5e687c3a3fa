namespace Spirefold.Engine;

/// <summary>References: to objects of the same tree, to assets, or to plain objects that belong to their owner.</summary>
internal sealed class ObjectKind<T> : ValueKind<T?>
    where T : class
{
    private object? needsCopy;

    public override bool NeedsCopy => (bool)(needsCopy ??= !IsAlwaysShared(typeof(T)));

    public override T? CopyOf(T? value)
    {
        switch (value)
        {
            case null:
                return null;
            case EngineObject reference:
                return reference.Twin is { } twin ? (T)(object)twin : value;
            default:
                var type = AuthoredType.Of(value.GetType());
                if (type.IsFixed)
                {
                    return value;
                }

                var copy = type.New();
                type.Copy(value, copy);
                return (T)copy;
        }
    }

    public override void Write(AssetWriter writer, T? value) => writer.WriteObject(value);

    public override T? Read(AssetReader reader) => reader.ReadObject(typeof(T)) as T;

    private static bool IsAlwaysShared(Type type) =>
        typeof(EngineObject).IsAssignableFrom(type)
            ? type != typeof(EngineObject) && type != typeof(SceneObject) && !typeof(Component).IsAssignableFrom(type)
            : type.IsSealed && AuthoredType.Of(type).IsFixed;
}
