/*
 * Holds sizes that replace what a rectangle's contents and own layout ask for. While enabled it is
 * the rectangle's AskedSize: CanvasLayout.Measure passes its result through Override last, and
 * layout groups read IsOutside to leave the child out. Changes to an active component queue the
 * rectangle for the next settling.
 */
namespace Spirefold.Engine;

/// <summary>Tells the layout around it what size to give; a negative value leaves that to the contents.</summary>
public sealed class LayoutSize : Component
{
    /// <summary>
    /// Here 0 is a real request, unlike the -1 that all six lengths start with: it lets the layout
    /// shrink the width to nothing.
    /// </summary>
    [Authored]
    public float MinWidth { get; set => Set(ref field, value); } = -1;

    [Authored]
    public float MinHeight { get; set => Set(ref field, value); } = -1;

    [Authored]
    public float PreferredWidth { get; set => Set(ref field, value); } = -1;

    [Authored]
    public float PreferredHeight { get; set => Set(ref field, value); } = -1;

    /// <summary>The share of what is left over, among those that ask for some.</summary>
    [Authored]
    public float FlexibleWidth { get; set => Set(ref field, value); } = -1;

    [Authored]
    public float FlexibleHeight { get; set => Set(ref field, value); } = -1;

    /// <summary>The layout around it passes it over.</summary>
    [Authored]
    public bool IsOutside
    {
        get;
        set
        {
            field = value;
            Note();
        }
    }

    internal LayoutLength Override(LayoutLength length, Axis axis)
    {
        var (min, preferred, flexible) = axis == Axis.Horizontal
            ? (MinWidth, PreferredWidth, FlexibleWidth)
            : (MinHeight, PreferredHeight, FlexibleHeight);
        min = min < 0 ? length.Min : min;
        // What is preferred never falls below the least. Contents asking for 20 and 60 under a
        // MinWidth of 80, with nothing else set, end at 80 and 80.
        return new LayoutLength(min, Math.Max(min, preferred < 0 ? length.Preferred : preferred), flexible < 0 ? length.Flexible : flexible);
    }

    protected override void OnEnable() => SetOwner(this);

    protected override void OnDisable() => SetOwner(null);

    private void SetOwner(LayoutSize? size)
    {
        // An object without a canvas rectangle is left alone.
        if (Transform is CanvasRect rect)
        {
            rect.AskedSize = size;
            Note();
        }
    }

    private void Set(ref float field, float value)
    {
        if (field != value)
        {
            field = value;
            Note();
        }
    }

    private void Note()
    {
        if (IsActiveAndEnabled && Transform is CanvasRect rect)
        {
            CanvasLayout.Note(rect);
        }
    }
}
