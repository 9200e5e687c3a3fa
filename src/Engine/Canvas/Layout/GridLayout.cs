/*
 * Places children in equal cells, whatever sizes they ask for themselves. Measure and Arrange both
 * derive their counts from ColumnCount, where Columns goes before Rows, and Rows before what fits
 * the width. That last case reads the rectangle's current width, so widths must be settled before
 * heights are measured or arranged.
 */
using System.Numerics;

namespace Spirefold.Engine;

/// <summary>Children in rows of equal cells, from the top left.</summary>
public sealed class GridLayout : LayoutGroup
{
    [Authored]
    public Vector2 CellSize
    {
        get;
        set
        {
            field = value;
            Note();
        }
    }
    = new(100);

    [Authored]
    public Vector2 Spacing
    {
        get;
        set
        {
            field = value;
            Note();
        }
    }

    /// <summary>Cells in a row; 0 for as many as fit, unless <see cref="Rows"/> says otherwise.</summary>
    [Authored]
    public int Columns
    {
        get;
        set
        {
            field = value;
            Note();
        }
    }

    /// <summary>Rows to spread the children over; 0 for as many as they need.</summary>
    [Authored]
    public int Rows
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
        var count = CollectChildren().Count;
        if (axis == Axis.Vertical)
        {
            var height = LengthOf(RowCount(count), CellSize.Y, Spacing.Y) + Padding.Along(axis);
            return new LayoutLength(height, height);
        }

        var isFixed = Columns > 0 || Rows > 0;
        // With free columns the grid can shrink to one column but prefers to be about square: 7
        // children ask for 3 columns.
        var preferred = isFixed ? ColumnCount(count) : (int)MathF.Ceiling(MathF.Sqrt(count));
        return new LayoutLength(
            LengthOf(isFixed ? preferred : 1, CellSize.X, Spacing.X) + Padding.Along(axis),
            LengthOf(preferred, CellSize.X, Spacing.X) + Padding.Along(axis));
    }

    internal override void Arrange(Axis axis)
    {
        var children = CollectChildren();
        var columns = ColumnCount(children.Count);
        var isRow = axis == Axis.Horizontal;
        var (cell, gap) = isRow ? (CellSize.X, Spacing.X) : (CellSize.Y, Spacing.Y);
        // Counts only columns in use, so two children in a grid of five columns are aligned as a
        // pair. Every row shares this start, also a last one that is not full.
        var used = LengthOf(isRow ? Math.Min(columns, children.Count) : RowCount(children.Count), cell, gap);
        var spare = Rect.Length(axis) - Padding.Along(axis) - used;
        var start = (isRow ? Padding.Left : Padding.Top) + (spare * Lead(axis));
        for (var i = 0; i < children.Count; i++)
        {
            Put(children[i], axis, start + ((isRow ? i % columns : i / columns) * (cell + gap)), cell);
        }
    }

    /// <summary>
    /// Gaps lie only between cells: 3 cells of 100 with gaps of 10 take 320. Without the case for
    /// 0, an empty grid would get a negative length.
    /// </summary>
    private static float LengthOf(int count, float cell, float gap) => count == 0 ? 0 : (count * (cell + gap)) - gap;

    private int ColumnCount(int count)
    {
        if (Columns > 0)
        {
            return Columns;
        }

        // One extra gap lets each cell count as cell plus gap: 320 gives 330.01 / 110, so 3. The
        // 0.01 keeps rounding from losing a column that just fits.
        var fitting = (Rect.Width - Padding.Along(Axis.Horizontal) + Spacing.X + 0.01f) / (CellSize.X + Spacing.X);
        // Rows divide the children rounding up, so 7 over 3 rows make 3 columns. At least 1,
        // because callers divide by the result.
        return Math.Max(Rows > 0 ? (count + Rows - 1) / Rows : (int)fitting, 1);
    }

    private int RowCount(int count)
    {
        var columns = ColumnCount(count);
        return (count + columns - 1) / columns;
    }
}
