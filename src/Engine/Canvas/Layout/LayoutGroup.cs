namespace Spirefold.Engine;

/// <summary>Gives places and sizes to the active children of its rectangle.</summary>
[NeedsRect]
public abstract class LayoutGroup : Component
{
    private readonly List<CanvasRect> children = [];

    /// <summary>Free space inside the edges.</summary>
    [Authored]
    public Edges Padding
    {
        get;
        set
        {
            field = value;
            Note();
        }
    }

    /// <summary>Where the children lie when there is more space than they need.</summary>
    [Authored]
    public Align Alignment
    {
        get;
        set
        {
            field = value;
            Note();
        }
    }

    protected CanvasRect Rect => (CanvasRect)Transform;

    internal abstract LayoutLength Measure(Axis axis);

    internal abstract void Arrange(Axis axis);

    internal virtual bool SetsSizeOf(CanvasRect child) => child.AskedSize is not { IsOutside: true };

    protected override void OnEnable() => SetOwner(this);

    protected override void OnDisable() => SetOwner(null);

    protected void Note()
    {
        if (IsActiveAndEnabled)
        {
            CanvasLayout.Note(Rect);
        }
    }

    /// <summary>Those that take part; the list is used again by the next call.</summary>
    private protected List<CanvasRect> CollectChildren()
    {
        children.Clear();
        foreach (var child in Rect.ChildList)
        {
            if (child is CanvasRect { AskedSize: null or { IsOutside: false } } rect && rect.SceneObject is { Active: true, IsDestroyed: false })
            {
                children.Add(rect);
            }
        }

        return children;
    }

    /// <summary>How much of the free space comes before the children, from the left or from the top.</summary>
    private protected float Lead(Axis axis)
    {
        var point = Alignment.Point();
        return axis == Axis.Horizontal ? point.X : 1 - point.Y;
    }

    /// <summary>Places a child by its distance from the left or the top edge.</summary>
    private protected void Put(CanvasRect child, Axis axis, float start, float length) =>
        child.SetSpan(axis, axis == Axis.Horizontal ? start : Rect.Height - start - length, length);

    private void SetOwner(LayoutGroup? group)
    {
        if (Transform is CanvasRect rect)
        {
            rect.Group = group;
            CanvasLayout.Note(rect);
        }
    }
}
