using Spirefold.Engine;

namespace Spirefold;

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
