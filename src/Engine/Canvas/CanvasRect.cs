using System.Numerics;

namespace Spirefold.Engine;

/// <summary>
/// A rectangle on a canvas. Anchors are points of the parent's rectangle, 0..1 from its lower left; the rectangle keeps its distance from them,
/// and stretches with the parent where they differ. Its own local space begins at the pivot.
/// </summary>
public sealed class CanvasRect : Transform
{
    private readonly List<ILayoutContent> contents = [];
    [Authored] private Vector2 anchorMin = new(0.5f);
    [Authored] private Vector2 anchorMax = new(0.5f);
    [Authored] private Vector2 pivot = new(0.5f);
    [Authored] private Vector2 anchoredPosition;
    [Authored] private Vector2 sizeDelta = new(100);
    [Authored] private Vector2 size = new(100);

    /// <summary>The size, or the pivot in it, has changed. Positions of this frame's layout may still follow.</summary>
    public event Action? Resized;

    public Vector2 AnchorMin
    {
        get => anchorMin;
        set
        {
            anchorMin = value;
            Fit();
        }
    }

    public Vector2 AnchorMax
    {
        get => anchorMax;
        set
        {
            anchorMax = value;
            Fit();
        }
    }

    /// <summary>0..1 of the rectangle: the point that is placed, and that it turns and scales about.</summary>
    public Vector2 Pivot
    {
        get => pivot;
        set
        {
            pivot = value;
            Fit();
            FitChildren();
            Guard.Raise(Resized);
        }
    }

    /// <summary>From the anchors to the pivot.</summary>
    public Vector2 AnchoredPosition
    {
        get => anchoredPosition;
        set
        {
            if (anchoredPosition != value)
            {
                anchoredPosition = value;
                Fit();
            }
        }
    }

    public Vector3 AnchoredPosition3
    {
        get => new(anchoredPosition, LocalPosition.Z);
        set
        {
            Place(LocalPosition with { Z = value.Z });
            anchoredPosition = new Vector2(value.X, value.Y);
            Fit();
        }
    }

    /// <summary>How much larger it is than the space between its anchors; its size where these are one point.</summary>
    public Vector2 SizeDelta
    {
        get => sizeDelta;
        set
        {
            if (sizeDelta != value)
            {
                sizeDelta = value;
                Fit();
            }
        }
    }

    /// <summary>From the lower left anchor to the lower left corner.</summary>
    public Vector2 OffsetMin
    {
        get => anchoredPosition - (sizeDelta * pivot);
        set
        {
            var change = value - OffsetMin;
            sizeDelta -= change;
            anchoredPosition += change * (Vector2.One - pivot);
            Fit();
        }
    }

    /// <summary>From the upper right anchor to the upper right corner.</summary>
    public Vector2 OffsetMax
    {
        get => anchoredPosition + (sizeDelta * (Vector2.One - pivot));
        set
        {
            var change = value - OffsetMax;
            sizeDelta += change;
            anchoredPosition += change * pivot;
            Fit();
        }
    }

    /// <summary>Setting it keeps the anchors.</summary>
    public Vector2 Size
    {
        get => size;
        set => SizeDelta += value - size;
    }

    public float Width
    {
        get => size.X;
        set => Size = new Vector2(value, size.Y);
    }

    public float Height
    {
        get => size.Y;
        set => Size = new Vector2(size.X, value);
    }

    /// <summary>In local space.</summary>
    public Rect Rect => new(-pivot.X * size.X, -pivot.Y * size.Y, size.X, size.Y);

    /// <summary>The canvas that it lies on, if any.</summary>
    public Canvas? Canvas
    {
        get
        {
            for (Transform? at = this; at is not null; at = at.Parent)
            {
                if (at is CanvasRect { OwnCanvas: { } canvas })
                {
                    return canvas;
                }
            }

            return null;
        }
    }

    /// <summary>All that decides size and place, taken over in one step.</summary>
    [Authored]
    private RectPose Pose
    {
        get => new(anchorMin, anchorMax, pivot, anchoredPosition, sizeDelta);
        set
        {
            (anchorMin, anchorMax, pivot, anchoredPosition, sizeDelta) = value;
            Fit();
        }
    }

    internal Canvas? OwnCanvas { get; set; }

    internal List<Graphic> Graphics { get; } = [];

    internal CanvasGroup? OwnGroup { get; set; }

    internal ClipArea? OwnClip { get; set; }

    /// <summary>What arranges its children, if anything does.</summary>
    internal LayoutGroup? Group { get; set; }

    internal ContentFitter? Fitter { get; set; }

    /// <summary>What the children's layout should know of it instead of its contents' sizes.</summary>
    internal LayoutSize? AskedSize { get; set; }

    internal LayoutNotes Notes { get; } = new();

    /// <summary>Own components that ask for a size.</summary>
    internal IReadOnlyList<ILayoutContent> Contents => contents;

    /// <summary>A new object with a rectangle; on an inactive or no parent as well.</summary>
    public static CanvasRect New(string name, Transform? parent = null)
    {
        var rect = new CanvasRect();
        _ = new SceneObject(name, rect, parent?.SceneObject);
        rect.SceneObject.Layer = parent?.SceneObject.Layer ?? 0;
        return rect;
    }

