namespace Spirefold.Engine;

/// <summary>
/// Arranges rectangles whose content or size has changed: widths first, from the whole down to its parts, then heights, which may depend on them.
/// </summary>
internal static class CanvasLayout
{
    // Enough for handlers that change sizes in answer to sizes; more would be a quarrel between two of them.
    private const int MaxRounds = 8;

    private static List<CanvasRect> waiting = [];
    private static List<CanvasRect> current = [];
    private static int run;
    private static bool isArranging;

    /// <summary>Forgets what a game that has ended left to be settled.</summary>
    public static void Clear()
    {
        waiting.Clear();
        current.Clear();
    }

    /// <summary>Something in the rectangle asks for another size or order.</summary>
    public static void Note(CanvasRect rect)
    {
        if (!rect.Notes.IsWaiting)
        {
            rect.Notes.IsWaiting = true;
            waiting.Add(rect);
        }
    }

    public static void NoteResized(CanvasRect rect)
    {
        if (!isArranging)
        {
            Note(rect);
        }
    }

    public static void Settle()
    {
        for (var round = 0; waiting.Count > 0 && round < MaxRounds; round++)
        {
            (waiting, current) = (current, waiting);
            run++;
            foreach (var rect in current)
            {
                rect.Notes.IsWaiting = false;
                if (!rect.IsDestroyed && rect.SceneObject.ActiveInHierarchy)
                {
                    Arrange(TopOf(rect));
                }
            }

            current.Clear();
        }
    }

    /// <summary>What the rectangle asks its parent's layout for.</summary>
    public static LayoutLength Measure(CanvasRect rect, Axis axis)
    {
        var (knownRun, length) = axis == Axis.Horizontal ? rect.Notes.Horizontal : rect.Notes.Vertical;
        if (knownRun == run)
        {
            return length;
        }

        length = rect.Group?.Measure(axis) ?? default;
        for (var i = 0; i < rect.Contents.Count; i++)
        {
            length = LayoutLength.Larger(length, rect.Contents[i].Measure(axis));
        }

        length = rect.AskedSize?.Override(length, axis) ?? length;
        if (axis == Axis.Horizontal)
        {
            rect.Notes.Horizontal = (run, length);
        }
        else
        {
            rect.Notes.Vertical = (run, length);
        }

        return length;
    }

    // The outermost rectangle whose arrangement this one's size can change.
    private static CanvasRect TopOf(CanvasRect rect)
    {
        while (rect.Parent is CanvasRect parent && (parent.Group is not null || parent.Fitter is not null))
        {
            rect = parent;
        }

        return rect;
    }

    private static void Arrange(CanvasRect top)
    {
        if (top.Notes.ArrangedRun == run)
        {
            return;
        }

        isArranging = true;
        try
        {
            Arrange(top, Axis.Horizontal);
            Arrange(top, Axis.Vertical);
        }
        finally
        {
            isArranging = false;
        }
    }

    private static void Arrange(CanvasRect rect, Axis axis)
    {
        rect.Notes.ArrangedRun = run;
        // What a layout around it has given, it keeps.
        var isGiven = rect.Parent is CanvasRect { Group: { } outer } && outer.SetsSizeOf(rect);
        if (!isGiven && rect.Fitter?.Fit(axis) is { } length)
        {
            rect.SetLength(axis, length);
        }

        rect.Group?.Arrange(axis);
        var children = rect.Children;
        for (var i = 0; i < children.Count; i++)
        {
            if (children[i] is CanvasRect child && child.SceneObject.Active)
            {
                Arrange(child, axis);
            }
        }
    }
}
