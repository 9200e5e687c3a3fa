using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Spreads what is on a shelf over its width. Upright, a full shelf becomes several.</summary>
public sealed class ShelfGrid : ScreenShaped
{
    private int count = -1;
    private bool isUpright;

    [Authored] public float WideWidth { get; set; }

    /// <summary>In a small window, where the other doesn't fit.</summary>
    [Authored] public float NarrowWidth { get; set; }

    [Authored] public float UprightWidth { get; set; }

    /// <summary>So many stand side by side upright.</summary>
    [Authored] public int UprightColumns { get; set; } = 3;

    /// <summary>Of a cell.</summary>
    [Authored] public float Height { get; set; }

    [Authored] public float UprightHeight { get; set; }

    protected override void Fit(bool isUpright)
    {
        this.isUpright = isUpright;
        count = -1;
    }

    protected override void OnUpdate()
    {
        var children = Transform.Children.Count;
        if (children != count && SceneObject.Get<GridLayout>() is { } grid)
        {
            count = children;
            var rows = isUpright ? Math.Max(1, (count + UprightColumns - 1) / UprightColumns) : 1;
            grid.Columns = Math.Max(1, (count + rows - 1) / rows);
            var width = isUpright ? UprightWidth : Canvas.ScreenSize.X < WideWidth + (2 * Theme.Margin) ? NarrowWidth : WideWidth;
            grid.CellSize = new Vector2((width - grid.Padding.Along(Axis.Horizontal)) / grid.Columns, isUpright ? UprightHeight : Height);
        }
    }
}
