using Spirefold.Engine;

namespace Spirefold;

/// <summary>Stands at another side of the screen when that is upright.</summary>
public sealed class ShapedPlace : ScreenShaped
{
    [Authored] public Align Wide { get; set; }

    [Authored] public Align Upright { get; set; }

    [Authored] public float Margin { get; set; }

    protected override void Fit(bool isUpright)
    {
        var side = isUpright ? Upright : Wide;
        var point = side.Point();
        this.At(side, point.X == 0.5f ? 0 : Margin, point.Y == 0.5f ? 0 : Margin);
    }
}
