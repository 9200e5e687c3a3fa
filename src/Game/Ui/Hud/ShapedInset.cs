using Spirefold.Engine;

namespace Spirefold;

/// <summary>Covers the screen but for edges that others need: upright there is no room side by side.</summary>
public sealed class ShapedInset : ScreenShaped
{
    [Authored] public Edges Wide { get; set; }

    [Authored] public Edges Upright { get; set; }

    /// <summary>Screens that are no wider count as upright.</summary>
    [Authored] public float Narrow { get; set; }

    protected override void Fit(bool isUpright) => this.Over(isUpright || Canvas.ScreenSize.X <= Narrow ? Upright : Wide);
}
