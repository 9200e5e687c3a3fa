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
    private static readonly List<Rect> Rough = [];
    private static RenderTexture? smoothView;
    private static ShaderProgram? finish;
    private static ShaderProgram? copy;
    private static bool isDirect;
    private static bool isViewOpen;
    private static bool isViewSmooth;

    /// <summary>Where cameras without a texture of their own draw; null is the window.</summary>
    public static RenderTexture? Whole => GraphicsCard.Current.IsSoftware && !isDirect ? Require(ref whole, Screen.Width, Screen.Height) : null;

    /// <summary>The same for a camera of the 3D view.</summary>
    public static RenderTexture? View => isViewOpen ? view : Whole;

    /// <param name="hasView">False when only canvases show: their edges are smooth already, apart from models. A loading screen has none.</param>
    public static void Begin(bool hasView)
    {
        isDirect = !hasView && Screen.IsHurried;
        Clear(Whole);
        (isViewOpen, isViewSmooth) = (hasView && Screen.ViewScale < 1, !hasView);
        Rough.Clear();
        if (isViewOpen)
        {
            Require(ref view, (int)MathF.Ceiling(Screen.Width * Screen.ViewScale), (int)MathF.Ceiling(Screen.Height * Screen.ViewScale));
            Clear(view);
        }
    }

    /// <summary>Makes ready what the first frame of the 3D view needs, by way of one pixel.</summary>
    public static void Rehearse()
    {
        isDirect = false;
        if (Whole is { } picture)
        {
            var corner = new Rect(0, 0, 1, 1);
            Smooth(picture, null, corner);
            Show(picture, null, Use(ref copy, "PLAIN"), corner);
        }
    }

    /// <summary>Brings the 3D view to the size of the window; what comes then is drawn over it.</summary>
    public static void EndView()
    {
        if (!isViewOpen)
        {
            return;
        }

        isViewOpen = false;
        if (Whole is { } picture)
        {
            // Smoothing is dear without a card: it is done while the view is small, and later only where something rough is drawn over it.
            isViewSmooth = true;
            Smooth(view!, Require(ref smoothView, view!.Width, view.Height));
            Show(smoothView!, picture, Use(ref copy, "PLAIN"));
        }
        else
        {
            Smooth(view!, null);
        }
    }

    /// <summary>Models were drawn there after the 3D view, and have edges to be smoothed.</summary>
    public static void NoteRough(Rect pixels)
    {
        // What overlaps is smoothed once.
        for (var i = Rough.Count - 1; i >= 0; i--)
        {
            if (Rough[i].Overlaps(pixels))
            {
                pixels = pixels.Including(Rough[i]);
                Rough.RemoveAt(i);
            }
        }

        Rough.Add(pixels);
    }

    public static void End()
    {
        EndView();
        if (Whole is not { } picture)
        {
            return;
        }

        if (!isViewSmooth)
        {
            Smooth(picture, null);
            return;
        }

        Show(picture, null, Use(ref copy, "PLAIN"));
        foreach (var area in Rough)
        {
            Smooth(picture, null, area);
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

    private static void Smooth(RenderTexture picture, RenderTexture? on, Rect? area = null) => Show(picture, on, Use(ref finish, ""), area);

    private static ShaderProgram Use(ref ShaderProgram? program, string defines) =>
        program is { IsUsable: true } ? program : program = new ShaderProgram("finish", defines);

    private static void Show(RenderTexture picture, RenderTexture? on, ShaderProgram program, Rect? area = null)
    {
        var (width, height) = on is null ? (Screen.Width, Screen.Height) : (on.Width, on.Height);
        var whole = new Rect(0, 0, width, height);
        GraphicsState.SetTarget(on, whole);
        GraphicsState.Cut(whole, area ?? whole);
        Rlgl.DisableDepthTest();
        Rlgl.DisableColorBlend();
        Rlgl.DisableBackfaceCulling();
        program.Use();
        program.Set("picture", 0, picture.Handle);
        program.Set("texels", new Vector4(1f / picture.Width, 1f / picture.Height, 1f / width, 1f / height));
        Rlgl.LoadDrawQuad();
    }
}
