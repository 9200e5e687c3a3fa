using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>The background of a bar: it goes on under what the device covers at that edge of the screen.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class SafeAreaToHudBackgroundRect : FittedRect
{
    private const float MinWidth = 800;
    private const float MinHeight = 1422.22f;

    public enum WhichZone
    {
        TOP = 0,
        BOTTOM = 1,
    }

    [Authored] public WhichZone whichZone;

    /// <summary>Where nothing is covered.</summary>
    [Authored] public Vector2 originalSizeDelta;

    protected override void Fit()
    {
        var (screen, area) = (new Vector2(Screen.Width, Screen.Height), UIHelper.SafeArea());
        var units = MathF.Max(MinWidth / screen.X, MinHeight / screen.Y);
        var covered = (screen - area.Size) * units;
        var lift = (area.Center.Y - (screen.Y / 2)) * units;
        Rect.SizeDelta = new Vector2(covered.X, (covered.Y / 2) + originalSizeDelta.Y + (whichZone == WhichZone.TOP ? -lift : lift));
    }
}
