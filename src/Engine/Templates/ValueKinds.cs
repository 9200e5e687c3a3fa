namespace Spirefold.Engine;

/// <summary>Numbers, enums, vectors, colours: their bytes are all there is to them.</summary>
internal sealed class PlainKind<T> : ValueKind<T>
    where T : unmanaged
{
    public override bool NeedsCopy => false;

    public override void Write(AssetWriter writer, T value) => writer.WritePlain([value]);

    public override T Read(AssetReader reader)
    {
        T value = default;
        reader.ReadPlain(new Span<T>(ref value));
        return value;
    }

    public override void WriteAll(AssetWriter writer, ReadOnlySpan<T> values) => writer.WritePlain(values);

    public override void ReadAll(AssetReader reader, Span<T> values) => reader.ReadPlain(values);
}

internal sealed class TextKind : ValueKind<string?>
{
    public override bool NeedsCopy => false;

    public override void Write(AssetWriter writer, string? value) => writer.WriteText(value);

    public override string? Read(AssetReader reader) => reader.ReadText();
}

internal sealed class ArrayKind<T> : ValueKind<T[]?>
{
    public override bool NeedsCopy => true;

    public override T[]? CopyOf(T[]? value)
    {
        if (value is null or [])
        {
            return value;
        }

        var element = ValueKind<T>.Default;
        return element.NeedsCopy ? Array.ConvertAll(value, element.CopyOf) : value.AsSpan().ToArray();
    }

    public override void Write(AssetWriter writer, T[]? value)
    {
        writer.WriteCount(value?.Length ?? -1);
        ValueKind<T>.Default.WriteAll(writer, value);
    }

    public override T[]? Read(AssetReader reader)
    {
        var count = reader.ReadCount();
        if (count <= 0)
        {
            return count == 0 ? [] : null;
        }

        var values = new T[count];
        ValueKind<T>.Default.ReadAll(reader, values);
        return values;
    }
}

internal sealed class ListKind<T> : ValueKind<List<T>?>
{
    public override bool NeedsCopy => true;

    public override List<T>? CopyOf(List<T>? value)
    {
        var element = ValueKind<T>.Default;
        return element.NeedsCopy ? value?.ConvertAll(element.CopyOf) : value is null ? null : [.. value];
    }

    public override void Write(AssetWriter writer, List<T>? value) => ValueKind<T[]?>.Default.Write(writer, value?.ToArray());

    public override List<T>? Read(AssetReader reader) => ValueKind<T[]?>.Default.Read(reader) is { } values ? [.. values] : null;
}

internal sealed class NullableKind<T> : ValueKind<T?>
    where T : struct
{
    public override bool NeedsCopy => ValueKind<T>.Default.NeedsCopy;

    public override T? CopyOf(T? value) => value is { } content ? ValueKind<T>.Default.CopyOf(content) : null;

    public override void Write(AssetWriter writer, T? value)
    {
        writer.WriteCount(value is null ? 0 : 1);
        if (value is { } content)
        {
            ValueKind<T>.Default.Write(writer, content);
        }
    }

    public override T? Read(AssetReader reader) => reader.ReadCount() == 0 ? null : ValueKind<T>.Default.Read(reader);
}

/// <summary>Structs with references, or with gaps between their fields.</summary>
internal sealed class StructKind<T> : ValueKind<T>
    where T : struct
{
    private readonly AuthoredType content = AuthoredType.Of(typeof(T));
    private bool? needsCopy;

    public override bool NeedsCopy => needsCopy ??= Array.Exists(content.Members, m => m.Kind.NeedsCopy);

    public override T CopyOf(T value)
    {
        object copy = default(T);
        content.Copy(value, copy);
        return (T)copy;
    }

    public override void Write(AssetWriter writer, T value) => writer.WriteMembers(content, value);

    public override T Read(AssetReader reader)
    {
        object value = default(T);
        reader.ReadMembers(value);
        return (T)value;
    }
}

/// <summary>References: to objects of the same tree, to assets, or to plain objects that belong to their owner.</summary>
internal sealed class ObjectKind<T> : ValueKind<T?>
    where T : class
{
    private bool? needsCopy;

    public override bool NeedsCopy => needsCopy ??= !IsAlwaysShared(typeof(T));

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
