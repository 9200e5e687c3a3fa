using System.Numerics;
using Raylib_cs;

namespace Spirefold.Engine;

/// <summary>Switches of the graphics card that the drawing library keeps no track of itself.</summary>
internal static class GraphicsState
{
    // Our front faces run clockwise, which the card takes for backs.
    private const int CullFronts = 0;
    private const int CullBacks = 1;

    // The card's own numbers for blending.
    private const int Zero = 0;
    private const int One = 1;
    private const int SourceAlpha = 0x302;
    private const int OneMinusSourceAlpha = 0x303;
    private const int Add = 0x8006;

    public static void SetTarget(RenderTexture? target, Rect pixels)
    {
        if (target is null)
        {
            Rlgl.DisableFramebuffer();
        }
        else
        {
            Rlgl.EnableFramebuffer(target.Framebuffer);
        }

        var (x, y, width, height) = ((int)pixels.X, (int)pixels.Y, (int)pixels.Width, (int)pixels.Height);
        Rlgl.Viewport(x, y, width, height);
        Rlgl.EnableScissorTest();
        Rlgl.Scissor(x, y, width, height);
    }

    /// <summary>Draws only where both rectangles lie, in pixels of the target.</summary>
    public static void Cut(Rect target, Rect area)
    {
        var low = Vector2.Max(target.Position, area.Position);
        var size = Vector2.Max(Vector2.Min(new Vector2(target.XMax, target.YMax), new Vector2(area.XMax, area.YMax)) - low, Vector2.Zero);
        Rlgl.Scissor((int)low.X, (int)low.Y, (int)size.X, (int)size.Y);
    }

    public static void Clear(Color32 color)
    {
        Rlgl.EnableDepthMask();
        Rlgl.ClearColor(color.R, color.G, color.B, color.A);
        Rlgl.ClearScreenBuffers();
    }

    public static void ClearDepth()
    {
        Rlgl.EnableDepthMask();
        Rlgl.ColorMask(false, false, false, false);
        Rlgl.ClearScreenBuffers();
        Rlgl.ColorMask(true, true, true, true);
    }

    /// <summary>Marks the frame's edges as rough again.</summary>
    public static void ClearAlpha()
    {
        Rlgl.ColorMask(false, false, false, true);
        Clear(new Color32(0, 0, 0));
        Rlgl.ColorMask(true, true, true, true);
    }

    public static void Prepare(bool isLit, bool isMirrored, bool isBlended)
    {
        Rlgl.EnableDepthTest();
        if (isLit)
        {
            Rlgl.EnableBackfaceCulling();
            Rlgl.SetCullFace(isMirrored ? CullBacks : CullFronts);
        }
        else
        {
            Rlgl.DisableBackfaceCulling();
        }

        if (isBlended)
        {
            Rlgl.EnableColorBlend();
            Rlgl.DisableDepthMask();
        }
        else
        {
            Rlgl.DisableColorBlend();
            Rlgl.EnableDepthMask();
        }
    }

    /// <summary>
    /// For shapes whose edges are soft already: they take away from the frame's alpha, which tells what is left to smooth.
    /// In a texture of its own they cover, as everything does.
    /// </summary>
    /// <remarks>Like every change of blending it has to come before a shader is chosen, which the drawing library forgets at that.</remarks>
    public static void BlendSmooth(bool isFrame) => Blend(SourceAlpha, isFrame ? Zero : One);

    /// <summary>For colours that are weighed by their alpha already.</summary>
    public static void BlendCovered()
    {
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Blend(One, One);
    }

    /// <summary>On for a first pass that fills only the depth.</summary>
    public static void WriteDepthAlone(bool on)
    {
        Rlgl.ColorMask(!on, !on, !on, !on);
        if (on)
        {
            Rlgl.EnableDepthMask();
        }
        else
        {
            Rlgl.DisableDepthMask();
        }
    }

    /// <summary>As the drawing library expects it for its own shapes: the whole window, blended, without depth.</summary>
    public static void Restore()
    {
        Rlgl.DisableVertexArray();
        Rlgl.DisableVertexBuffer();
        Rlgl.DisableShader();
        Rlgl.DisableScissorTest();
        Rlgl.EnableDepthMask();
        Rlgl.DisableDepthTest();
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(CullBacks);
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, Screen.Width, Screen.Height);
    }

    // Alpha tells how much of a pixel is covered.
    private static void Blend(int color, int alpha)
    {
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendFactorsSeparate(color, OneMinusSourceAlpha, alpha, OneMinusSourceAlpha, Add, Add);
        Rlgl.SetBlendMode(BlendMode.CustomSeparate);
    }
}