    /// <summary>Bottom left, top left, top right, bottom right.</summary>
    public void GetLocalCorners(Span<Vector3> corners)
    {
        var rect = Rect;
        corners[0] = new Vector3(rect.X, rect.Y, 0);
        corners[1] = new Vector3(rect.X, rect.YMax, 0);
        corners[2] = new Vector3(rect.XMax, rect.YMax, 0);
        corners[3] = new Vector3(rect.XMax, rect.Y, 0);
    }

    /// <summary>Bottom left, top left, top right, bottom right.</summary>
    public void GetWorldCorners(Span<Vector3> corners)
    {
        GetLocalCorners(corners);
        var world = WorldMatrix;
        foreach (ref var corner in corners[..4])
        {
            corner = Vector3.Transform(corner, world);
        }
    }

    /// <summary>Where the view through a screen point meets the rectangle's plane, in local space.</summary>
    public bool TryToLocal(Vector2 screen, Camera? camera, out Vector2 local)
    {
        local = default;
        return camera != null && TryToLocal(camera.ScreenRay(screen), out local);
    }

    /// <summary>A finger or the mouse has just been pressed down beside it.</summary>
    public bool IsPressedOutside()
    {
        foreach (var touch in Input.Touches)
        {
            if (touch.Phase == TouchPhase.Began && TryToLocal(touch.Position, out var point) && !Rect.Contains(point))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>As its canvas is seen on the screen.</summary>
    internal bool TryToLocal(Vector2 screen, out Vector2 local) => TryToLocal(screen, Canvas?.Viewer, out local);

    internal bool TryToLocal(Ray ray, out Vector2 local)
    {
        local = default;
        if (!Matrix4x4.Invert(WorldMatrix, out var inverse))
        {
            return false;
        }

        var (origin, direction) = (Vector3.Transform(ray.Origin, inverse), Vector3.TransformNormal(ray.Direction, inverse));
        if (MathF.Abs(direction.Z) < 1e-6f)
        {
            return false;
        }

        var point = origin - (direction * (origin.Z / direction.Z));
        local = new Vector2(point.X, point.Y);
        return true;
    }

    /// <summary>Puts it between other bounds on one axis, from the parent's lower left; for layouts.</summary>
    internal void SetSpan(Axis axis, float start, float length)
    {
        anchorMin = With(anchorMin, axis, 0);
        anchorMax = With(anchorMax, axis, 0);
        sizeDelta = With(sizeDelta, axis, length);
        anchoredPosition = With(anchoredPosition, axis, start + (length * Along(pivot, axis)));
        Fit();
    }

    internal void SetLength(Axis axis, float length) => Size = With(size, axis, length);

    internal void AddContent(ILayoutContent content)
    {
        contents.Add(content);
        CanvasLayout.Note(this);
    }

    internal void RemoveContent(ILayoutContent content)
    {
        contents.Remove(content);
        CanvasLayout.Note(this);
    }

    protected override void OnEnable() => NoteTree();

    protected override void OnDisable() => NoteTree();

    private protected override void OnParentChanged()
    {
        Fit();
        NoteTree();
    }

    private protected override void OnChildrenChanged()
    {
        Canvas?.NoteTree();
        CanvasLayout.Note(this);
    }

    private protected override void OnPlaced()
    {
        var position = new Vector2(LocalPosition.X, LocalPosition.Y);
        anchoredPosition = position - AnchorPoint;
    }

    internal float Length(Axis axis) => Along(size, axis);

    private static float Along(Vector2 vector, Axis axis) => axis == Axis.Horizontal ? vector.X : vector.Y;

    private static Vector2 With(Vector2 vector, Axis axis, float value) =>
        axis == Axis.Horizontal ? vector with { X = value } : vector with { Y = value };

    private Vector2 AnchorPoint
    {
        get
        {
            if (Parent is not CanvasRect parent)
            {
                return Vector2.Zero;
            }

            var area = parent.Rect;
            return area.Position + (area.Size * (anchorMin + ((anchorMax - anchorMin) * pivot)));
        }
    }

    private void NoteTree()
    {
        Canvas?.NoteTree();
        CanvasLayout.Note(Parent as CanvasRect ?? this);
    }

    // Brings size and place in line with the anchors, and the children with them.
    private void Fit()
    {
        var parentSize = Parent is CanvasRect parent ? parent.size : Vector2.Zero;
        var newSize = ((anchorMax - anchorMin) * parentSize) + sizeDelta;
        var place = new Vector3(AnchorPoint + anchoredPosition, LocalPosition.Z);
        if (place != LocalPosition)
        {
            Place(place);
        }

        if (newSize == size)
        {
            return;
        }

        size = newSize;
        FitChildren();
        CanvasLayout.NoteResized(this);
        Guard.Raise(Resized);
    }

    private void FitChildren()
    {
        foreach (var child in ChildList)
        {
            (child as CanvasRect)?.Fit();
        }
    }
}
