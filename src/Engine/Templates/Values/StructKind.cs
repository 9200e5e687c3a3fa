namespace Spirefold.Engine;

/// <summary>Structs with references, or with gaps between their fields.</summary>
internal sealed class StructKind<T> : ValueKind<T>
    where T : struct
{
    private readonly AuthoredType content = AuthoredType.Of(typeof(T));
    private object? needsCopy;

    public override bool NeedsCopy => (bool)(needsCopy ??= Array.Exists(content.Members, m => m.Kind.NeedsCopy));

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
