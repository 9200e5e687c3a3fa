using Raylib_cs;

namespace Spirefold.Engine;

/// <summary>A texture that cameras draw into, with colour and depth.</summary>
public sealed class RenderTexture(int width, int height, string name = "") : Texture(width, height, name)
{
    private uint framebuffer;
    private uint color;
    private uint depth;
    private int windowNumber;

    /// <summary>The target that code has chosen last. Cameras have their own, and leave it alone.</summary>
    public static RenderTexture? Active { get; set; }

    internal override uint Handle
    {
        get
        {
            Require();
            return color;
        }
    }

    internal uint Framebuffer
    {
        get
        {
            Require();
            return framebuffer;
        }
    }

    private protected override void Release()
    {
        if (framebuffer != 0 && windowNumber == Gpu.WindowNumber)
        {
            // Takes the attached depth with it.
            Rlgl.UnloadFramebuffer(framebuffer);
            Rlgl.UnloadTexture(color);
        }

        (framebuffer, color, depth) = (0, 0, 0);
    }

    private unsafe void Require()
    {
        if (IsDestroyed || (framebuffer != 0 && windowNumber == Gpu.WindowNumber))
        {
            return;
        }

        framebuffer = Rlgl.LoadFramebuffer();
        color = Rlgl.LoadTexture(null, Width, Height, PixelFormat.UncompressedR8G8B8A8, 1);
        Gpu.SetSampling(color, Width, Height, Filter, Repeats);
        depth = Rlgl.LoadTextureDepth(Width, Height, true);
        Rlgl.FramebufferAttach(framebuffer, color, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        Rlgl.FramebufferAttach(framebuffer, depth, FramebufferAttachType.Depth, FramebufferAttachTextureType.Renderbuffer, 0);
        windowNumber = Gpu.WindowNumber;
    }
}
