using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Pins;

/// <summary>What pins over the city begin with.</summary>
internal static class PinFaces
{
    // Far away they shrink a little, and stay readable.
    private const float FarScale = 0.62f;

    /// <summary>A pin with its view model on it. Returns its face, which is a row.</summary>
    public static CanvasRect New<T>()
        where T : ViewModelBase, new()
    {
        var root = NewRoot();
        root.SceneObject.Add<T>();
        return AddOnlyFace(root);
    }

    /// <summary>A pin that always shows the same.</summary>
    public static CanvasRect New() => AddOnlyFace(NewRoot());

    public static SceneObject RootOf(this CanvasRect face) => face.SceneObject.GetAbove<GuitarPick>()!.SceneObject;

    /// <summary>A pin with two faces. One shows while the state holds, the other at any other time.</summary>
    public static (CanvasRect While, CanvasRect Otherwise) NewPair<T>(string state)
        where T : ViewModelBase, new()
    {
        var root = NewRoot();
        root.SceneObject.Add<T>();
        var pick = AddPick(root);
        var faces = CanvasRect.New("Faces", root).Sized(0, 0);
        pick.Content = faces.SceneObject;
        return (AddFace(faces, pick).ShownWhen(state), AddFace(faces, pick).ShownWhen(state, false));
    }

    /// <summary>Green, for what can be taken now. Words and signs on it are white.</summary>
    public static CanvasRect Calling(this CanvasRect face) => face.InColor(Theme.GoodPlate);

    /// <summary>Dark, for what the player can only read. Words and signs on it are white.</summary>
    public static CanvasRect Telling(this CanvasRect face) => face.InColor(Theme.Ink.WithAlpha(0.8f));

    /// <summary>White within a line: green around what a tap brings in, red around trouble, gold around a new level.</summary>
    public static CanvasRect Rimmed(this CanvasRect face, Color color)
    {
        var plate = face.SceneObject.Get<Box>()!;
        (plate.LineWidth, plate.LineColor) = (5, color);
        return face;
    }

    private static CanvasRect InColor(this CanvasRect face, Color color)
    {
        foreach (var plate in face.SceneObject.GetAllBelow<Box>(includeInactive: true))
        {
            plate.Color = color;
        }

        return face;
    }

    private static CanvasRect NewRoot() => CanvasRect.New("Pin").Sized(0, 0);

    private static CanvasRect AddOnlyFace(CanvasRect root)
    {
        var pick = AddPick(root);
        var face = AddFace(root, pick);
        pick.Content = face.SceneObject;
        return face;
    }

    private static GuitarPick AddPick(CanvasRect root)
    {
        var pick = root.SceneObject.Add<GuitarPick>();
        (pick.MinZoomScale, pick.scaleCurve) = (FarScale, Curve.Ease(0, 0, 0.6f, 1));
        return pick;
    }

    private static CanvasRect AddFace(CanvasRect parent, GuitarPick pick)
    {
        var face = parent.PinFace();
        face.SceneObject.Add<TapForwarder>()._target = pick;
        face.SceneObject.Add<PressEffect>();
        return face;
    }
}
