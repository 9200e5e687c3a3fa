using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Social;

/// <summary>People on screens.</summary>
internal static class Figures
{
    /// <summary>From the feet to the hair, where a tile measures 1.</summary>
    private const float Height = 0.22f;

    /// <summary>Somebody from head to foot, by the member that yields the figure. The feet are where the rectangle is.</summary>
    /// <param name="height">In canvas units.</param>
    /// <param name="yaw">Towards the player at 180 degrees.</param>
    public static UIFigureBinder ShowsFigure(this CanvasRect feet, string member, float height, float yaw = 180)
    {
        var tilt = new SceneObject("Tilt", feet.SceneObject);
        (tilt.Transform.LocalEulerAngles, tilt.Transform.LocalScale) = (new Vector3(-12, 0, 0), new Vector3(height / Height));
        var stand = new SceneObject("Stand", tilt);
        stand.Transform.LocalEulerAngles = new Vector3(0, yaw, 0);
        var binder = feet.SceneObject.Add<UIFigureBinder>();
        (binder.FigureProperty, binder.Stand) = (feet.Require(member), stand);
        return binder;
    }

    /// <summary>Head and shoulders of the player whom a row is about.</summary>
    public static CanvasRect Face(this CanvasRect parent, float size)
    {
        var frame = CanvasRect.New("Face", parent).Sized(size, size);
        frame.Fill(Color.Rgb(0xCFE6F4), size * 0.28f);
        var window = CanvasRect.New("Window", frame).Over();
        window.SceneObject.Add<ClipArea>().Radius = size * 0.28f;
        CanvasRect.New("Feet", window).Sized(0, 0).At(Align.Center, 0, size * -1.1f).ShowsFigure(nameof(ChatMessageViewModel.Face), size * 1.9f, 168);
        return frame;
    }

    /// <summary>A player's name as it was written: no tag in it counts. The player's own row says "You".</summary>
    public static CanvasRect PlayerName(this CanvasRect parent, TextLook look, Align align = Align.Left)
    {
        var place = parent.Group("Name").AsRow(0, default, align);
        var name = place.Line("", look, align).Shows(nameof(ChatMessageViewModel.Name));
        (name.HasTags, name.MinFontSize) = (false, Theme.Note.Size);
        name.ShownWhen(nameof(ChatMessageViewModel.IsSelf), false);
        place.Line("", look, align).Says("You").ShownWhen(nameof(ChatMessageViewModel.IsSelf));
        return place;
    }
}
