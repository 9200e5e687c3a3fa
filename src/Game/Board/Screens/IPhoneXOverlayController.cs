using Spirefold.Engine;

namespace Spirefold;

/// <summary>Shows what a phone covers of the screen, to try the interface out. Shift and the arrow keys turn the phone.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class IPhoneXOverlayController : Component
{
    private bool isUpsideDown;
    private bool isRight;

    [Authored] public SceneObject? Portrait { get; set; }
    [Authored] public SceneObject? PortraitUpsideDown { get; set; }
    [Authored] public SceneObject? LandscapeLeft { get; set; }
    [Authored] public SceneObject? LandscapeRight { get; set; }

    protected override void OnLateUpdate()
    {
        if (Input.IsHeld(Key.LeftShift))
        {
            isUpsideDown ^= Input.WentDown(Key.Up) || Input.WentDown(Key.Down);
            isRight ^= Input.WentDown(Key.Left) || Input.WentDown(Key.Right);
        }

        var isPortrait = Screen.IsPortrait;
        Show(Portrait, isPortrait && !isUpsideDown);
        Show(PortraitUpsideDown, isPortrait && isUpsideDown);
        Show(LandscapeLeft, !isPortrait && !isRight);
        Show(LandscapeRight, !isPortrait && isRight);
    }

    private static void Show(SceneObject? overlay, bool isShown)
    {
        if (overlay != null)
        {
            overlay.Active = isShown;
        }
    }
}
