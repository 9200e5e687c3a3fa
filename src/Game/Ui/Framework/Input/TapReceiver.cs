using Spirefold.Engine;

namespace Spirefold;

/// <summary>Makes an event of a tap. What lies behind can still be dragged by it.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class TapReceiver : Component, IPointerClickHandler, IAllowsDragInput
{
    /// <summary>Counts the taps; the object's own, unless set.</summary>
    [Authored] public UITrackingBinder? touchTrackingBinder;

    [Authored]
    public AuthoredEvent OnTap { get; } = new();

    public void OnPointerClick(PointerEvent data)
    {
        OnTap.Raise();
        if (touchTrackingBinder != null)
        {
            touchTrackingBinder.OnGesture();
        }
    }

    protected override void OnAwake() => touchTrackingBinder ??= SceneObject.Get<UITouchTrackingBinder>();
}
