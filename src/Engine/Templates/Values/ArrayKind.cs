namespace Spirefold.Engine;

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
        var count = reader.ReadLength(ValueKind<T>.Default.LeastSize);
        if (count <= 0)
        {
            return count == 0 ? [] : null;
        }

        var values = new T[count];
        ValueKind<T>.Default.ReadAll(reader, values);
        return values;
    }
}
