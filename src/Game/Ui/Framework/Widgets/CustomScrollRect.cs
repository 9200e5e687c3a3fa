using System.Collections;
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// Pages of equal size in a row or column. A drag glides to the nearest page, a quick swipe, a notch of the wheel or a key to the next one.
/// Only the page in focus and its neighbours are seen.
/// </summary>
public sealed class CustomScrollRect : Component, IBeginDragHandler, IDragHandler, IEndDragHandler, IScrollHandler, IKeyHandler
{
    private const float Notch = 100;
    private const float Slack = 0.001f;

    // Squared canvas units.
    private const float LeastMove = 1e-10f;
    private const float Arrival = 0.25f;

    private readonly List<Vector2> m_FocusPoints = [];
    private readonly List<CanvasGroup?> m_CanvasGroups = [];
    private Vector2 m_PointerStartLocalCursor;
    private Vector2 m_ContentStartPosition;
    private double m_lastDragStartTime;
    private bool m_CanFocus;
    private bool m_Dragging;
    private bool m_Focusing;
    private Vector2 m_FocusTarget;
    private float wheel;

    /// <summary>The number of a page, and what happens to it.</summary>
    public event Action<int, FocusDirection>? OnFocusTargetVisible;

    public enum FocusDirection
    {
        /// <summary>Jumped to.</summary>
        Enter = 0,

        /// <summary>Left, perhaps only for a moment.</summary>
        Exit = 1,

        /// <summary>Let go again without another page.</summary>
        Cancel = 2,
        FromLeft = 3,
        FromRight = 4,
        FromBelow = 5,
        FromAbove = 6,
    }

    /// <summary>Holds the pages.</summary>
    [Authored] public CanvasRect? m_Content;
    [Authored] public bool m_Horizontal = true;
    [Authored] public bool m_Vertical = true;
    [Authored] public ScrollMovement m_MovementRestriction = ScrollMovement.Clamped;

    /// <summary>What the pages are seen through; the own rectangle unless set.</summary>
    [Authored] public CanvasRect? m_Viewport;

    /// <summary>A swipe goes further than this, in canvas units.</summary>
    [Authored] public float m_SwipeToNextDistance = 50;

    /// <summary>A swipe takes no longer than this, in seconds.</summary>
    [Authored] public float m_SwipeToNextTime = 0.3f;

    /// <summary>The share of the way that a glide takes in a second.</summary>
    [Authored] public float m_FocusSpeed = 10;

    public CanvasRect? ContentRect => m_Content;

    public CanvasRect viewRect => m_Viewport ?? (CanvasRect)Transform;

    /// <summary>-1 while a glide is on its way.</summary>
    public int CurrentFocus { get; set; }

    /// <summary>The page to begin with, once there are pages.</summary>
    public int SnapWhenReady { get; set; } = -1;

    /// <summary>Picks the page to begin with; the first that it is true for.</summary>
    public Func<CanvasRect, bool>? SnapToChild { get; set; }

    /// <summary>Shows a page at once.</summary>
    public void SnapToFocusPoint(int i)
    {
        if (i < 0 || i >= m_FocusPoints.Count)
        {
            return;
        }

        m_Focusing = false;
        SetContentAnchoredPosition(m_FocusPoints[i]);
        CurrentFocus = i;
        UpdatePanelVisibility(i);
        OnFocusTargetVisible?.Invoke(i, FocusDirection.Enter);
    }

    /// <summary>Glides to a page.</summary>
    public void FocusOnPoint(int i)
    {
        if (i >= 0 && i < m_FocusPoints.Count)
        {
            OnFocusTargetVisible?.Invoke(CurrentFocus, FocusDirection.Exit);
            CurrentFocus = -1;
            GlideTo(i);
        }
    }

    public int GetNearestFocus(Vector2 position)
    {
        var nearest = 0;
        for (var i = 1; i < m_FocusPoints.Count; i++)
        {
            if (Vector2.DistanceSquared(m_FocusPoints[i], position) < Vector2.DistanceSquared(m_FocusPoints[nearest], position))
            {
                nearest = i;
            }
        }

        return nearest;
    }

