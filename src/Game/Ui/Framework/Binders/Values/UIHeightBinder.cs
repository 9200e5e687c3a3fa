using Spirefold.Engine;

namespace Spirefold;

public sealed class UIHeightBinder : UIValueBinder
{
    protected override void Show(object value)
    {
        if (Transform is CanvasRect rect && value is float height)
        {
            rect.SizeDelta = rect.SizeDelta with { Y = height };
        }
    }
}
