using System.Text;

namespace Spirefold.Engine;

/// <summary>A file as it was packed: its bytes, or the text that they make.</summary>
public sealed class TextAsset : DataAsset
{
    [Authored] private byte[] bytes = [];

    public TextAsset()
    {
    }

    public TextAsset(string name, ReadOnlySpan<byte> bytes)
    {
        Name = name;
        this.bytes = bytes.ToArray();
    }

    public ReadOnlySpan<byte> Bytes => bytes;

    public string Text => Encoding.UTF8.GetString(bytes);
}
