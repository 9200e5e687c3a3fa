using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Small things that screens need: records of their templates, facts of the screen, and places on canvases.</summary>
public static class UIHelper
{
    public const float ASPECT_RATIO_3x4 = 0.75f;

    private const float SameRatio = 1e-6f;
    private const float TabletInches = 7;
    private const float DefaultDensity = 96;

    private static readonly PerHost<Resolution?> nativeResolution = new(static () => null);
    private static readonly PerHost<float?> overrideScreenRatio = new(static () => null);

    /// <summary>Scales the resolution that <see cref="SetOptimalResolutionForLocale"/> asks for.</summary>
    public static float? OverrideScreenRatio
    {
        get => overrideScreenRatio.Value;
        set => overrideScreenRatio.Value = value;
    }

    /// <summary>The window's own. A resolution that the game sets scales only the city's view.</summary>
    public static Resolution NativeResolution
    {
        get => nativeResolution.Value ?? Resolution.Current;
        set => nativeResolution.Value = value;
    }

    /// <summary>By the shape of the city's view, or by a diagonal of more than seven inches.</summary>
    public static bool IsTablet
    {
        get
        {
            var aspect = Camera.Main?.Aspect ?? 0;
            var density = Screen.Density > 0 ? Screen.Density : DefaultDensity;
            return aspect >= ASPECT_RATIO_3x4 * (1 - SameRatio) || NativeResolution.Diagonal / density > TabletInches;
        }
    }

    /// <summary>The record that names the template of a dialog, marker, pin or tooltip.</summary>
    public static ProtoPrefab? GetDialogData(string id) => ModelRoot.Instance.ProtoDB?.GetDataByTypeAndId<ProtoPrefab>(id);

    /// <summary>Every language gets the same. Returns the scale.</summary>
    public static float SetOptimalResolutionForLocale(string locale)
    {
        var scale = OverrideScreenRatio ?? 1;
        Screen.SetResolution((int)(NativeResolution.Width * scale), (int)(NativeResolution.Height * scale));
        ScreenUtil.RaiseScreenResolutionChanged();
        return scale;
    }

    /// <summary>Whether all of it is written with the first 256 characters.</summary>
    public static bool IsLatin(string val) => !val.AsSpan().ContainsAnyExceptInRange('\0', '\u00FF');

    public static SceneObject? FindInChildren(SceneObject go, string name) => GameHelper.FindInChildren(go, name);

    public static void RemoveAllChildren(SceneObject go) => GameHelper.RemoveAllChildren(go);

    public static void DestroyAllChildrenOf(Transform parent)
    {
        for (var i = parent.Children.Count - 1; i >= 0; i--)
        {
            parent.Children[i].SceneObject.Destroy();
        }
    }

    /// <summary>What draws the canvas that an object lies on.</summary>
    public static Camera? FindUICamera(SceneObject go)
    {
        Canvas? root = null;
        for (var at = go.Transform; at is not null; at = at.Parent)
        {
            root = at.SceneObject.Get<Canvas>() ?? root;
        }

        return root?.Camera;
    }

    /// <summary>In pixels of the screen.</summary>
    public static Rect RectTransformToScreenSpace(CanvasRect rect, Camera uiCamera) => Span(rect, uiCamera.WorldToScreen);

    /// <summary>In another rectangle's own space.</summary>
    public static Rect RectTransformToCanvasSpace(CanvasRect rect, CanvasRect canvasRect) => Span(rect, canvasRect.ToLocal);

    /// <summary>Gives a rectangle the size of another, and its place on its own canvas.</summary>
    public static void MatchRectTransform(CanvasRect destRect, CanvasRect destCanvas, CanvasRect sourceRect)
    {
        destRect.SizeDelta = sourceRect.SizeDelta;
        destRect.AnchoredPosition = RectTransformToCanvasSpace(sourceRect, destCanvas).Center;
    }

    public static Vector2 ScreenPointToLocalPoint(CanvasRect rect, Camera uiCamera, float x, float y) =>
        ScreenPointToLocalPoint(rect, uiCamera, new Vector2(x, y));

    /// <summary>In the space of the rectangle's parent.</summary>
    public static Vector2 ScreenPointToLocalPoint(CanvasRect rect, Camera uiCamera, Vector2 point) =>
        rect.Parent is CanvasRect parent && parent.TryToLocal(point, uiCamera, out var local) ? local : Vector2.Zero;

    public static bool HasUnsafeSpace() => SafeArea().Size != new Vector2(Screen.Width, Screen.Height);

    public static Rect SafeArea() => Screen.SafeArea;

    private static Rect Span(CanvasRect rect, Func<Vector3, Vector3> convert)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        rect.GetWorldCorners(corners);
        var (low, high) = (convert(corners[0]), convert(corners[2]));
        return Rect.FromCorners(new Vector2(low.X, low.Y), new Vector2(high.X, high.Y));
    }
}
