using Spirefold.Engine;

namespace Spirefold;

/// <summary>Hangs the store below the counters, which take more room upright. The seller stands in it where there is room.</summary>
public sealed class StallShape : ScreenShaped
{
    [Authored] public SceneObject? Seller { get; set; }

    /// <summary>Of a screen with room for the seller.</summary>
    [Authored] public float WidthWithSeller { get; set; }

    [Authored] public float WideTop { get; set; }

    [Authored] public float UprightTop { get; set; }

    protected override void Fit(bool isUpright)
    {
        Seller?.Active = !isUpright && Canvas.ScreenSize.X >= WidthWithSeller;
        this.At(Align.Top, 0, isUpright ? UprightTop : WideTop);
    }
}
