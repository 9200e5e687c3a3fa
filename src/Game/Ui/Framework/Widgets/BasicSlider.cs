using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>A handle on a track, dragged to a value from 0 to 1.</summary>
public sealed class BasicSlider : Component, IBeginDragHandler, IDragHandler, IEndDragHandler
{
    private Vector3 original;
    private Vector3 start;

    [Authored] public Transform? handle;

    /// <summary>Keeps the handle that far from either end of its way; below 0 it goes further.</summary>
    [Authored] public float extraHandlePadding;

    [Authored] public Direction dir;

    public enum Direction
    {
        L_TO_R = 0,
        R_TO_L = 1,
        T_TO_B = 2,
        B_TO_T = 3,
    }

    /// <summary>The handle follows it. Code may set it beyond its ends, the player can't.</summary>
    public Observable<float> Value { get; } = new();

    private bool IsHorizontal => dir is Direction.L_TO_R or Direction.R_TO_L;

    private bool IsReversed => dir is Direction.R_TO_L or Direction.T_TO_B;

    /// <summary>Where the handle is for the current value.</summary>
    public Vector3 ValueToPosition()
    {
        var (low, high) = Travel;
        var share = Math.Clamp(Value.Value, 0, 1);
        var place = Vector3.Lerp(low, high, IsReversed ? 1 - share : share);
        var center = (low + high) / 2;
        return IsHorizontal ? center with { X = place.X } : center with { Y = place.Y };
    }

    public float PositionToValue(Vector3 position)
    {
        var (low, high) = Travel;
        var (way, length) = IsHorizontal ? (position.X - low.X, high.X - low.X) : (position.Y - low.Y, high.Y - low.Y);
        var share = length == 0 ? 0 : Math.Clamp(way / length, 0, 1);
        return IsReversed ? 1 - share : share;
    }

    public void OnBeginDrag(PointerEvent data)
    {
        start = PointAt(data.PressPosition);
        original = ValueToPosition();
    }

    public void OnDrag(PointerEvent data) => Value.Value = PositionToValue(original + PointAt(data.Position) - start);

    public void OnEndDrag(PointerEvent data) { }

    protected override void OnStart()
    {
        MoveHandle(null, null);
        Value.Changed += MoveHandle;
    }

    protected override void OnDestroy() => Value.Changed -= MoveHandle;

    // The ends of the handle's way. Its middle may pass the ends of the track by half its size.
    private (Vector3 Low, Vector3 High) Travel
    {
        get
        {
            Span<Vector3> corners = stackalloc Vector3[4];
            ((CanvasRect)Transform).GetWorldCorners(corners);
            var half = GetHalfHandleSize();
            return (corners[0] - half, corners[2] + half);
        }
    }

    private Vector3 GetHalfHandleSize()
    {
        var half = Vector3.Zero;
        if (handle is CanvasRect rect)
        {
            Span<Vector3> corners = stackalloc Vector3[4];
            rect.GetWorldCorners(corners);
            half = (corners[2] - corners[0]) / 2;
        }

        return half - new Vector3(extraHandlePadding);
    }

    private static Vector3 PointAt(Vector2 screen) => UIContext.Instance.UICamera!.ScreenToWorld(new Vector3(screen, 0));

    private void MoveHandle(object? sender, EventArgs? change)
    {
        if (handle != null)
        {
            handle.Position = ValueToPosition();
        }
    }
}
