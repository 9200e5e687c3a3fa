using System.Numerics;

namespace Spirefold.Engine;

public enum SliderDirection
{
    LeftToRight,
    RightToLeft,
    BottomToTop,
    TopToBottom,
}

/// <summary>A value in a range, shown by a fill and a handle. Not usable, it is a progress bar.</summary>
[NeedsRect]
public sealed class Slider : Component, IPointerDownHandler, IPointerClickHandler, IBeginDragHandler, IDragHandler
{
    [Authored]
    private float value;

    /// <summary>Told whenever the value changes, by the player or by code.</summary>
    [Authored]
    public AuthoredEvent<float> Changed { get; } = new();

    [Authored]
    public float Min { get; set; }

    [Authored]
    public float Max { get; set; } = 1;

    /// <summary>Only whole numbers.</summary>
    [Authored]
    public bool IsWhole { get; set; }

    [Authored]
    public bool IsUsable { get; set; } = true;

    [Authored]
    public SliderDirection Direction
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    /// <summary>Covers the rectangle up to the value.</summary>
    [Authored]
    public CanvasRect? Fill { get; set; }

    /// <summary>Its centre is at the value.</summary>
    [Authored]
    public CanvasRect? Handle { get; set; }

    /// <summary>Kept in the range; what is no number counts as the least.</summary>
    public float Value
    {
        get => value;
        set
        {
            value = float.IsNaN(value) ? Min : Math.Clamp(IsWhole ? MathF.Round(value) : value, Min, Math.Max(Min, Max));
            if (this.value != value)
            {
                this.value = value;
                Show();
                Changed.Raise(value);
            }
        }
    }

    /// <summary>0..1 of the range.</summary>
    public float NormalizedValue
    {
        get => Max > Min ? (value - Min) / (Max - Min) : 0;
        set => Value = Min + ((Max - Min) * value);
    }

    private bool IsHorizontal => Direction is SliderDirection.LeftToRight or SliderDirection.RightToLeft;

    private bool IsReversed => Direction is SliderDirection.RightToLeft or SliderDirection.TopToBottom;

    private CanvasRect Rect => (CanvasRect)Transform;

    // Makes it the target of the press, so that nothing behind it is.
    public void OnPointerClick(PointerEvent data) { }

    public void OnPointerDown(PointerEvent data) => Follow(data);

    public void OnBeginDrag(PointerEvent data) => Follow(data);

    public void OnDrag(PointerEvent data) => Follow(data);

    protected override void OnEnable()
    {
        Rect.Resized += Show;
        Show();
    }

    protected override void OnDisable() => Rect.Resized -= Show;

    private void Follow(PointerEvent data)
    {
        if (!IsUsable || !Rect.TryToLocal(data.Position, out var point))
        {
            return;
        }

        var area = Rect.Rect;
        // The handle's centre goes as far as the round ends of the track.
        var end = Math.Min(area.Width, area.Height) / 2;
        var way = IsHorizontal
            ? (point.X - area.X - end) / (area.Width - (2 * end))
            : (point.Y - area.Y - end) / (area.Height - (2 * end));
        NormalizedValue = IsReversed ? 1 - way : way;
    }

    private void Show()
    {
        if (!IsActiveAndEnabled)
        {
            return;
        }

        var breadth = Math.Min(Rect.Width, Rect.Height);
        var length = Math.Max(Rect.Width, Rect.Height);
        var center = (breadth / 2) + (NormalizedValue * (length - breadth));
        if (Fill != null)
        {
            Fill.SceneObject.Active = NormalizedValue > 0;
            Put(Fill, IsReversed ? length : 0, IsReversed ? 1 : 0);
            var end = center + (breadth / 2);

            // Progress that isn't complete never looks so.
            end = IsUsable || NormalizedValue >= 1 ? end : Math.Max(breadth, Math.Min(end, length - breadth));
            Fill.Size = IsHorizontal ? new Vector2(end, Rect.Height) : new Vector2(Rect.Width, end);
        }

        if (Handle != null)
        {
            Put(Handle, IsReversed ? length - center : center, 0.5f);
        }
    }

    private void Put(CanvasRect part, float along, float pivot)
    {
        var side = IsHorizontal ? new Vector2(0, 0.5f) : new Vector2(0.5f, 0);
        part.AnchorMin = part.AnchorMax = side;
        part.Pivot = IsHorizontal ? side with { X = pivot } : side with { Y = pivot };
        part.AnchoredPosition = IsHorizontal ? new Vector2(along, 0) : new Vector2(0, along);
    }
}
