using System.IO.Compression;
using System.Runtime.InteropServices;

namespace Spirefold.Engine;

internal sealed class TextureFormat : AssetFormat<Texture>
{
    public override void Write(AssetWriter writer, Texture texture)
    {
        writer.Write(texture.Width);
        writer.Write(texture.Height);
        writer.Write(texture.Filter);
        writer.Write(texture.Repeats);
        writer.Write(texture.Slices);
        var packed = new MemoryStream();
        using (var packer = new ZLibStream(packed, CompressionLevel.SmallestSize))
        {
            packer.Write(MemoryMarshal.AsBytes(texture.Pixels));
        }

        writer.Write(packed.ToArray());
    }

    public override Texture Read(AssetReader reader)
    {
        var (width, height) = (reader.Read<int>(), reader.Read<int>());
        var (filter, repeats, slices) = (reader.Read<TextureFilter>(), reader.Read<bool>(), reader.Read<int>());
        var pixels = new Color32[width * height];
        using var unpacker = new ZLibStream(new MemoryStream(reader.Read<byte[]>()), CompressionMode.Decompress);
        unpacker.ReadExactly(MemoryMarshal.AsBytes(pixels.AsSpan()));
        return new Texture(width, height, pixels) { Filter = filter, Repeats = repeats, Slices = slices };
    }
}
