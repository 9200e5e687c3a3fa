using Spirefold.Engine;

namespace Spirefold;

/// <remarks>Offered to templates: the game's own don't have it.</remarks>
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
