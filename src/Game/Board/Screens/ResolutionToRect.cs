using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Makes its rectangle as large as the screen.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class ResolutionToRect : FittedRect
{
    public enum Mode
    {
        /// <summary>The whole screen, in canvas units.</summary>
        MatchMinSize = 0,

        /// <summary>Half-way between the whole screen and the part that nothing covers.</summary>
        MatchMinSizeSafeArea = 1,

        /// <summary>The screen in its own pixels.</summary>
        MatchResolutionExactly = 2,
    }

    [Authored] public Mode SizeMode { get; set; }

    protected override void Fit()
    {
        var (screen, area, units) = (new Vector2(Screen.Width, Screen.Height), UIHelper.SafeArea(), Canvas.UnitsPerPixel);
        switch (SizeMode)
        {
            case Mode.MatchMinSize:
                Rect.SizeDelta = screen * units;
                break;
            case Mode.MatchMinSizeSafeArea:
                Rect.SizeDelta = Vector2.Lerp(screen, area.Size, 0.5f) * units;
                Rect.AnchoredPosition = new Vector2(0, (area.Center.Y - (screen.Y / 2)) * units / 2);
                break;
            case Mode.MatchResolutionExactly:
                Rect.SizeDelta = screen;
                break;
        }
    }
}
