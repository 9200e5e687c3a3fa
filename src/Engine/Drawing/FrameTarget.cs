using System.Numerics;
using Raylib_cs;

namespace Spirefold.Engine;

/// <summary>
/// Where a frame is drawn before it reaches the window. Cards smooth edges in the window itself, so they need this only while the
/// 3D view has fewer pixels than the window. Without a card that takes too long: the frame is then smoothed as a finished picture.
/// </summary>
internal static class FrameTarget
{
    private static RenderTexture? whole;
    private static RenderTexture? view;
    private static ShaderProgram? finish;
    private static bool isViewOpen;

    /// <summary>Where cameras without a texture of their own draw; null is the window.</summary>
    public static RenderTexture? Whole => GraphicsCard.Current.IsSoftware ? Require(ref whole, Screen.Width, Screen.Height) : null;

    /// <summary>The same for a camera of the 3D view.</summary>
    public static RenderTexture? View => isViewOpen ? view : Whole;

    public static void Begin()
    {
        Clear(Whole);
        isViewOpen = Screen.ViewScale < 1;
        if (isViewOpen)
        {
            Require(ref view, (int)MathF.Ceiling(Screen.Width * Screen.ViewScale), (int)MathF.Ceiling(Screen.Height * Screen.ViewScale));
            Clear(view);
        }
    }

    /// <summary>Brings the 3D view to the size of the window; what comes then is drawn over it.</summary>
    public static void EndView()
    {
        if (isViewOpen)
        {
            isViewOpen = false;
            Show(view!, Whole);
        }
    }

    public static void End()
    {
        EndView();
        if (Whole is { } picture)
        {
            Show(picture, null);
        }
    }

    // What no camera wipes must not stay from the frame before.
    private static void Clear(RenderTexture? target)
    {
        GraphicsState.SetTarget(target, new Rect(0, 0, target?.Width ?? Screen.Width, target?.Height ?? Screen.Height));
        GraphicsState.Clear(new Color32(79, 193, 217));
    }

    private static RenderTexture Require(ref RenderTexture? target, int width, int height)
    {
        if (target is null || target.Width != width || target.Height != height)
        {
            target?.Destroy();
            target = new RenderTexture(width, height, "Frame");
        }

        return target;
    }

    private static void Show(RenderTexture picture, RenderTexture? on)
    {
        GraphicsState.SetTarget(on, new Rect(0, 0, Screen.Width, Screen.Height));
        Rlgl.DisableDepthTest();
        Rlgl.DisableColorBlend();
        Rlgl.DisableBackfaceCulling();
        if (finish is not { IsUsable: true })
        {
            finish = new ShaderProgram("finish", "");
        }

        finish.Use();
        finish.Set("picture", 0, picture.Handle);
        finish.Set("texels", new Vector4(1f / picture.Width, 1f / picture.Height, 1f / Screen.Width, 1f / Screen.Height));
        Rlgl.LoadDrawQuad();
    }
}
