using Spirefold.Engine;

namespace Spirefold;

/// <summary>Hands its taps to another component. What lies behind can still be dragged by it.</summary>
public sealed class TapForwarder : Component, IPointerClickHandler, IAllowsDragInput
{
    [Authored] public Component? _target;

    public void OnPointerClick(PointerEvent data)
    {
        if (_target != null)
        {
            (_target as IPointerClickHandler)?.OnPointerClick(data);
        }
    }
}
