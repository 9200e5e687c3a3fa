using Raylib_cs;

namespace Spirefold.Engine;

/// <summary>Pictures from and to the bytes of image files. Needs no window.</summary>
public static class PictureFile
{
    private static readonly (string Extension, byte[] Start)[] Formats =
    [
        (".png", [0x89, 0x50, 0x4E, 0x47]),
        (".jpg", [0xFF, 0xD8, 0xFF]),
    ];

    /// <summary>Null when the bytes are no whole PNG or JPEG picture.</summary>
    public static unsafe Texture? Decode(ReadOnlySpan<byte> file, string name = "")
    {
        var extension = ExtensionOf(file);
        if (extension is null)
        {
            return null;
        }

        var image = Raylib.LoadImageFromMemory(extension, file.ToArray());
        if (image.Data == null || image.Width <= 0 || image.Height <= 0)
        {
            return null;
        }

        Raylib.ImageFormat(ref image, PixelFormat.UncompressedR8G8B8A8);
        Raylib.ImageFlipVertical(ref image);
        var pixels = new ReadOnlySpan<Color32>(image.Data, image.Width * image.Height).ToArray();
        var texture = new Texture(image.Width, image.Height, pixels, name);
        Raylib.UnloadImage(image);
        return texture;
    }

    /// <summary>Writes a PNG or JPEG file, by the extension of its path.</summary>
    public static unsafe bool Write(string path, int width, int height, ReadOnlySpan<Color32> rowsFromBottom)
    {
        fixed (Color32* data = rowsFromBottom)
        {
            var image = Raylib.ImageCopy(new Raylib_cs.Image { Data = data, Width = width, Height = height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8 });
            Raylib.ImageFlipVertical(ref image);
            bool written = Raylib.ExportImage(image, path);
            Raylib.UnloadImage(image);
            return written;
        }
    }

    private static string? ExtensionOf(ReadOnlySpan<byte> file)
    {
        foreach (var (extension, start) in Formats)
        {
            if (file.StartsWith(start))
            {
                return extension;
            }
        }

        return null;
    }
}
