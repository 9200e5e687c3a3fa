using System.Numerics;
using Spirefold.Engine;

namespace Game.Tests.Ui.Framework;

/// <summary>Takes part in every gesture, and notes what it is told.</summary>
internal class Listener : Component, IPointerDownHandler, IPointerUpHandler, IPointerClickHandler, IAntiClickHandler, IHoldHandler,
    IBeginDragHandler, IDragHandler, IEndDragHandler, ITiltPeekHandler, ITwistPinchHandler, IScrollHandler
{
    private readonly List<string> calls = [];

    /// <summary>Angle and distance of two fingers, and how much they changed since they came down.</summary>
    public Vector2 Twist { get; private set; }

    /// <summary>How far the middle between two fingers has moved.</summary>
    public Vector2 Tilt { get; private set; }

    public float Scrolled { get; private set; }

    public string Take()
    {
        var taken = string.Join(' ', calls);
        calls.Clear();
        return taken;
    }

    public void OnPointerDown(PointerEvent data) => calls.Add("down");

    public void OnPointerUp(PointerEvent data) => calls.Add("up");

    public void OnPointerClick(PointerEvent data) => calls.Add("click");

    public void OnAntiClick(PointerEvent data) => calls.Add("anti-click");

    public void OnBeginHold(PointerEvent data) => calls.Add("begin-hold");

    public void OnPointerHeld(PointerEvent data) => calls.Add("held");

    public void OnEndHold(PointerEvent data) => calls.Add("end-hold");

    public void OnBeginDrag(PointerEvent data) => calls.Add("begin-drag");

    public void OnDrag(PointerEvent data) => calls.Add("drag");

    public void OnEndDrag(PointerEvent data) => calls.Add("end-drag");

    public void OnBeginTiltPeek(PointerEvent data) => calls.Add("begin-tilt");

    public void OnTiltPeek(PointerEvent data) => Tilt = data.Position - data.PressPosition;

    public void OnEndTiltPeek(PointerEvent data) => calls.Add("end-tilt");

    public void OnTwistPinch(PointerEvent data) => Twist = data.Position - data.PressPosition;

    public void OnScroll(Vector2 position, float amount) => Scrolled += amount;
}
