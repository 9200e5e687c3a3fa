using Raylib_cs;

namespace Spirefold.Engine;

/// <summary>A picture that shaders read. Rows run from the bottom up. It reaches the graphics card when it is first drawn.</summary>
public class Texture : EngineObject
{
    private Color32[] pixels;
    private uint handle;
    private int windowNumber;
    private bool isStale = true;

    public Texture(int width, int height, Color32[]? pixels = null, string name = "")
    {
        if (width <= 0 || height <= 0 || (pixels is not null && pixels.Length != width * height))
        {
            throw new ArgumentException($"{pixels?.Length} pixels make no texture of {width} x {height}.");
        }

        (Width, Height, Name) = (width, height, name);
        this.pixels = pixels ?? new Color32[width * height];
    }

    private protected Texture(int width, int height, string name)
    {
        (Width, Height, Name) = (width, height, name);
        pixels = [];
    }

    public int Width { get; }

    public int Height { get; }

    public TextureFilter Filter { get; init; } = TextureFilter.Smooth;

    /// <summary>Whether it repeats outside 0..1, or holds its edge.</summary>
    public bool Repeats { get; init; }

    /// <summary>Pictures of equal size, stacked from the top down; a shader picks one by its index.</summary>
    public int Slices { get; init; } = 1;

    public ReadOnlySpan<Color32> Pixels => pixels;

    /// <summary>The graphics card's name for it; 0 once it is destroyed, which draws as nothing.</summary>
    internal virtual uint Handle
    {
        get
        {
            if (!IsDestroyed && (isStale || windowNumber != Gpu.WindowNumber))
            {
                Upload();
            }

            return handle;
        }
    }

    /// <summary>Replaces a part of the picture.</summary>
    public void Write(int x, int y, int width, int height, ReadOnlySpan<Color32> source)
    {
        for (var row = 0; row < height; row++)
        {
            source.Slice(row * width, width).CopyTo(pixels.AsSpan(((y + row) * Width) + x, width));
        }

        isStale = true;
    }

    /// <summary>Drops the picture and its copy on the graphics card. Whoever still draws it draws nothing.</summary>
    public override void Destroy()
    {
        if (!IsDestroyed)
        {
            IsDestroyed = true;
            pixels = [];
            Release();
        }
    }

    private protected virtual void Release()
    {
        if (handle != 0 && windowNumber == Gpu.WindowNumber)
        {
            Rlgl.UnloadTexture(handle);
        }

        handle = 0;
    }

    private unsafe void Upload()
    {
        fixed (Color32* data = pixels)
        {
            if (handle != 0 && windowNumber == Gpu.WindowNumber)
            {
                Rlgl.UpdateTexture(handle, 0, 0, Width, Height, PixelFormat.UncompressedR8G8B8A8, data);
            }
            else
            {
                handle = Rlgl.LoadTexture(data, Width, Height, PixelFormat.UncompressedR8G8B8A8, 1);
                windowNumber = Gpu.WindowNumber;
            }
        }

        Gpu.SetSampling(handle, Width, Height, Filter, Repeats);
        isStale = false;
    }
}
