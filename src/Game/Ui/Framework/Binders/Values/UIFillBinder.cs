/*
 * Copies a float of the host to the image's fill amount as it is; an int or double is ignored, not
 * converted.
 */
using Spirefold.Engine;

namespace Spirefold;

/// <summary>How much of an image is filled.</summary>
public sealed class UIFillBinder : UIValueBinder
{
    [Authored] public Image? Target { get; set; }

    protected override void Show(object value)
    {
        Target ??= SceneObject.Get<Image>();
        if (Target != null && value is float amount)
        {
            Target.FillAmount = amount;
        }
    }
}
