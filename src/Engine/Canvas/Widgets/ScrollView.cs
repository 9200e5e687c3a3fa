using System.Numerics;

namespace Spirefold.Engine;

public enum ScrollMovement
{
    Unrestricted,

    /// <summary>Gives way at the ends, and springs back.</summary>
    Elastic,
    Clamped,
}

/// <summary>Moves a content that is larger than its viewport: by dragging, with a swing, by the wheel and by keys.</summary>
public sealed class ScrollView : Component, IBeginDragHandler, IDragHandler, IEndDragHandler, IScrollHandler, IKeyHandler
{
    // Share of the speed that is left after a second.
    private const float Glide = 0.002f;
    private const float SpringRate = 14;

    // What the wheel reports for a notch.
    private const float Notch = 100;

    // Canvas units that an arrow key or a notch moves, about two lines of text, and the share of the view that a page key does.
    private const float ArrowWay = 120;
    private const float PageShare = 0.9f;

    private Vector2 dragStart;
    private Vector2 contentStart;
    private Vector2 lastPosition;
    private bool isDragging;

    /// <summary>The normalised position, whenever the content has moved.</summary>
    [Authored]
    public AuthoredEvent<Vector2> Changed { get; } = new();

    [Authored]
    public CanvasRect? Content { get; set; }

    /// <summary>What the content is seen through; its own rectangle unless set.</summary>
    [Authored]
    public CanvasRect Viewport
    {
        get => field ?? (CanvasRect)Transform;
        set;
    }

    [Authored]
    public bool Horizontal { get; set; }

    [Authored]
    public bool Vertical { get; set; } = true;

    [Authored]
    public ScrollMovement Movement { get; set; } = ScrollMovement.Elastic;

    /// <summary>Above 0, a list that goes from side to side comes to rest at a multiple of it, so that nothing is cut at its edges.</summary>
    [Authored]
    public float Step { get; set; }

    /// <summary>False leaves moving to code.</summary>
    [Authored]
    public bool TakesInput { get; set; } = true;

    /// <summary>Shows how much of the height is seen, and where; hidden when that is all.</summary>
    [Authored]
    public CanvasRect? Bar { get; set; }

    /// <summary>Canvas units in a second.</summary>
    public Vector2 Velocity { get; set; }

    /// <summary>(0, 0) shows the lower left end of the content, (1, 1) the upper right. Pending layouts are settled first.</summary>
    public Vector2 NormalizedPosition
    {
        get
        {
            CanvasLayout.Settle();
            var (content, view) = (ContentArea, Viewport.Rect);
            return new Vector2(
                Share(view.X - content.X, content.Width - view.Width, 0),
                Share(view.Y - content.Y, content.Height - view.Height, 1));
        }
        set
        {
            CanvasLayout.Settle();
            var (content, view) = (ContentArea, Viewport.Rect);
            var spare = Vector2.Max(content.Size - view.Size, Vector2.Zero);
            Velocity = Vector2.Zero;
            Move(view.Position - (spare * value) - content.Position);
        }
    }

    /// <summary>From side to side there is more than what is seen.</summary>
    public bool IsWiderThanView => Horizontal && ContentArea.Width > Viewport.Width + 0.5f;

    // From side to side anything less than a step would spring back.
    private float ShortWay => Vertical ? ArrowWay : Math.Max(ArrowWay, Step);

    // The content's rectangle in the viewport's space.
    private Rect ContentArea
    {
        get
        {
            if (Content == null)
            {
                return Viewport.Rect;
            }

            Span<Vector3> corners = stackalloc Vector3[4];
            Content.GetWorldCorners(corners);
            var (low, high) = (Viewport.ToLocal(corners[0]), Viewport.ToLocal(corners[2]));
            return Rect.FromCorners(new Vector2(low.X, low.Y), new Vector2(high.X, high.Y));
        }
    }

    public void OnBeginDrag(PointerEvent data)
    {
        Velocity = Vector2.Zero;
        if (TakesInput && IsActiveAndEnabled && Content != null && TryFind(data.Position, out dragStart))
        {
            isDragging = true;
            contentStart = Content.AnchoredPosition;
        }
    }

    public void OnDrag(PointerEvent data)
    {
        if (!isDragging || !TryFind(data.Position, out var point))
        {
            return;
        }

        var move = contentStart + point - dragStart - Content!.AnchoredPosition;
        var excess = Excess(move);
        if (Movement == ScrollMovement.Clamped)
        {
            move -= excess;
        }
        else if (Movement == ScrollMovement.Elastic)
        {
            move -= new Vector2(Resist(excess.X, Viewport.Width), Resist(excess.Y, Viewport.Height));
        }

        Move(move);
    }

    public void OnEndDrag(PointerEvent data) => isDragging = false;

    public void OnScroll(Vector2 position, float amount)
    {
        if (amount == 0)
        {
            Move(-Excess(Vector2.Zero));
        }
        else if (TakesInput)
        {
            // Where nothing goes up and down, the wheel goes from side to side.
            Velocity += SpeedFor(-amount / Notch * ShortWay);
        }
    }

    public bool OnKey(Key key)
    {
        var (length, view) = Vertical ? (ContentArea.Height, Viewport.Height) : (ContentArea.Width, Viewport.Width);
        var way = key switch
        {
            Key.Up when Vertical => -ShortWay,
            Key.Down when Vertical => ShortWay,
            Key.Left when !Vertical => -ShortWay,
            Key.Right when !Vertical => ShortWay,
            Key.PageUp => -view * PageShare,
            Key.PageDown => view * PageShare,
            Key.Home => -length,
            Key.End => length,
            _ => 0,
        };
        if (way == 0 || length <= view || !TakesInput)
        {
            return false;
        }

        Velocity = SpeedFor(way);
        return true;
    }

