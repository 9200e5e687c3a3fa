using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Store;

/// <summary>Models that are no buildings, on a screen.</summary>
internal static class ModelPictures
{
    /// <summary>A crate, or whatever else the store sells, by the member that yields its id. Where the rectangle is, it stands; its width is two thirds of a unit.</summary>
    /// <param name="openMember">Says whether its lid is open.</param>
    /// <param name="cardsMember">Counts the cards that look out of it.</param>
    public static CanvasRect ShowsCrate(this CanvasRect place, string member, float unit, string openMember = "", string cardsMember = "")
    {
        var binder = place.SceneObject.Add<UICrateBinder>();
        binder.Stand = Stand(place, unit, 26, -24).SceneObject;
        (binder.PackProperty, binder.OpenProperty, binder.CardsProperty) = (place.Require(member), place.Require(openMember), place.Require(cardsMember));
        return place;
    }

    /// <summary>A building of the game from its street side, its foot near the lower edge of the rectangle.</summary>
    public static CanvasRect ShowsFront(this CanvasRect place, string member, float foot = 0.2f)
    {
        var stand = Stand(place, 1, 215, -26);
        stand.Parent!.LocalPosition = new Vector3((0.5f - place.Pivot.X) * place.Width, (foot - place.Pivot.Y) * place.Height, 0);
        place.ShowsBuilding(member);
        var binder = place.SceneObject.Get<UIBuildingBinder>()!;
        (binder.Parent, binder.LocalPosition, binder.LocalEulerAngles) = (stand.SceneObject, Vector3.Zero, Vector3.Zero);
        binder.RectBehavior = new(ScaleToRect: true, CenterOnRect: false);
        return place;
    }

    /// <summary>Light from behind what matters.</summary>
    public static Box Rays(this CanvasRect place, float size, Color color)
    {
        var box = CanvasRect.New("Rays", place).Sized(size, size).At(Align.Center).Fill(color);
        box.SceneObject.Add<RaysOfLight>();
        return box;
    }

    /// <summary>Leans towards the player.</summary>
    private static Transform Stand(CanvasRect place, float unit, float yaw, float tilt)
    {
        var leaning = new SceneObject("Tilt", place.SceneObject);
        (leaning.Transform.LocalEulerAngles, leaning.Transform.LocalScale) = (new Vector3(tilt, 0, 0), new Vector3(unit));
        var stand = new SceneObject("Model", leaning);
        stand.Transform.LocalEulerAngles = new Vector3(0, yaw, 0);
        return stand.Transform;
    }
}
