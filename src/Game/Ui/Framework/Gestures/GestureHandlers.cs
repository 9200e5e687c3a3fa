using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

// Beside the engine's own pointer handlers, components implement these to take part in gestures.

/// <summary>A finger that rests on the object. It ends when the finger is lifted or strays too far.</summary>
public interface IHoldHandler
{
    void OnBeginHold(PointerEvent data);

    /// <summary>Each frame.</summary>
    void OnPointerHeld(PointerEvent data);

    void OnEndHold(PointerEvent data);
}

/// <summary>A press that turned out to be no click. It comes before the pointer-up.</summary>
public interface IAntiClickHandler
{
    void OnAntiClick(PointerEvent data);
}

/// <summary>Two fingers that move together, or the right mouse button. Positions are those of the middle between them; the delta runs from the new one to the old.</summary>
public interface ITiltPeekHandler
{
    void OnBeginTiltPeek(PointerEvent data);

    void OnTiltPeek(PointerEvent data);

    void OnEndTiltPeek(PointerEvent data);
}

/// <summary>Two fingers that turn or spread. The position is their angle in radians and their distance in pixels.</summary>
public interface ITwistPinchHandler
{
    void OnTwistPinch(PointerEvent data);
}

/// <summary>A view that held keys move.</summary>
public interface IMoveKeysHandler
{
    /// <summary>Each frame. The way is that on the screen, at most 1 long, and 0 while no such key is held.</summary>
    void OnMoveKeys(Vector2 way);
}

/// <summary>Marks a click handler that leaves drags and holds to the objects behind it.</summary>
public interface IAllowsDragInput;
