using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Hud;

/// <summary>Closes around the finger that holds a building, until that comes off the ground.</summary>
internal static class HoldRing
{
    private const float Size = 168;

    public static void AddTo(CanvasRect hud)
    {
        var ring = CanvasRect.New(nameof(HoldRing), hud).Sized(Size, Size).At(Align.Center);
        ring.SceneObject.Add<CanvasGroup>();
        ring.SceneObject.Add<UIPositionBinder>().BindProperty = nameof(UIRootViewModel.GetHoldPosition);
        var fade = ring.SceneObject.Add<UIAlphaBinder>();
        (fade.BindProperty, fade.DisableWhenTransparent) = (nameof(UIRootViewModel.GetHoldAlpha), true);
        ring.Dial(0, Size, Theme.CardColor).SceneObject.Add<UIFillBinder>().BindProperty = nameof(UIRootViewModel.GetHoldFill);
    }
}
