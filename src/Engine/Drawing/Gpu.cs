using Raylib_cs;

namespace Spirefold.Engine;

/// <summary>What all users of the graphics card share.</summary>
internal static class Gpu
{
    // OpenGL's own numbers, as the drawing library passes them on.
    private const int MagFilter = 0x2800;
    private const int MinFilter = 0x2801;
    private const int WrapS = 0x2802;
    private const int WrapT = 0x2803;
    private const int Nearest = 0x2600;
    private const int Linear = 0x2601;
    private const int LinearMipmaps = 0x2703;
    private const int Repeat = 0x2901;
    private const int ClampToEdge = 0x812F;

    /// <summary>0 without a window; another for each window of the run, so that nobody uses a handle of an earlier one.</summary>
    public static int WindowNumber { get; private set; }

    public static bool IsReady => WindowNumber > 0;

    private static int LastWindow { get; set; }

    public static void Open() => WindowNumber = ++LastWindow;

    public static void Close() => WindowNumber = 0;

    public static unsafe void SetSampling(uint texture, int width, int height, TextureFilter filter, bool repeats)
    {
        if (filter == TextureFilter.Mipmaps)
        {
            int count;
            Rlgl.GenTextureMipmaps(texture, width, height, PixelFormat.UncompressedR8G8B8A8, &count);
        }

        var small = filter switch { TextureFilter.Nearest => Nearest, TextureFilter.Smooth => Linear, _ => LinearMipmaps };
        Rlgl.TextureParameters(texture, MinFilter, small);
        Rlgl.TextureParameters(texture, MagFilter, filter == TextureFilter.Nearest ? Nearest : Linear);
        Rlgl.TextureParameters(texture, WrapS, repeats ? Repeat : ClampToEdge);
        Rlgl.TextureParameters(texture, WrapT, repeats ? Repeat : ClampToEdge);
    }
}
