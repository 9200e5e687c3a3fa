using System.Numerics;

namespace Spirefold.Engine;

// Components that implement these are called when a pointer meets their own object. All of one kind are called, in component order.

public interface IPointerDownHandler
{
    void OnPointerDown(PointerEvent data);
}

public interface IPointerUpHandler
{
    void OnPointerUp(PointerEvent data);
}

/// <summary>A press that ended near to where it began. It comes before the pointer-up.</summary>
public interface IPointerClickHandler
{
    void OnPointerClick(PointerEvent data);
}

public interface IBeginDragHandler
{
    void OnBeginDrag(PointerEvent data);
}

public interface IDragHandler
{
    void OnDrag(PointerEvent data);
}

public interface IEndDragHandler
{
    void OnEndDrag(PointerEvent data);
}

public interface IScrollHandler
{
    /// <summary>The amount is 100 for a notch of the wheel, positive away from the player. 0 asks to keep to the limits again.</summary>
    void OnScroll(Vector2 position, float amount);
}

/// <summary>Pages and lists that arrows, page keys, home and end move, while no text is edited.</summary>
public interface IKeyHandler
{
    /// <summary>False when the key means nothing to it.</summary>
    bool OnKey(Key key);
}

public interface ISelectHandler
{
    void OnSelect(BaseEvent data);
}

public interface IDeselectHandler
{
    void OnDeselect(BaseEvent data);
}

/// <summary>Called each frame while its object is the selected one; text fields read the keys then.</summary>
public interface IUpdateSelectedHandler
{
    void OnUpdateSelected(BaseEvent data);
}
