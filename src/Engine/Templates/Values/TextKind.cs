namespace Spirefold.Engine;

internal sealed class TextKind : ValueKind<string?>
{
    public override bool NeedsCopy => false;

    public override void Write(AssetWriter writer, string? value) => writer.WriteText(value);

    public override string? Read(AssetReader reader) => reader.ReadText();
}
