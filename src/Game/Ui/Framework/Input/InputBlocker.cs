using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Takes every gesture that reaches it, and does nothing with it.</summary>
public sealed class InputBlocker : Component, IPointerDownHandler, IPointerUpHandler, IPointerClickHandler,
    IBeginDragHandler, IDragHandler, IEndDragHandler, IScrollHandler
{
    public void OnPointerDown(PointerEvent data) { }

    public void OnPointerUp(PointerEvent data) { }

    public void OnPointerClick(PointerEvent data) { }

    public void OnBeginDrag(PointerEvent data) { }

    public void OnDrag(PointerEvent data) { }

    public void OnEndDrag(PointerEvent data) { }

    public void OnScroll(Vector2 position, float amount) { }
}
