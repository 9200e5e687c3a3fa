using Spirefold.Engine;

namespace Spirefold;

/// <summary>Leaves a part out while the screen is upright, or while it is wide.</summary>
public sealed class ShapedPart : ScreenShaped
{
    [Authored] public SceneObject? Part { get; set; }

    /// <summary>There is room for it upright alone.</summary>
    [Authored] public bool IsForUpright { get; set; }

    protected override void Fit(bool isUpright) => Part?.Active = isUpright == IsForUpright;
}
