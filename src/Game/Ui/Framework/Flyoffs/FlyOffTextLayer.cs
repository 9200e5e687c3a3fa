using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Where such labels are put.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class FlyOffTextLayer : Component
{
    /// <param name="template">What the label is made of.</param>
    /// <param name="position">In the world.</param>
    /// <param name="text">What it says.</param>
    /// <param name="tint">Its colour.</param>
    /// <param name="useScaling">Grows and shrinks.</param>
    /// <param name="durationAtFullScale">Seconds to read it.</param>
    public FlyOffText? SpawnFlyOffText(FlyOffText template, Vector3 position, string text, Color tint, bool useScaling, float durationAtFullScale)
    {
        var label = GameHelper.AddChild(SceneObject, template);
        if (label != null)
        {
            label.Transform.Position = position;
            label.Show(text, tint, useScaling, durationAtFullScale);
        }

        return label;
    }
}
