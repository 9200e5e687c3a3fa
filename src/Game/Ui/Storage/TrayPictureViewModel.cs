using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// The picture of a building in a tray. From side to side it scrolls the tray; drawn upwards it comes along, reluctantly at first, until the finger
/// holds the building itself over the board. Where there is nothing to scroll, it comes along in every direction.
/// </summary>
public abstract class TrayPictureViewModel : ViewModelBase, IBeginDragHandler, IDragHandler, IEndDragHandler, IPointerClickHandler
{
    // In pixels of the screen.
    private const float RiseToComeAlong = 75;
    private const float RiseToLeave = 150;

    private ScrollView? scrollRect;
    private Vector3 original;
    private Vector3 originalLpos;
    private Vector3 start;
    private bool isDragged;

    /// <summary>What comes along with the finger.</summary>
    protected virtual Transform Dragged => Transform;

    private static Camera Canvas => UIContext.Instance.UICamera!;

    public void OnBeginDrag(PointerEvent data)
    {
        (isDragged, scrollRect) = (true, SceneObject.GetAbove<ScrollView>());
        (start, original, originalLpos) = (Canvas.ScreenToWorld(new Vector3(data.PressPosition, 0)), Dragged.Position, Dragged.LocalPosition);
        scrollRect?.OnBeginDrag(data);
    }

    public void OnDrag(PointerEvent data)
    {
        if (!isDragged)
        {
            return;
        }

        var finger = data.Position;
        if (scrollRect?.IsWiderThanView != true)
        {
            ComeAlong(data);
            return;
        }

        var rise = Rise(finger.Y - data.PressPosition.Y);
        if (rise > RiseToLeave)
        {
            Leave(data);
            return;
        }

        Dragged.Position = original + Canvas.ScreenToWorld(new Vector3(finger.X, data.PressPosition.Y + rise, 0)) - start;
        var isComing = rise >= RiseToComeAlong;

        // From there on the tray no longer follows.
        data.Position = isComing ? finger - data.Delta : new Vector2(finger.X, data.PressPosition.Y + rise);
        scrollRect?.OnDrag(data);
        data.Position = finger;
        if (!isComing)
        {
            var share = rise / RiseToComeAlong;
            Dragged.LocalPosition = Dragged.LocalPosition with
            {
                X = originalLpos.X + (share * share * (Dragged.LocalPosition.X - originalLpos.X)),
            };
        }
    }

    public void OnEndDrag(PointerEvent data)
    {
        if (isDragged)
        {
            isDragged = false;
            Dragged.LocalPosition = originalLpos;
            scrollRect?.OnEndDrag(data);
        }
    }

    /// <summary>Offers the building where there is room for it.</summary>
    public abstract void OnPointerClick(PointerEvent data);

    /// <summary>A finger that goes up a little may still want to scroll.</summary>
    internal static float Rise(float pixels)
    {
        if (pixels >= RiseToComeAlong)
        {
            return pixels;
        }

        var once = pixels * Math.Clamp(pixels / RiseToComeAlong, 0, 1);
        return once * Math.Clamp(once / RiseToComeAlong, 0, 1);
    }

    /// <summary>Takes the building into the hand; null when it can't be held.</summary>
    protected abstract SceneObject? TakeOut(Vector3 place);

    private void ComeAlong(PointerEvent data)
    {
        if (Vector2.Distance(data.Position, data.PressPosition) > RiseToLeave)
        {
            Leave(data);
            return;
        }

        Dragged.Position = original + Canvas.ScreenToWorld(new Vector3(data.Position, 0)) - start;
    }

    private void Leave(PointerEvent data)
    {
        OnEndDrag(data);
        var place = UIContext.Instance.CityCamera!.ScreenRay(data.Position).MeetsPlane(0, out var ground) ? ground : default;
        if (TakeOut(place) is { } handle)
        {
            var input = InputSystem.Instance;
            input.ContinueDrag(handle);
            input.CancelPotentialClicks();
            input.CancelInput();
        }
    }
}
