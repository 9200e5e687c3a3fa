using Spirefold.Engine;

namespace Spirefold;

/// <summary>Leaves a part out while the screen is upright.</summary>
public sealed class ShapedPart : ScreenShaped
{
    [Authored] public SceneObject? Part { get; set; }

    protected override void Fit(bool isUpright) => Part?.Active = !isUpright;
}