    public void OnBeginDrag(PointerEvent data)
    {
        if (!IsActiveAndEnabled || m_Content == null)
        {
            return;
        }

        m_Focusing = false;
        m_Dragging = true;
        m_PointerStartLocalCursor = viewRect.TryToLocal(data.Position, viewRect.Canvas?.Camera, out var point) ? point : Vector2.Zero;
        m_ContentStartPosition = m_Content.AnchoredPosition;
        m_lastDragStartTime = Clock.Real;
        OnFocusTargetVisible?.Invoke(CurrentFocus, FocusDirection.Exit);
    }

    public void OnDrag(PointerEvent data)
    {
        if (!m_Dragging || !viewRect.TryToLocal(data.Position, viewRect.Canvas?.Camera, out var point))
        {
            return;
        }

        var position = m_ContentStartPosition + point - m_PointerStartLocalCursor;
        var offset = CalculateOffset(position - m_Content!.AnchoredPosition);
        position += offset;
        if (m_MovementRestriction == ScrollMovement.Elastic)
        {
            position -= new Vector2(RubberDelta(offset.X, viewRect.Width), RubberDelta(offset.Y, viewRect.Height));
        }

        SetContentAnchoredPosition(position);
    }

    public void OnEndDrag(PointerEvent data)
    {
        if (!m_Dragging)
        {
            return;
        }

        m_Dragging = false;
        if (!m_CanFocus || m_FocusPoints.Count == 0)
        {
            return;
        }

        var target = SwipeTarget() ?? GetNearestFocus(m_Content!.AnchoredPosition);
        if (target == CurrentFocus)
        {
            OnFocusTargetVisible?.Invoke(target, FocusDirection.Cancel);
        }
        else
        {
            CurrentFocus = -1;
        }

        GlideTo(target);
    }

    /// <summary>Down, or to the player, is on.</summary>
    public void OnScroll(Vector2 position, float amount)
    {
        wheel = MathF.Sign(wheel) == MathF.Sign(amount) ? wheel + amount : amount;
        if (MathF.Abs(wheel) >= Notch)
        {
            Turn(-MathF.Sign(wheel));
            wheel = 0;
        }
    }

    public bool OnKey(Key key)
    {
        var (back, on) = m_Horizontal ? (Key.Left, Key.Right) : (Key.Up, Key.Down);
        switch (key)
        {
            case Key.Home:
                Turn(-m_FocusPoints.Count);
                return true;
            case Key.End:
                Turn(m_FocusPoints.Count);
                return true;
            case Key.PageUp:
                Turn(-1);
                return true;
            case Key.PageDown:
                Turn(1);
                return true;
            default:
                Turn(key == back ? -1 : key == on ? 1 : 0);
                return key == back || key == on;
        }
    }

    protected override void OnStart() => StartRoutine(InitializeFocusPoints());

    protected override void OnDisable() => (m_Dragging, m_Focusing) = (false, false);

    protected override void OnLateUpdate()
    {
        if (m_Content == null || m_Dragging || !m_Focusing)
        {
            return;
        }

        var position = Vector2.Lerp(m_Content.AnchoredPosition, m_FocusTarget, Math.Clamp(m_FocusSpeed * Clock.Delta, 0, 1));
        var distance = Vector2.DistanceSquared(position, m_FocusTarget);
        if (CurrentFocus == -1)
        {
            Approach(position, distance);
        }

        if (distance < Arrival)
        {
            (position, m_Focusing) = (m_FocusTarget, false);
        }

        SetContentAnchoredPosition(position);
    }

    // The further beyond the end, the less it gives way.
    private static float RubberDelta(float overStretching, float viewSize) =>
        (1 - (1 / ((MathF.Abs(overStretching) * 0.55f / viewSize) + 1))) * viewSize * MathF.Sign(overStretching);

    /// <summary>Where each page is in focus, as soon as the layout has given the pages their places.</summary>
    private IEnumerator InitializeFocusPoints()
    {
        if (m_Content == null)
        {
            yield break;
        }

        while (m_Content.SizeDelta == Vector2.Zero)
        {
            yield return null;
        }

        var cell = m_Content.SceneObject.Get<GridLayout>()?.CellSize ?? Vector2.Zero;
        var searches = SnapWhenReady == -1 && SnapToChild is not null;
        foreach (var child in m_Content.Children.OfType<CanvasRect>().Where(static c => c.SceneObject.Active))
        {
            // Pages run to the right and down; the content goes the other way.
            var way = ((m_Content.SizeDelta / 2) - (cell * (m_FocusPoints.Count + 0.5f))) * new Vector2(1, -1);
            if (searches && SnapToChild!(child))
            {
                (SnapWhenReady, searches) = (m_FocusPoints.Count, false);
            }

            m_FocusPoints.Add(m_Horizontal ? way with { Y = 0 } : way with { X = 0 });
            m_CanvasGroups.Add(child.SceneObject.Get<CanvasGroup>());
        }

        m_CanFocus = true;
        SnapToFocusPoint(SnapWhenReady);
    }

