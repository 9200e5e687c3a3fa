namespace Spirefold.Engine;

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
