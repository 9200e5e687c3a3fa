using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Pins;

/// <summary>What pins over the city begin with.</summary>
internal static class PinFaces
{
    // Far away they shrink a little, and stay readable.
    private const float FarScale = 0.8f;

    /// <summary>A pin with its view model on it. Returns its face, which is a row.</summary>
    public static CanvasRect New<T>()
        where T : ViewModelBase, new()
    {
        var root = NewRoot();
        root.SceneObject.Add<T>();
        return AddFace(root);
    }

    /// <summary>A pin that always shows the same.</summary>
    public static CanvasRect New() => AddFace(NewRoot());

    public static SceneObject RootOf(this CanvasRect face) => face.Parent!.SceneObject;

    private static CanvasRect NewRoot() => CanvasRect.New("Pin").Sized(0, 0);

    private static CanvasRect AddFace(CanvasRect root)
    {
        var pick = root.SceneObject.Add<GuitarPick>();
        (pick.MinZoomScale, pick.scaleCurve) = (FarScale, Curve.Ease(0, 0, 0.6f, 1));
        var face = root.PinFace();
        pick.Content = face.SceneObject;
        face.SceneObject.Add<TapForwarder>()._target = pick;
        face.SceneObject.Add<PressEffect>();
        return face;
    }
}
