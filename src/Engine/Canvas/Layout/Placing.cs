using System.Numerics;

namespace Spirefold.Engine;

/// <summary>Puts what a screen is made of in its place. Each call gives back what it was called on, so that they can be chained.</summary>
public static class Placing
{
    /// <summary>Between the children of a row, column or grid, unless another gap is given.</summary>
    public const float Gap = 16;

    public static CanvasRect RectOf(this Component component) => (CanvasRect)component.Transform;

    /// <summary>At a corner, an edge or the middle of the parent, and that far inwards from there.</summary>
    public static T At<T>(this T element, Align place, float x = 0, float y = 0)
        where T : Component
    {
        var rect = element.RectOf();
        var point = place.Point();
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = point;
        rect.AnchoredPosition = new Vector2(point.X == 1 ? -x : x, point.Y == 1 ? -y : y);
        return element;
    }

    public static T Sized<T>(this T element, float width, float height)
        where T : Component
    {
        element.RectOf().Size = new Vector2(width, height);
        return element.Loose().Asking(width, height);
    }

    /// <summary>Over the whole parent, but for its edges.</summary>
    public static T Over<T>(this T element, Edges edges = default)
        where T : Component
    {
        var rect = element.RectOf();
        (rect.AnchorMin, rect.AnchorMax) = (Vector2.Zero, Vector2.One);
        rect.OffsetMin = new Vector2(edges.Left, edges.Bottom);
        rect.OffsetMax = new Vector2(-edges.Right, -edges.Top);
        return element.Loose();
    }

    /// <summary>Along one side of the parent, that deep.</summary>
    public static T Along<T>(this T element, Align side, float depth, Edges edges = default)
        where T : Component
    {
        element.Over(edges);
        var rect = element.RectOf();
        switch (side)
        {
            case Align.Top:
                rect.AnchorMin = rect.AnchorMin with { Y = 1 };
                rect.OffsetMin = rect.OffsetMin with { Y = -edges.Top - depth };
                break;
            case Align.Bottom:
                rect.AnchorMax = rect.AnchorMax with { Y = 0 };
                rect.OffsetMax = rect.OffsetMax with { Y = edges.Bottom + depth };
                break;
            case Align.Left:
                rect.AnchorMax = rect.AnchorMax with { X = 0 };
                rect.OffsetMax = rect.OffsetMax with { X = edges.Left + depth };
                break;
            case Align.Right:
                rect.AnchorMin = rect.AnchorMin with { X = 1 };
                rect.OffsetMin = rect.OffsetMin with { X = -edges.Right - depth };
                break;
            default:
                throw new ArgumentException($"{side} is no side.", nameof(side));
        }

        return element;
    }

    /// <summary>As large as its content.</summary>
    public static T Fitted<T>(this T element, bool width = true, bool height = true)
        where T : Component
    {
        var fitter = element.Require<ContentFitter>();
        (fitter.Width, fitter.Height) = (width ? Fit.Preferred : Fit.None, height ? Fit.Preferred : Fit.None);
        return element;
    }

    /// <summary>The size to ask the layout around it for; a negative one leaves that to the content.</summary>
    public static T Asking<T>(this T element, float width = -1, float height = -1)
        where T : Component
    {
        var size = element.Require<LayoutSize>();
        (size.MinWidth, size.PreferredWidth, size.MinHeight, size.PreferredHeight) = (width, width, height, height);
        return element;
    }

    /// <summary>Takes a share of what is left over in the row or column around it.</summary>
    public static T Growing<T>(this T element, float width = 1, float height = -1)
        where T : Component
    {
        var size = element.Require<LayoutSize>();
        (size.FlexibleWidth, size.FlexibleHeight) = (width, height);
        (size.MinWidth, size.MinHeight) = (width > 0 ? -1 : size.MinWidth, height > 0 ? -1 : size.MinHeight);
        return element;
    }

    /// <summary>Places its children side by side.</summary>
    public static T AsRow<T>(this T element, float gap = Gap, Edges padding = default, Align align = Align.Left)
        where T : Component => element.AsLine<T, HorizontalLayout>(gap, padding, align, stretches: false);

    /// <summary>The texts in this row stand on one baseline, whatever their sizes.</summary>
    public static T OnBaseline<T>(this T row)
        where T : Component
    {
        row.Require<HorizontalLayout>().SharesBaseline = true;
        return row;
    }

    /// <summary>Places its children below each other, all as wide as itself.</summary>
    public static T AsColumn<T>(this T element, float gap = Gap, Edges padding = default, Align align = Align.Top)
        where T : Component => element.AsLine<T, VerticalLayout>(gap, padding, align, stretches: true);

    public static T AsGrid<T>(this T element, int columns, float cellWidth, float cellHeight, float gap = Gap, Edges padding = default)
        where T : Component
    {
        var layout = element.Require<GridLayout>();
        (layout.Columns, layout.CellSize, layout.Spacing, layout.Padding) = (columns, new Vector2(cellWidth, cellHeight), new Vector2(gap), padding);
        return element;
    }

    /// <summary>The component of that kind on the same object, added if it has none.</summary>
    public static T Require<T>(this Component element)
        where T : Component, new() => element.SceneObject.Get<T>() ?? element.SceneObject.Add<T>();

    // A size that was given by hand wins over the content's.
    private static T Loose<T>(this T element)
        where T : Component
    {
        if (element.SceneObject.Get<ContentFitter>() is { } fitter)
        {
            (fitter.Width, fitter.Height) = (Fit.None, Fit.None);
        }

        return element;
    }

    private static TElement AsLine<TElement, TLayout>(this TElement element, float gap, Edges padding, Align align, bool stretches)
        where TElement : Component
        where TLayout : LineLayout, new()
    {
        var layout = element.Require<TLayout>();
        (layout.Spacing, layout.Padding, layout.Alignment, layout.Stretches) = (gap, padding, align, stretches);
        return element;
    }
}
