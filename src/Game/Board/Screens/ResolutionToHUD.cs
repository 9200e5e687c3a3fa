using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Covers what the bars at the edges of the screen leave free.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class ResolutionToHUD : FittedRect
{
    private UISafeArea? safeAreaBounds;

    [Authored] public UISafeArea.Mode Mode { get; set; }

    protected override void OnUpdate()
    {
        // The HUD comes after the board.
        safeAreaBounds ??= UIContext.Instance.HUDRoot?.GetBelow<UISafeArea>(includeInactive: true);
        if (safeAreaBounds is not null)
        {
            base.OnUpdate();
        }
    }

    protected override void Fit()
    {
        (Rect.AnchorMin, Rect.AnchorMax) = (new Vector2(0.5f), new Vector2(0.5f));
        (Rect.SizeDelta, Rect.AnchoredPosition) = safeAreaBounds!.GetSafeArea(Mode);
    }
}
