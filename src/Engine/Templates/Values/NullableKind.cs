namespace Spirefold.Engine;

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
