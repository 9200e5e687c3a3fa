using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Gives the season's page the width of the screen, and what is on it its share.</summary>
public sealed class SeasonShape : ScreenShaped
{
    private const float Margin = 24;

    /// <summary>Below the counters, which take more room upright.</summary>
    [Authored] public float WideTop { get; set; }

    [Authored] public float UprightTop { get; set; }

    [Authored] public float LargestWidth { get; set; }

    /// <summary>Left and right of what is on the page.</summary>
    [Authored] public float Padding { get; set; }

    /// <summary>Of the words beside the rewards, which have no room upright.</summary>
    [Authored] public float SideWidth { get; set; }

    /// <summary>Of the last reward, and the gap before it.</summary>
    [Authored] public float GoalWidth { get; set; }

    /// <summary>The list of rewards.</summary>
    [Authored] public CanvasRect? Track { get; set; }

    /// <summary>The steps in that list, and how wide one is. None is cut where the list ends.</summary>
    [Authored] public HorizontalLayout? Tiers { get; set; }

    [Authored] public float TierWidth { get; set; }

    [Authored] public GridLayout? DayTasks { get; set; }

    [Authored] public GridLayout? SeasonTasks { get; set; }

    [Authored] public CanvasRect? SeasonList { get; set; }

    protected override void Fit(bool isUpright)
    {
        var width = Math.Min(LargestWidth, Canvas.ScreenSize.X - (2 * Margin));
        var inner = width - (2 * Padding);
        var side = isUpright ? 0 : SideWidth;
        this.At(Align.Top, 0, isUpright ? UprightTop : WideTop).Asking(width);
        this.RectOf().Width = width;
        SpreadTiers(inner - side - GoalWidth);
        Spread(DayTasks!, inner - side, isUpright ? 1 : 3);
        Spread(SeasonTasks!, inner, isUpright ? 2 : 3);
        SeasonList!.Asking(inner, SeasonList!.Height);
    }

    private void SpreadTiers(float width)
    {
        var step = width / MathF.Round(width / TierWidth);
        Tiers!.Spacing = step - TierWidth;
        Track!.Asking(width, Track!.Height).SceneObject.Get<ScrollView>()!.Step = step;
    }

    private static void Spread(GridLayout grid, float width, int columns)
    {
        grid.Columns = columns;
        grid.CellSize = new Vector2((width - grid.Padding.Along(Axis.Horizontal) - ((columns - 1) * grid.Spacing.X)) / columns, grid.CellSize.Y);
    }
}