    /// <summary>The next page, when the drag was quick and long enough.</summary>
    private int? SwipeTarget()
    {
        var way = m_Content!.AnchoredPosition - m_ContentStartPosition;
        var distance = m_Horizontal ? -way.X : way.Y;
        var isSwipe = Clock.Real - m_lastDragStartTime <= m_SwipeToNextTime && MathF.Abs(distance) > m_SwipeToNextDistance;
        return isSwipe ? Math.Clamp(GetNearestFocus(m_ContentStartPosition) + MathF.Sign(distance), 0, m_FocusPoints.Count - 1) : null;
    }

    // Counts from the page that a glide is heading for, so that quick turns add up.
    private void Turn(int pages)
    {
        if (m_FocusPoints.Count == 0 || m_Dragging)
        {
            return;
        }

        var from = m_Focusing ? GetNearestFocus(m_FocusTarget) : GetNearestFocus(m_Content!.AnchoredPosition);
        var target = Math.Clamp(from + pages, 0, m_FocusPoints.Count - 1);
        if (target != from)
        {
            FocusOnPoint(target);
        }
    }

    private void GlideTo(int page) => (m_Focusing, m_FocusTarget) = (true, m_FocusPoints[page]);

    private void Approach(Vector2 position, float distance)
    {
        if (distance >= viewRect.Width * viewRect.Width)
        {
            UpdatePanelVisibility(GetNearestFocus(position));
            return;
        }

        CurrentFocus = m_FocusPoints.IndexOf(m_FocusTarget);
        UpdatePanelVisibility(CurrentFocus);
        var side = m_Horizontal
            ? m_FocusTarget.X > position.X ? FocusDirection.FromLeft : FocusDirection.FromRight
            : m_FocusTarget.Y > position.Y ? FocusDirection.FromBelow : FocusDirection.FromAbove;
        OnFocusTargetVisible?.Invoke(CurrentFocus, side);
    }

    private void UpdatePanelVisibility(int index)
    {
        for (var i = 0; i < m_CanvasGroups.Count; i++)
        {
            if (m_CanvasGroups[i] is { } group && group != null)
            {
                group.Alpha = Math.Abs(i - index) <= 1 ? 1 : 0;
            }
        }
    }

    private void SetContentAnchoredPosition(Vector2 position)
    {
        var now = m_Content!.AnchoredPosition;
        var next = new Vector2(m_Horizontal ? position.X : now.X, m_Vertical ? position.Y : now.Y);
        if (Vector2.DistanceSquared(now, next) >= LeastMove)
        {
            m_Content.AnchoredPosition = next;
        }
    }

    /// <summary>What brings the content back into the view after a move.</summary>
    private Vector2 CalculateOffset(Vector2 delta)
    {
        if (m_MovementRestriction == ScrollMovement.Unrestricted)
        {
            return Vector2.Zero;
        }

        Span<Vector3> corners = stackalloc Vector3[4];
        m_Content!.GetWorldCorners(corners);
        var (low, high, view, pivot) = (viewRect.ToLocal(corners[0]), viewRect.ToLocal(corners[2]), viewRect.Rect, m_Content.Pivot);
        return new Vector2(
            m_Horizontal ? Offset(low.X + delta.X, high.X + delta.X, view.X, view.XMax, pivot.X) : 0,
            m_Vertical ? Offset(low.Y + delta.Y, high.Y + delta.Y, view.Y, view.YMax, pivot.Y) : 0);
    }

    // A content that is smaller than the view counts as if it filled it.
    private static float Offset(float low, float high, float viewLow, float viewHigh, float pivot)
    {
        var spare = Math.Max(viewHigh - viewLow - (high - low), 0);
        (low, high) = (low - (spare * pivot), high + (spare * (1 - pivot)));
        return viewLow - low < -Slack ? viewLow - low : viewHigh - high > Slack ? viewHigh - high : 0;
    }
}
