using System.Numerics;

namespace Spirefold.Engine;

/// <summary>
/// The simple way from fingers to handlers. The frontmost object with a handler takes the press; the frontmost with a drag handler
/// up to there, or above it in the hierarchy, takes the drag once the finger has moved. Then the press is no click any more.
/// </summary>
internal sealed class PointerRouter
{
    private const float DragDistance = 10;
    private const float ClickDistance = 32;

    // Handlers count the wheel in hundredths of a notch.
    private const float WheelScale = 100;

    private readonly Dictionary<int, Gesture> gestures = [];
    private readonly List<PointerHit> hits = [];

    public void Process()
    {
        foreach (var touch in Input.Touches)
        {
            switch (touch.Phase)
            {
                case TouchPhase.Began:
                    Begin(touch);
                    break;
                case TouchPhase.Held:
                    Move(touch);
                    break;
                default:
                    Move(touch);
                    End(touch.Finger);
                    break;
            }
        }

        if (Input.Wheel != 0)
        {
            Scroll();
        }

        EventSystem.UpdateSelected();
    }

    public void Restart() => gestures.Clear();

    private void Begin(Touch touch)
    {
        var gesture = new Gesture(new PointerEvent(touch.Finger));
        gesture.Event.StartAt(touch.Position);
        gestures[touch.Finger] = gesture;
        EventSystem.HitTest(touch.Position, hits);
        foreach (var hit in hits)
        {
            var target = hit.SceneObject!;
            gesture.Dragged ??= target.Get<IDragHandler>() is null ? null : target;
            if (target.Get<IPointerClickHandler>() is not null || target.Get<IPointerDownHandler>() is not null)
            {
                gesture.Event.Hit = hit;
                gesture.Pressed = target;
                gesture.Dragged ??= (target.GetAbove<IDragHandler>() as Component)?.SceneObject;
                break;
            }
        }

        if (EventSystem.Selected != gesture.Pressed)
        {
            EventSystem.Select(null);
        }

        EventSystem.Call(gesture.Pressed, gesture.Event, static (IPointerDownHandler h, PointerEvent e) => h.OnPointerDown(e));
    }

    private void Move(Touch touch)
    {
        if (!gestures.TryGetValue(touch.Finger, out var gesture))
        {
            return;
        }

        var data = gesture.Event;
        data.Delta = touch.Position - data.Position;
        data.Position = touch.Position;
        var distance = Vector2.Distance(data.Position, data.PressPosition);
        if (distance > ClickDistance)
        {
            Release(gesture);
        }

        if (gesture.Dragged is not null && !gesture.IsDragging && distance > DragDistance)
        {
            Release(gesture);
            gesture.IsDragging = true;
            data.DragTarget = gesture.Dragged;
            EventSystem.Call(gesture.Dragged, data, static (IBeginDragHandler h, PointerEvent e) => h.OnBeginDrag(e));
        }

        if (!gesture.IsDragging)
        {
            return;
        }

        if (!ReferenceEquals(data.DragTarget, gesture.Dragged))
        {
            EventSystem.Call(gesture.Dragged, data, static (IEndDragHandler h, PointerEvent e) => h.OnEndDrag(e));
            gesture.Dragged = data.DragTarget;
            EventSystem.Call(gesture.Dragged, data, static (IBeginDragHandler h, PointerEvent e) => h.OnBeginDrag(e));
        }

        if (data.Delta != Vector2.Zero)
        {
            EventSystem.Call(gesture.Dragged, data, static (IDragHandler h, PointerEvent e) => h.OnDrag(e));
        }
    }

    private void End(int finger)
    {
        if (gestures.Remove(finger, out var gesture))
        {
            if (gesture.IsDragging)
            {
                EventSystem.Call(gesture.Dragged, gesture.Event, static (IEndDragHandler h, PointerEvent e) => h.OnEndDrag(e));
            }

            EventSystem.Call(gesture.Pressed, gesture.Event, static (IPointerClickHandler h, PointerEvent e) => h.OnPointerClick(e));
            Release(gesture);
        }
    }

    private static void Release(Gesture gesture)
    {
        EventSystem.Call(gesture.Pressed, gesture.Event, static (IPointerUpHandler h, PointerEvent e) => h.OnPointerUp(e));
        gesture.Pressed = null;
    }

    private void Scroll()
    {
        EventSystem.HitTest(Input.PointerPosition, hits);
        foreach (var hit in hits)
        {
            if (hit.SceneObject!.GetAbove<IScrollHandler>() is Component handler)
            {
                Guard.Run(handler, static h => ((IScrollHandler)h).OnScroll(Input.PointerPosition, Input.Wheel * WheelScale));
                return;
            }
        }
    }

    private sealed class Gesture(PointerEvent data)
    {
        public PointerEvent Event { get; } = data;

        public SceneObject? Pressed { get; set; }

        public SceneObject? Dragged { get; set; }

        public bool IsDragging { get; set; }
    }
}