    /// <summary>Scrolls as little as it takes to show a rectangle of the content whole.</summary>
    public void Show(CanvasRect target)
    {
        CanvasLayout.Settle();
        Span<Vector3> corners = stackalloc Vector3[4];
        target.GetWorldCorners(corners);
        var (low, high) = (Viewport.ToLocal(corners[0]), Viewport.ToLocal(corners[2]));
        var view = Viewport.Rect;
        var up = Math.Max(view.Y - low.Y, 0) - Math.Max(high.Y - view.YMax, 0);
        var right = Math.Max(view.X - low.X, 0) - Math.Max(high.X - view.XMax, 0);
        Move(new Vector2(right, up));
    }

    protected override void OnDisable()
    {
        isDragging = false;
        Velocity = Vector2.Zero;
    }

    protected override void OnLateUpdate()
    {
        if (Content == null)
        {
            return;
        }

        var seconds = Math.Clamp(Clock.UnscaledDelta, 1e-4f, 0.1f);
        if (isDragging)
        {
            var speed = (Content.AnchoredPosition - lastPosition) / seconds;
            Velocity = Vector2.Lerp(Velocity, speed, Math.Min(seconds * 12, 1));
        }
        else
        {
            Swing(seconds);
        }

        lastPosition = Content.AnchoredPosition;
        ShowBar();
    }

    private static float Share(float way, float length, float whenAllIsSeen) => length > 0.01f ? way / length : whenAllIsSeen;

    // The further beyond the end, the less it gives way.
    private static float Resist(float excess, float size) =>
        excess - (MathF.Sign(excess) * (1 - (1 / ((MathF.Abs(excess) * 0.55f / Math.Max(size, 1)) + 1))) * size);

    /// <summary>It swings out after just that way, counted down or to the right.</summary>
    private Vector2 SpeedFor(float way)
    {
        var speed = way * -MathF.Log(Glide);
        return Vertical ? new Vector2(0, speed) : new Vector2(-speed, 0);
    }

    private void Swing(float seconds)
    {
        var excess = Movement == ScrollMovement.Unrestricted ? Vector2.Zero : Excess(Vector2.Zero);
        var rest = excess == Vector2.Zero ? WayToStep() : 0;
        if (Velocity == Vector2.Zero && excess.LengthSquared() < 0.01f && MathF.Abs(rest) < 0.1f)
        {
            return;
        }

        var move = Velocity * seconds;
        move.X += rest * Math.Min(seconds * SpringRate, 1);
        Velocity *= MathF.Pow(excess == Vector2.Zero ? Glide : Glide * Glide * Glide, seconds);
        if (Velocity.LengthSquared() < 25)
        {
            Velocity = Vector2.Zero;
        }

        if (Movement == ScrollMovement.Elastic)
        {
            move -= excess * Math.Min(seconds * SpringRate, 1);
        }
        else if (Movement == ScrollMovement.Clamped)
        {
            move -= Excess(move);
        }

        Move(move);
    }

    // Only once it has become slow.
    private float WayToStep()
    {
        if (Step <= 0 || !TakesInput || MathF.Abs(Velocity.X) > Step * 2)
        {
            return 0;
        }

        var (content, view) = (ContentArea, Viewport.Rect);
        var way = view.X - content.X;
        return way - Math.Min(MathF.Round(way / Step) * Step, Math.Max(content.Width - view.Width, 0));
    }

    private bool TryFind(Vector2 screen, out Vector2 point) => Viewport.TryToLocal(screen, out point);

    /// <summary>How far the content would be beyond its ends after a move.</summary>
    private Vector2 Excess(Vector2 move)
    {
        var (content, view) = (ContentArea, Viewport.Rect);
        return new Vector2(
            Horizontal ? Excess(content.X + move.X, content.Width, view.X, view.Width, 0) : 0,
            Vertical ? Excess(content.Y + move.Y, content.Height, view.Y, view.Height, 1) : 0);
    }

    // A content that is smaller than the view stays at its beginning, the left or the top.
    private static float Excess(float content, float length, float view, float viewLength, float beginning)
    {
        if (length <= viewLength)
        {
            return content - (view + ((viewLength - length) * beginning));
        }

        return Math.Max(content - view, 0) + Math.Min(content + length - view - viewLength, 0);
    }

    private void Move(Vector2 move)
    {
        move *= new Vector2(Horizontal ? 1 : 0, Vertical ? 1 : 0);
        if (Content != null && move.LengthSquared() > 1e-6f)
        {
            Content.AnchoredPosition += move;
            Changed.Raise(NormalizedPosition);
        }
    }

    private void ShowBar()
    {
        if (Bar == null)
        {
            return;
        }

        var (content, view) = (ContentArea, Viewport.Rect);
        var share = Math.Min(view.Height / Math.Max(content.Height, 1), 1);
        Bar.SceneObject.Active = share < 0.999f;
        var bottom = Math.Clamp((view.Y - content.Y) / Math.Max(content.Height, 1), 0, 1 - share);
        (Bar.AnchorMin, Bar.AnchorMax) = (Bar.AnchorMin with { Y = bottom }, Bar.AnchorMax with { Y = bottom + share });
    }
}
