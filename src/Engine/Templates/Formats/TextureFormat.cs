using System.IO.Compression;
using System.Runtime.InteropServices;

namespace Spirefold.Engine;

internal sealed class TextureFormat : AssetFormat<Texture>
{
    /// <summary>No packed byte stands for more than this.</summary>
    private const int MaxExpansion = 1032;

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
        var packed = reader.Read<byte[]>();
        if (width < 0 || height < 0 || (long)width * height * 4 > (long)packed.Length * MaxExpansion)
        {
            throw new BundleException($"{width} × {height} pixels can't come from {packed.Length} bytes");
        }

        var pixels = new Color32[width * height];
        using var unpacker = new ZLibStream(new MemoryStream(packed), CompressionMode.Decompress);
        unpacker.ReadExactly(MemoryMarshal.AsBytes(pixels.AsSpan()));
        return new Texture(width, height, pixels) { Filter = filter, Repeats = repeats, Slices = slices };
    }
}
