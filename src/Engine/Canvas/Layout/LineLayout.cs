/*
 * Lines children up along one axis and fits them to the breadth on the other. Measure adds lengths
 * along the line and takes the largest across it; Arrange splits the same way into ArrangeLine and
 * ArrangeBreadth. All of them get a child's wishes through Ask, which is where KeepsSizes swaps
 * the measured length for the child's own.
 */
namespace Spirefold.Engine;

/// <summary>Children side by side.</summary>
public sealed class HorizontalLayout() : LineLayout(Axis.Horizontal);

/// <summary>Children below each other.</summary>
public sealed class VerticalLayout() : LineLayout(Axis.Vertical);

/// <summary>Children in a line, each with the length that it prefers, or less where space is short.</summary>
public abstract class LineLayout(Axis direction) : LayoutGroup
{
    [Authored]
    public float Spacing
    {
        get;
        set
        {
            field = value;
            Note();
        }
    }

    /// <summary>Children fill the whole breadth of the line.</summary>
    [Authored]
    public bool Stretches
    {
        get;
        set
        {
            field = value;
            Note();
        }
    }

    /// <summary>Children share what is left over of the line, also those that don't ask for it.</summary>
    [Authored]
    public bool Spreads
    {
        get;
        set
        {
            field = value;
            Note();
        }
    }

    /// <summary>Children keep the size that they have, and are only placed.</summary>
    [Authored]
    public bool KeepsSizes
    {
        get;
        set
        {
            field = value;
            Note();
        }
    }

    /// <summary>Texts side by side stand on one baseline, whatever their sizes.</summary>
    [Authored]
    public bool SharesBaseline
    {
        get;
        set
        {
            field = value;
            Note();
        }
    }

    internal override LayoutLength Measure(Axis axis)
    {
        var children = CollectChildren();
        var (min, preferred, flexible) = (0f, 0f, 0f);
        foreach (var child in children)
        {
            var length = Ask(child, axis);
            (min, preferred, flexible) = axis == direction
                ? (min + length.Min, preferred + length.Preferred, flexible + length.Flexible)
                : (Math.Max(min, length.Min), Math.Max(preferred, length.Preferred), Math.Max(flexible, length.Flexible));
        }

        // Two gaps for three children, none for one or for an empty line. The flexible sum leaves
        // Spreads out, so spreading children doesn't make the line itself ask for more.
        var fixedLength = Padding.Along(axis) + (axis == direction ? Spacing * Math.Max(children.Count - 1, 0) : 0);
        return new LayoutLength(min + fixedLength, preferred + fixedLength, flexible);
    }

    internal override void Arrange(Axis axis)
    {
        var space = Rect.Length(axis) - Padding.Along(axis);
        var start = axis == Axis.Horizontal ? Padding.Left : Padding.Top;
        if (axis == direction)
        {
            ArrangeLine(axis, start, space);
        }
        else
        {
            ArrangeBreadth(axis, start, space);
        }
    }

    /// <summary>
    /// With KeepsSizes the answer is no, which lets CanvasLayout apply the child's own fitter.
    /// </summary>
    internal override bool SetsSizeOf(CanvasRect child) => !KeepsSizes && base.SetsSizeOf(child);

    private void ArrangeLine(Axis axis, float start, float space)
    {
        var children = CollectChildren();
        // Totals come first, because each child's part depends on what all of them ask for.
        var (min, preferred, flexible) = (0f, 0f, 0f);
        foreach (var child in children)
        {
            var length = Ask(child, axis);
            (min, preferred, flexible) = (min + length.Min, preferred + length.Preferred, flexible + Share(length));
        }

        space -= Spacing * Math.Max(children.Count - 1, 0);
        // 0 leaves each child its least, 1 gives what it prefers.
        var fill = preferred > min ? Math.Clamp((space - min) / (preferred - min), 0, 1) : 1;
        var spare = Math.Max(space - preferred, 0);
        // Flexible children use up all the spare space, so alignment only matters when there are
        // none.
        var at = start + (flexible > 0 ? 0 : spare * Lead(axis));
        foreach (var child in children)
        {
            var length = Ask(child, axis);
            // A spare 80 between shares of 1 and 3 adds 20 and 60.
            var given = length.Min + ((length.Preferred - length.Min) * fill) + (flexible > 0 ? spare * Share(length) / flexible : 0);
            Put(child, axis, at, given);
            at += given + Spacing;
        }
    }

    private void ArrangeBreadth(Axis axis, float start, float space)
    {
        foreach (var child in CollectChildren())
        {
            var length = Ask(child, axis);
            var fills = !KeepsSizes && (Stretches || length.Flexible > 0);
            // A filling child takes the whole space, a kept one its own length, and any other what
            // it prefers, cut to the space; the first and last never get less than their least.
            // With a space of 100 and a least of 120, a centred child starts 10 before the edge.
            var given = fills ? Math.Max(space, length.Min) : KeepsSizes ? length.Preferred : Math.Max(Math.Min(length.Preferred, space), length.Min);
            Put(child, axis, start + ((space - given) * Lead(axis)), given);
        }

        // Only a horizontal line has height as its breadth, so a vertical one ignores the setting.
        // This must follow the loop, as it reads the positions just given.
        if (SharesBaseline && axis == Axis.Vertical)
        {
            LowerTexts();
        }
    }

    // To the lowest baseline among them, which is that of the largest.
    private void LowerTexts()
    {
        var lowest = float.PositiveInfinity;
        foreach (var child in CollectChildren())
        {
            // Children without a label don't count and aren't moved. Labels at Y 0 with baselines
            // 5 and 12 give 5, so the second moves to -7.
            lowest = child.SceneObject.Get<Label>() is { } label ? Math.Min(lowest, child.LocalPosition.Y + label.Baseline) : lowest;
        }

        foreach (var child in CollectChildren())
        {
            if (child.SceneObject.Get<Label>() is { } label)
            {
                child.LocalPosition = child.LocalPosition with { Y = lowest - label.Baseline };
            }
        }
    }

    private LayoutLength Ask(CanvasRect child, Axis axis)
    {
        if (!KeepsSizes)
        {
            return CanvasLayout.Measure(child, axis);
        }

        // The fitter is asked here because CanvasLayout applies it only after this layout has
        // placed the child; the current length would be out of date. Without a fitter, or where it
        // leaves the axis alone, the current length counts. Least and preferred are equal, so
        // ArrangeLine can't shrink it.
        var length = child.Fitter?.Fit(axis) ?? child.Length(axis);
        return new LayoutLength(length, length);
    }

    /// <summary>
    /// Spreading gives a child at least 1, while one that asks for 3 still gets three times that.
    /// </summary>
    private float Share(LayoutLength length) => KeepsSizes ? 0 : Spreads ? Math.Max(length.Flexible, 1) : length.Flexible;
}
