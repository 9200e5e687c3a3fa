using Spirefold.Engine;

namespace Spirefold;

/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class UIWidthBinder : UIValueBinder
{
    protected override void Show(object value)
    {
        if (Transform is CanvasRect rect && value is float width)
        {
            rect.SizeDelta = rect.SizeDelta with { X = width };
            if (SceneObject.Get<LayoutSize>() is { } size)
            {
                (size.MinWidth, size.PreferredWidth) = (width, width);
            }
        }
    }
}
