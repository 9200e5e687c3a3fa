/*
 * Moves a canvas object to a Vector2 of the host, taken as its anchored position.
 */
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

public sealed class UIPositionBinder : UIValueBinder
{
    protected override void Show(object value)
    {
        if (Transform is CanvasRect rect && value is Vector2 position)
        {
            rect.AnchoredPosition = position;
        }
    }
}
