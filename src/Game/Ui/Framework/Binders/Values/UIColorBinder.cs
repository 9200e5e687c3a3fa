/*
 * Tints a graphic with whatever host value BoundColor can read as a colour; other values leave it
 * as it is.
 */
using Spirefold.Engine;

namespace Spirefold;

public sealed class UIColorBinder : UIValueBinder
{
    [Authored] public Graphic? Target { get; set; }

    protected override void Show(object value)
    {
        Target ??= SceneObject.Get<Graphic>();
        if (Target != null && BoundColor.Of(value) is { } color)
        {
            Target.Color = color;
        }
    }
}
