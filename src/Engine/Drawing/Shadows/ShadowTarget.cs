using Raylib_cs;

namespace Spirefold.Engine;

/// <summary>A square float texture to draw heights into.</summary>
internal sealed unsafe class ShadowTarget
{
    private uint framebuffer;
    private int windowNumber;

    public int Size { get; private set; }

    public uint Texture { get; private set; }

    /// <summary>True when its content is gone.</summary>
    public bool Require(int size)
    {
        if (Size == size && windowNumber == Gpu.WindowNumber)
        {
            return false;
        }

        if (Size > 0 && windowNumber == Gpu.WindowNumber)
        {
            Rlgl.UnloadFramebuffer(framebuffer);
            Rlgl.UnloadTexture(Texture);
        }

        (Size, windowNumber) = (size, Gpu.WindowNumber);
        framebuffer = Rlgl.LoadFramebuffer();
        Texture = Rlgl.LoadTexture(null, size, size, PixelFormat.UncompressedR32, 1);
        Gpu.SetSampling(Texture, size, size, TextureFilter.Nearest, false);
        Rlgl.FramebufferAttach(framebuffer, Texture, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        return true;
    }

    public void Begin()
    {
        Rlgl.EnableFramebuffer(framebuffer);
        Rlgl.Viewport(0, 0, Size, Size);
    }
}
