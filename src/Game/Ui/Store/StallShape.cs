using Spirefold.Engine;

namespace Spirefold;

/// <summary>Hangs the store below the counters, which take more room upright. The seller stands in it where there is room.</summary>
public sealed class StallShape : ScreenShaped
{
    [Authored] public SceneObject? Seller { get; set; }

    /// <summary>What stands beside the seller otherwise.</summary>
    [Authored] public SceneObject? Legend { get; set; }

    /// <summary>Of a screen with room for the seller.</summary>
    [Authored] public float WidthWithSeller { get; set; }

    [Authored] public float WideTop { get; set; }

    [Authored] public float UprightTop { get; set; }

    protected override void Fit(bool isUpright)
    {
        var hasSeller = !isUpright && Canvas.ScreenSize.X >= WidthWithSeller;
        Seller?.Active = hasSeller;
        Legend?.Active = !hasSeller;
        this.At(Align.Top, 0, isUpright ? UprightTop : WideTop);
    }
}
