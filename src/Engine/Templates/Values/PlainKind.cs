using System.Runtime.CompilerServices;

namespace Spirefold.Engine;

/// <summary>Numbers, enums, vectors, colours: their bytes are all there is to them.</summary>
internal sealed class PlainKind<T> : ValueKind<T>
    where T : unmanaged
{
    public override bool NeedsCopy => false;

    public override int LeastSize => Unsafe.SizeOf<T>();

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
