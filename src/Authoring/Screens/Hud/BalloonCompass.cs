using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Hud;

/// <summary>A balloon at the edge of the screen, with an arrow to where the real one is.</summary>
internal static class BalloonCompass
{
    private const float Size = 112;

    public static void AddTo(CanvasRect hud)
    {
        var place = CanvasRect.New(nameof(BalloonCompass), hud).Over();
        place.SceneObject.Add<CanvasGroup>();
        var fade = place.SceneObject.Add<HUDTween>();
        (fade.id, fade.UseFade) = ("TopBar", true);

        var marker = CanvasRect.New("Marker", place).Sized(0, 0).At(Align.Center);
        var compass = marker.SceneObject.Add<BalloonCompassViewModel>();
        var face = CanvasRect.New("Face", marker).Sized(Size, Size).At(Align.Center);
        var pivot = CanvasRect.New("Arrow", face).Sized(0, 0).At(Align.Center);
        var arrow = CanvasRect.New("Tip", pivot).Sized(40, 40).At(Align.Center);
        (arrow.AnchoredPosition, arrow.LocalEulerAngles) = (new Vector2(Size * 0.47f, 0), new Vector3(0, 0, 45));
        var tip = arrow.SceneObject.Add<Box>();
        (tip.Color, tip.Radius, tip.TakesInput) = (Theme.CardColor, 8, false);
        CanvasRect.New("Plate", face).Over().Plate(Theme.CardColor, Size / 2).TakesInput = false;
        face.Picture(Pictures.All.First(static i => i.Name == "icon_task_COLLECT_FROM_BALLOONS"), 72).At(Align.Center);
        face.SceneObject.Add<HitArea>();
        face.SceneObject.Add<PressEffect>();
        face.Calls(nameof(BalloonCompassViewModel.OnClick)).ShownWhen(nameof(BalloonCompassViewModel.ShouldShowCompass));
        (compass.DistanceFromEdgeOfScreen, compass.ArrowPivot) = (300, pivot.SceneObject);
    }
}
