using System.Numerics;

namespace Spirefold.Engine;

/// <summary>
/// The root of an interface. With a camera it fills that camera's view: its size is the window's, scaled so that 2528.39 x 1422.22 units
/// fit (upright: 1422.22 x 2528.39; less in a very small window), its centre is the origin of the world, and texts are as sharp as the screen.
/// An overlay of that camera can draw some layers on top of all others. Without a camera it is a thing in the world, drawn by each camera that sees its layer.
/// </summary>
[NeedsRect]
public sealed class Canvas : Component
{
    private const float LongSide = 2528.389892578125f;
    private const float ShortSide = 1422.219970703125f;

    // In a small window the smallest texts stay at 11 pixels, and there is less room instead.
    private const float MostUnitsPerPixel = 28 / 11f;

    private static readonly List<Canvas> Live = [];

    private readonly CanvasContent content;

    public Canvas() => content = new CanvasContent(this);

    /// <summary>Canvas units in one pixel of the window.</summary>
    public static float UnitsPerPixel
    {
        get
        {
            var (width, height) = Screen.Width > Screen.Height ? (LongSide, ShortSide) : (ShortSide, LongSide);
            return Math.Min(Math.Max(width / Screen.Width, height / Screen.Height), MostUnitsPerPixel);
        }
    }

    /// <summary>Of the whole window, in canvas units.</summary>
    public static Vector2 ScreenSize => new Vector2(Screen.Width, Screen.Height) * UnitsPerPixel;

    /// <summary>All that are enabled, from back to front.</summary>
    public static IReadOnlyList<Canvas> All => Live;

    public CanvasRect Rect => (CanvasRect)Transform;

    [Authored]
    public Camera? Camera
    {
        get;
        set
        {
            field = value;
            FitScreen();
        }
    }

    /// <summary>Canvases with a higher order are in front.</summary>
    [Authored]
    public int Order
    {
        get;
        set
        {
            field = value;
            if (Live.Remove(this))
            {
                Enlist();
            }
        }
    }

    /// <summary>The camera that it is seen by; the first of them where it stands in the scene.</summary>
    internal Camera? Viewer => Camera != null ? Camera : Engine.Camera.All.FirstOrDefault(c => c.Sees(SceneObject.Layer));

    internal CanvasContent Content => content;

    internal CanvasBuffer Buffer { get; } = new();

    /// <summary>A canvas over the whole window, on a layer and with a camera of its own.</summary>
    public static Canvas Create(string name = "Canvas", int layer = 5)
    {
        var camera = new SceneObject(name + "Camera").Add<Camera>();
        camera.Transform.Position = new Vector3(0, 0, -1000);
        camera.FarPlane = 2000;
        camera.ClearMode = ClearMode.Depth;
        camera.CullingMask = 1 << layer;
        camera.Order = 100;

        var rect = CanvasRect.New(name);
        rect.SceneObject.Layer = layer;
        var canvas = rect.SceneObject.Add<Canvas>();
        canvas.Camera = camera;
        return canvas;
    }

    /// <summary>Whether the camera shows an interface, and not the world.</summary>
    internal static bool IsInterface(Camera camera)
    {
        foreach (var canvas in Live)
        {
            if (canvas.Camera != null && canvas.IsShownBy(camera))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Arranges all rectangles at once, instead of at the end of the frame.</summary>
    public static void SettleLayout() => CanvasLayout.Settle();

    /// <summary>Whether a camera draws what it sees of this canvas. An interface is flat: cameras with a perspective pass it over.</summary>
    internal bool IsShownBy(Camera camera) => Camera == null || Camera == camera || camera.IsOrthographic;

    /// <summary>What has no layer of its own is seen with the canvas, so that templates need not know where they will be shown.</summary>
    internal int LayerOf(SceneObject part) => part.Layer == 0 ? SceneObject.Layer : part.Layer;

    /// <summary>Adds the graphics that a ray of the camera meets, front to back.</summary>
    internal void Meet(Camera camera, Ray ray, List<PointerHit> hits)
    {
        var graphics = content.Graphics;
        for (var i = graphics.Count - 1; i >= 0; i--)
        {
            var graphic = graphics[i];
            if (!graphic.TakesInput || !graphic.Place.TakesInput || graphic.IsDestroyed || !camera.Sees(LayerOf(graphic.SceneObject))
                || !graphic.Rect.TryToLocal(ray, out var local) || !graphic.IsHit(local))
            {
                continue;
            }

            var point = graphic.Rect.ToWorld(new Vector3(local, 0));
            if (graphic.Place.Clip is not { } clip || clip.WorldRect.Contains(new Vector2(point.X, point.Y)))
            {
                HitScan.Add(hits, new PointerHit(graphic.SceneObject, camera, point, Vector3.Distance(ray.Origin, point)));
            }
        }
    }

    /// <summary>Brings layouts, fades and drawings up to date, before the frame is drawn.</summary>
    internal static void SettleAll()
    {
        TintFade.Advance();
        CanvasLayout.Settle();
        Live.ForEach(static c => c.FitOverlays());
    }

    /// <summary>The order of the hierarchy, the alpha of groups or what is cut off has changed.</summary>
    internal void NoteTree() => content.NoteTree();

    internal void NoteMesh(Graphic graphic) => content.NoteStale(graphic);

    internal void NoteMoved(Graphic graphic) => content.NoteStale(graphic);

    protected override void OnEnable()
    {
        Rect.OwnCanvas = this;
        Screen.Resized += FitScreen;
        SceneObject.LayerChanged += NoteTree;
        Enlist();
        FitScreen();
        NoteTree();
    }

    protected override void OnDisable()
    {
        Rect.OwnCanvas = null;
        Screen.Resized -= FitScreen;
        SceneObject.LayerChanged -= NoteTree;
        Live.Remove(this);
        Buffer.Release();
    }

    private void Enlist()
    {
        var index = Live.FindIndex(c => c.Order > Order);
        Live.Insert(index < 0 ? Live.Count : index, this);
    }

    private static void Fit(Camera camera) => (camera.IsOrthographic, camera.OrthographicSize) = (true, ScreenSize.Y / 2);

    private void FitOverlays()
    {
        for (var i = 0; Camera != null && i < Camera.Overlays.Count; i++)
        {
            Fit(Camera.Overlays[i]);
        }
    }

    private void FitScreen()
    {
        if (Camera == null || !IsActiveAndEnabled)
        {
            return;
        }

        Rect.AnchorMin = Rect.AnchorMax = Rect.Pivot = new Vector2(0.5f);
        Rect.SizeDelta = ScreenSize;
        Rect.Position = Vector3.Zero;
        Fit(Camera);
    }
}
