using Spirefold.Engine;

namespace Spirefold;

/// <summary>The colour of the light around a box.</summary>
public sealed class UIGlowBinder : UIValueBinder
{
    protected override void Show(object value)
    {
        if (SceneObject.Get<Box>() is { } box && BoundColor.Of(value) is { } color)
        {
            box.ShadowColor = color;
        }
    }
}
