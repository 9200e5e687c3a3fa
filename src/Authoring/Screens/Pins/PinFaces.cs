using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Pins;

/// <summary>What pins over the city begin with.</summary>
internal static class PinFaces
{
    // Far away they shrink a little, and stay readable.
    private const float FarScale = 0.62f;

    /// <summary>A pin with its view model on it. Returns its face, which is a row.</summary>
    public static CanvasRect New<T>(PinKind kind = PinKind.Bubble)
        where T : ViewModelBase, new()
    {
        var face = New(kind);
        face.RootOf().Add<T>();
        return face;
    }

    /// <summary>A pin that always shows the same.</summary>
    public static CanvasRect New(PinKind kind = PinKind.Bubble)
    {
        var pick = NewPick(kind);
        var face = AddFace((CanvasRect)pick.Transform, pick);
        pick.Content = face.SceneObject;
        return face;
    }

    public static SceneObject RootOf(this CanvasRect face) => face.SceneObject.GetAbove<GuitarPick>()!.SceneObject;

    /// <summary>A pin with two faces. One shows while the state holds, the other at any other time.</summary>
    public static (CanvasRect While, CanvasRect Otherwise) NewPair<T>(string state)
        where T : ViewModelBase, new()
    {
        var pick = NewPick(PinKind.Bubble);
        pick.SceneObject.Add<T>();
        var faces = CanvasRect.New("Faces", (CanvasRect)pick.Transform).Sized(0, 0);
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

    private static GuitarPick NewPick(PinKind kind)
    {
        var pick = CanvasRect.New("Pin").Sized(0, 0).SceneObject.Add<GuitarPick>();
        (pick.Kind, pick.MinZoomScale, pick.scaleCurve) = (kind, FarScale, Curve.Ease(0, 0, 0.6f, 1));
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
